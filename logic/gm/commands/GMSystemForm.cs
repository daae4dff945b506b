/*
 * Lists the GM rows in two lists, split by id in OnOpen. A click in either list ends in
 * ToSelcetGM, which keeps the row in mCurInfo and lets GMTools run its tool, if there is one.
 * Other rows wait for the send button: OnSend checks the choice and the argument, then Send
 * changes gold or MP through UserDao or passes a request to GMDao. Typing only raises a flag,
 * which OnUpdate turns into a lookup of matching goods while their view is shown.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>For testers: the server's commands, which are chosen and then sent, and below them the tools that run when chosen.</summary>
public sealed class GMSystemForm(Node root) : UIBaseForm
{
    const int LastVersionWithoutSuggestions = 19;
    const float SuggestionPause = 0.2f;

    readonly ItemList<GMGMInfo> commands = new(root.Find("ContentNode/Scroll View"), cell => new GMSystemFormItem(cell));
    readonly ItemList<GMGMInfo> tools = new(root.Find("ContentNode/Scroll View1"), cell => new GMSystemFormItem(cell));
    readonly InputField argument = root.Find<InputField>("ContentNode/InputArg");
    readonly Node goodsView = root.Find("ContentNode/GoodsView");

    readonly ItemGroup<GMGoodsInfo> goodsItems =
        new(root.Find("ContentNode/GoodsView/GMSystemGoodsItem"), line => new GMSystemGoodsItem(line));

    GMGMInfo? mCurInfo;
    bool needUpdateGoods;
    double updateGoodsTime;

    static GMDao Dao => GMDao.Instance;

    static UiManager UI => UiManager.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        commands.callback = tools.callback = ToSelcetGM;
        argument.Changed += _ => needUpdateGoods = true;
        Node.OnClick("ContentNode/BtnSend", OnSend);
        Node.OnClick("CommonBg/Bg/Close", () => UI.CloseForm(UIFormId.GMSystemForm));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_GMSystemEvent, RequestGMSystem, () => UI.ShowTips($"{mCurInfo?.Name}成功!"));

        argument.Value = "";
        goodsItems.Show([]);
        Choose(null);

        // Ids from DumpEnemyHp upward are tools, lower ones commands. A lookup gives an empty
        // sequence for a key it lacks, so either list may come out empty without a check.
        var byIsTool = Dao.GetGMInfos().ToLookup(row => row.Id >= (int)GMCommand.DumpEnemyHp);
        commands.Show(byIsTool[false]);
        tools.Show(byIsTool[true]);
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        // The flag stays up while the view is hidden or the pause runs, so the last text typed is
        // still looked up. After a lookup at 10.0 s, text typed at 10.1 s waits for the first step
        // past 10.2 s.
        if (!needUpdateGoods || !goodsView.Active || Time.Now <= updateGoodsTime) return;

        needUpdateGoods = false;
        updateGoodsTime = Time.Now + SuggestionPause;
        UpdateGoods();
    }

    static void AddGold(string text)
    {
        var isSound = BigNum.TryParse(text, out var gold);
        if (isSound) UserDao.Instance.AddMoney(gold.Clone(), EnumMoneySource.GMMoney);
        UI.ShowTips(isSound ? "添加金币成功" : GMDao.BadArgumentTip);
    }

    static void AddMP(string text)
    {
        // float.TryParse also accepts "NaN" and infinities, hence the test for a finite number. A
        // negative amount may pass as long as the total stays at 0 or more: with 30 MP, "-20" is
        // taken and "-40" gets the tip.
        var isSound = float.TryParse(text, out var mp) && float.IsFinite(mp) && UserDao.Instance.MP + mp >= 0;
        if (isSound) UserDao.Instance.AddMP(mp);
        UI.ShowTips(isSound ? "添加法力成功" : GMDao.BadArgumentTip);
    }

    static void Send(GMCommand command, string text)
    {
        // Goods need exactly two parts: "1001|5" gives the id "1001" and the count "5", both
        // handed on as text.
        if (command == GMCommand.AddGold) AddGold(text);
        else if (command == GMCommand.AddMP) AddMP(text);
        else if (command != GMCommand.GiveGoods) Dao.RequestGMCommand((int)command, text);
        else if (text.Split('|') is [var id, var count]) Dao.RequestGoods(id, count);
    }

    void ToSelcetGM(GMGMInfo row)
    {
        if (!Dao.CheckEnabled()) return;

        // The row is shown before its tool runs, so the hint in Desc can be read even if the tool
        // wants an argument that has yet to be typed.
        Choose(row);
        GMTools.Run((GMCommand)row.Id, argument.Value);
    }

    void Choose(GMGMInfo? row)
    {
        mCurInfo = row;
        Node.SetText("ContentNode/TextName", row?.Name ?? "");
        Node.SetText("ContentNode/TextArgs", row?.Desc ?? "");
        // Without a row the comparison with null is false, which hides the view.
        goodsView.Active = row?.Id == (int)GMCommand.GiveGoods && LoginDao.Instance.CodeVersion > LastVersionWithoutSuggestions;
    }

    void OnSend()
    {
        // A row with a Desc counts as one that takes an argument, so only a row without one may be
        // sent with an empty field.
        if (mCurInfo is null) UI.ShowTips("未选择GM命令");
        else if (mCurInfo.Desc != "" && argument.Value == "") UI.ShowTips("未输入参数");
        else if (Dao.CheckEnabled()) Send((GMCommand)mCurInfo.Id, argument.Value);
    }

    void UpdateGoods()
    {
        // Only the part before the bar is matched, so the list stays useful while the count is
        // typed. Without a positive id or a match, the earlier suggestions remain.
        if (argument.Value.Split('|') is not { Length: <= 2 } parts || !int.TryParse(parts[0], out var id) || id < 1) return;
        if (ArticleDao.Instance.MatchGoodsInfosById(id) is [_, ..] matches) goodsItems.Show(matches);
    }

    sealed class GMSystemFormItem : ItemRender<GMGMInfo>
    {
        public GMSystemFormItem(Node node) : base(node) => node.OnClick("Button", OnClickButton);

        public override void Update() => Node.SetText("Button/Text", Data.Name);
    }

    sealed class GMSystemGoodsItem(Node node) : ItemRender<GMGoodsInfo>(node)
    {
        public override void Update()
        {
            Node.SetText("Id", $"{Data.Id}");
            Node.SetText("Name", Data.Name);
        }
    }
}
