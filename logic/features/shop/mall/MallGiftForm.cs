using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>A page of gift packs, which may point at one of them.</summary>
sealed class MallGiftForm : ItemRender
{
    readonly ItemList<PrizesData> mScrollList;

    public MallGiftForm(Node node) : base(node) => mScrollList = new(node.Find("Scroll View"), cell => new MallGiftItem(cell, this));

    /// <summary>The goods at which the finger points; 0 once they were tapped, and for none.</summary>
    public int FocusId { get; set; }

    /// <summary>Shows a page from its top, or from the goods to point at; a page in sight stays where it is.</summary>
    public void SetData(GiftPrizesData data, int focusId)
    {
        if (Node.Active)
        {
            mScrollList.Show(data.mValue);
            return;
        }

        Node.Active = true;
        FocusId = focusId;
        mScrollList.ShowFromTop(data.mValue);
        if (data.mValue.FindIndex(goods => goods.mId == focusId) is >= 0 and var index) CentreLineOf(index);
    }

    protected override void OnEnable() => Events.On(EventId_GiftEvent, BuyGiftCharge, mScrollList.Refresh);

    void CentreLineOf(int index)
    {
        var list = mScrollList.ScrollList;
        var lineTop = index / list.MaxPerLine * (list.ItemSize.Y + list.Layout.Spacing.Y);
        list.Offset = lineTop - (list.ViewPort.Y - list.ItemSize.Y) / 2;
    }
}
