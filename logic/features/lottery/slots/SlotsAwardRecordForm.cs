namespace Tavoro.Hotfix;

/// <summary>The panel that lists the latest draws at the slot machine.</summary>
sealed class SlotsAwardRecordForm : ItemRender
{
    readonly ItemList<RecordData> lines;

    public SlotsAwardRecordForm(Node node) : base(node)
    {
        lines = new(node.Find("ContentNode/Scroll View"), row => new SlotsRecordItem(row));
        node.OnClick("ContentNode/CommonBg1/Bg/Close", Hide);
    }

    /// <summary>Opens with the record that the store holds.</summary>
    public void Show()
    {
        Node.Active = true;
        lines.ShowFromTop([]);
        Refresh();
    }

    /// <summary>Takes a record that has come, unless the panel has been closed meanwhile.</summary>
    public void Refresh()
    {
        if (!Node.Active) return;

        lines.Show(SlotsDao.Instance.LotteryRecordData?.mLotteryRecordDataList ?? []);
        Node.SetActive("ContentNode/Empty", lines.IsKnownEmpty);
    }

    public void Hide() => Node.Active = false;
}
