namespace Tavoro.Hotfix;

/// <summary>The button that joins a guild or applies to it, in a row of the list and in the details.</summary>
sealed class JoinButton
{
    readonly Button button;
    readonly string applyLabel;
    AllUnionData guild = new();

    /// <param name="applyLabel">What it reads for a restricted guild to which the player has not applied.</param>
    public JoinButton(Node node, string applyLabel) => (button, this.applyLabel) = (node.OnClick("", ShowJoinTip), applyLabel);

    public void Show(AllUnionData shown)
    {
        guild = shown;
        var isRestricted = guild.mStatus != UnionData.Free;
        var hasApplied = isRestricted && UnionDao.Instance.IsOnIdList(guild.mUnionId);
        button.Node.Active = guild.mUnionManNum < HotfixGameEntry.DataTable.MostMembers(guild.mUnionAltarLevel);
        button.SetDisable(hasApplied);
        button.Node.SetText("Text", hasApplied ? "已申请" : isRestricted ? applyLabel : "加入");
    }

    // The row may show another guild by the time the player has answered.
    void ShowJoinTip()
    {
        var (id, mode) = (guild.mUnionId, guild.mStatus);
        if (UnionDao.Instance.IsOnIdList(id)) UiManager.Instance.ShowTips("你离开了此公会，今天不可重复加入");
        else UiManager.Instance.ShowTipsForm(null, "是否加入公会", () => UnionDao.Instance.JoinUnion([id], [mode]));
    }
}
