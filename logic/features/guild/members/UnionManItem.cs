namespace Tavoro.Hotfix;

/// <summary>A member in the member list, with the button that expels or appoints.</summary>
sealed class UnionManItem : MemberRow
{
    /// <summary>A plain member has no buttons, so position and absence move into their place.</summary>
    static readonly Vector2 ToButtons = new(250, 0);

    /// <summary>The position that the row shows, which an appointment changes ahead of the server.</summary>
    UnionPosition PosId;

    public UnionManItem(Node node) : base(node)
    {
        node.OnClick("KickOutUnion", KickOutTip);
        node.OnClick("UnionAppiont", ShowChangeAppointTip);
    }

    protected override void ShowPosition(UnionPosition position)
    {
        base.ShowPosition(PosId = position);
        Node.SetActive("KickOutUnion", !Store.ChangePos && Store.mUnionData.mUnionPos.Outranks(position));
        Node.SetActive("UnionAppiont", Store.ChangePos && position != UnionPosition.President);
        Node.SetText("UnionAppiont/Text", position == UnionPosition.VicePresident ? "解除职位" : "任命副会长");
        Node.Find("Bg/MemberPos").Nudge = Node.Find("Bg/MemberOnlineTime").Nudge =
            Store.mUnionData.mUnionPos == UnionPosition.Member ? ToButtons : Vector2.Zero;
    }

    // In both questions the row may show another member by the time the player has answered.
    void KickOutTip()
    {
        var memberId = Member.mMemberId;
        UiManager.Instance.ShowTipsForm(null, "是否踢出该成员", () => Store.KickOutUnion(memberId));
    }

    void ShowChangeAppointTip()
    {
        var memberId = Member.mMemberId;
        var (question, position) =
            PosId == UnionPosition.VicePresident ? ("是否解除副会长职位", UnionPosition.Member) : ("是否任命副会长", UnionPosition.VicePresident);
        UiManager.Instance.ShowTipsForm(null, question, () => ChangeAppointBtn(memberId, position));
    }

    void ChangeAppointBtn(long memberId, UnionPosition position)
    {
        if (position == UnionPosition.VicePresident && Store.VicePresidentNum >= UnionRules.MostVicePresidents)
        {
            UiManager.Instance.ShowTips("副会长数已达上限");
            return;
        }

        if (Member.mMemberId == memberId) ShowPosition(position);
        Store.ChangeMemberPos(memberId, position);
    }
}
