/*
 * Shows which mercenary the player has lent and lists the digs that it helped with, with a claim
 * button on each row and one for all rows. Refresh draws everything from MiningDao, so the views
 * hold only what was last shown. Taps send requests, and the screen changes when one of the mining
 * events runs Refresh again. Picking another mercenary is left to the MiningBattleSelect form.
 */
using static Tavoro.Hotfix.Constant.Notification;
using AssistData = Tavoro.Hotfix.MiningData.BattleInfoData.AssistData;

namespace Tavoro.Hotfix;

/// <summary>The mercenary that the player lends, and the rewards for the digs that it has helped with.</summary>
sealed class MiningBattleChildForm(Node node) : ChildForm(node, EnumSystemId.MercenaryMiningBattle)
{
    readonly LentMercenaryCard card = new(node.Find("Info"), tierPath: "Tips");
    readonly ItemList<AssistData> records = new(node.Find("Record/RecordList"), row => new MiningBattleRecordItem(row));

    static MiningDao Store => MiningDao.Instance;

    public override void OpenForm()
    {
        base.OpenForm();
        // What the store already holds is drawn before the records are asked for, so the page is
        // filled while the request is under way.
        Refresh();
        Store.ReqBattleRecord();
    }

    protected override void Init()
    {
        Node.OnClick("Info/Select", ChooseMercenary);
        Node.OnClick("Record/Button", () => Store.ReqBattleGetReward(MiningRules.AllRecords));
    }

    protected override void AddEvent()
    {
        foreach (var key in (string[])[MiningBattle, MiningBattleRecord, MiningBattleReward, MiningRenewed])
            Events.On(EventId_Mining, key, Refresh);
    }

    static void ChooseMercenary()
    {
        if (MercenaryDao.Instance.MercenaryCount < 1) UiManager.Instance.ShowTips("无可助阵佣兵");
        else UiManager.Instance.SkipForm(new Link(UIFormId.MiningBattleSelect), new(UIFormId.Mining, EnumSystemId.MercenaryMiningBattle));
    }

    void Refresh()
    {
        card.SetData(Store.GetBattleMercenray());
        Node.SetActive("Info/Vacant", card.Data is null);
        Node.SetText("Info/Select/Text", card.Data is null ? "设置佣兵" : "更换");

        records.Show(Store.Record.mBattleData.mAssistDatas);
        Node.SetActive("Record/RecordList", Store.AssistDatasCount > 0);
        Node.SetActive("Record/NullInfo", Store.AssistDatasCount == 0);
        Node.SetActive("Record/Button", Store.AssistDatasCount > 0);
        // Claiming everything needs both store checks to pass. With records present but either
        // check failing, the button stays visible and is disabled.
        Node.Find<Button>("Record/Button").SetDisable(!Store.IsCanGetBattleRecordReward || !Store.HasBattleRecordReward());
    }

    sealed class MiningBattleRecordItem : ItemRender<AssistData>
    {
        readonly Button claim;

        /// <summary>
        /// Data is read at the tap, not when the row is built, so a row that has been given another
        /// record claims the one it shows now.
        /// </summary>
        public MiningBattleRecordItem(Node node) : base(node) => claim = node.OnClick("Button", () => Store.ReqBattleGetReward(Data.mId));

        public override void Update()
        {
            var isBelowCap = Store.IsCanGetBattleRecordReward;
            var outcome = isBelowCap ? $"使你收获了{Data.mCount}个强化石" : "需提高佣兵最大转生次数才可提高上限";
            Node.SetText("Date", $"{GMTimeUtils.GetDateTimeM(Data.mTimestamp):yyyy/M/d}");
            Node.SetText("Content", $"{RichText.Escape(Data.mName)}使用了你的助战佣兵，{outcome}");
            Node.SetActive("Tips", !isBelowCap);
            claim.Node.Active = isBelowCap;
            // At the cap the button is hidden altogether; below it, a record whose status is not
            // Waiting keeps the button but disables it.
            claim.SetDisable(Data.mStatus != AssistData.Waiting);
        }
    }
}
