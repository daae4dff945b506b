namespace Tavoro.Hotfix;

/// <summary>What a <see cref="ButtonScripts"/> shows and does.</summary>
/// <param name="mId">A row of the table ButtonConfigureInfo.</param>
/// <param name="mShowTips">The price in currency is halved.</param>
public sealed record ButtonData(int mId, Action mAction, bool mShowTips = false);

/// <summary>The button of a draw: it asks for tickets while the player holds enough, else for currency, and greys without that.</summary>
public sealed class ButtonScripts(Node node) : ItemRender<ButtonData>(node)
{
    readonly Image mImage_CurrencyType = node.Find<Image>("Icon");
    readonly Text mText_Name = node.Find<Text>("Text"), mText_Number = node.Find<Text>("Num");
    readonly Button mButton_Click = node.Find<Button>("");
    GMButtonConfigureInfo? mInfo;

    public override void Update()
    {
        mInfo = HotfixGameEntry.DataTable.Find<GMButtonConfigureInfo>(Data.mId);
        if (mInfo is not { } row)
        {
            GMDebug.Log($"ButtonConfigureInfo表里没有找到该按钮的信息：{Data.mId}");
            return;
        }

        mText_Name.Value = row.Name;
        if (row.CurrencyType <= 0) GMDebug.Log("普通按钮");
        else if (HasTickets(row)) ShowPrice(row.LotterysNumber, row.LotteryIcon, isHeld: true);
        else ShowPrice(PropsDeliveryDao.PriceOf(row, Data.mShowTips), row.CurrencyIcon, HasCurrency(row));
    }

    protected override void OnClickButton()
    {
        if (mInfo is { } row && (HasTickets(row) || HasCurrency(row))) Data.mAction();
        else GMDebug.Log("钻石数量和抽奖券数量均不足");
    }

    static bool HasTickets(GMButtonConfigureInfo row) =>
        row.LotteryId > 0 && ArticleDao.Instance.ItemIsEnough(row.LotteryId, row.LotterysNumber, showTips: false);

    bool HasCurrency(GMButtonConfigureInfo row) =>
        ArticleDao.Instance.ItemIsEnough(row.CurrencyId, PropsDeliveryDao.PriceOf(row, Data.mShowTips), showTips: false);

    void ShowPrice(int amount, string icon, bool isHeld)
    {
        mText_Number.Value = $"{amount}";
        UIUtils.ReplaceImageInAtlas(mImage_CurrencyType, icon);
        mButton_Click.SetDisable(!isHeld);
    }
}
