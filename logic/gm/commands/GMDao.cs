using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Sends the testers' commands. The server obeys only an account with the GM right, whatever is checked here.</summary>
public sealed class GMDao : BaseDao<GMDao>
{
    /// <summary>The tip for an argument that cannot be read.</summary>
    public const string BadArgumentTip = "参数有误，请按提示填写";

    /// <summary>The type of the goods whose count may outgrow an integer.</summary>
    const int RelicType = 2;

    const int SpecialType = 1, MostSpecialGoods = 100, MostGoods = 10_000_000;

    static UiManager UI => UiManager.Instance;

    public override void InitData()
    {
        OnError(Command_GMSystem, () => GMDebug.Log("GM请求返回失败"));
        On(Command_GMSystem, () =>
        {
            GMDebug.Log("GM请求返回成功");
            Push(EventId_GMSystemEvent, RequestGMSystem);
        });
    }

    /// <summary>Every command and tool, in the order of the table.</summary>
    public GMGMInfo[] GetGMInfos() => [.. HotfixGameEntry.DataTable.All<GMGMInfo>()];

    /// <summary>Whether commands may be used, which they may not on the release server; the tester is told so.</summary>
    public bool CheckEnabled()
    {
        var isRelease = HotfixHttpManager.Instance.GetServerUrl() == GameEntryBase.GmConfig.ServerUrl;
        if (isRelease) UI.ShowTips("-------GM命令已被禁用-------");
        return !isRelease;
    }

    /// <summary>Asks the server to run a row.</summary>
    public void RequestGMCommand(int id, string args) => Send(Command_GMSystem, new GMRequestData(id, args));

    /// <summary>Asks for goods, by an id and a count as they were typed. Too high a count is lowered.</summary>
    public void RequestGoods(string idText, string countText)
    {
        if (!int.TryParse(idText, out var id)) UI.ShowTips(BadArgumentTip);
        else if (ArticleDao.Instance.GetGoodsInfo(id) is not { } goods) UI.ShowTips($"物品不存在，id：{id}");
        else if (goods.GoodsType == RelicType)
        {
            if (double.TryParse(countText, out var amount) && double.IsFinite(amount)) Request($"{idText}|{countText}");
            else UI.ShowTips("圣物数量不能大于double");
        }
        else if (!long.TryParse(countText, out var count)) UI.ShowTips(BadArgumentTip);
        else Request($"{id}|{Math.Min(count, goods.GoodsType == SpecialType ? MostSpecialGoods : MostGoods)}");

        void Request(string args) => RequestGMCommand((int)GMCommand.GiveGoods, args);
    }
}
