/*
 * Lets the player mark one mercenary and lend it with the confirm button. The mark lives in
 * MiningDao.currBattleSelectItemData, which Mark writes and the cells, the card and Confirm depend
 * on. OnOpen fills the list before it marks a first choice, because that choice may come from the
 * list's entries.
 */
namespace Tavoro.Hotfix;

/// <summary>Chooses the mercenary that friends may dig with.</summary>
public sealed class MiningBattleSelectForm(Node root) : UIBaseForm
{
    readonly LentMercenaryCard card = new(root.Find("Main/Mining/Info"), tierPath: "Reincarnation");
    readonly ItemList<MercenaryItemData> mercenaries =
        new(root.Find("Main/Mining/MercenaryList"), cell => new MiningBattleSelectItem(cell));

    static MiningDao Store => MiningDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        mercenaries.callback = Mark;
        Node.OnClick("Main/Mining/Battle", Confirm);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        mercenaries.ShowFromTop(MercenaryDao.Instance.Mercenaries);
        // The mercenary already lent is preferred, then the first unlocked one. If there is
        // neither, Mark gets null, which blanks the card and the yield.
        Mark(Store.GetBattleMercenray() ?? mercenaries.Entries.FirstOrDefault(mercenary => mercenary.mIsUnlock));
    }

    void Mark(MercenaryItemData? mercenary)
    {
        // The store is set before the list is refreshed, since each cell compares its own data
        // with this value to draw its selection frame.
        Store.currBattleSelectItemData = mercenary;
        card.SetData(mercenary);
        card.Node.SetText("Yield", mercenary is null ? "" : $"强化石产量：{Store.GetHelpYield(mercenary.mConfigId)}");
        mercenaries.Refresh();
    }

    void Confirm()
    {
        // Without a mark nothing is sent and the form stays open.
        if (Store.currBattleSelectItemData is not { } mercenary) return;

        Store.ReqBattle(mercenary.mConfigId);
        Close();
    }

    sealed class MiningBattleSelectItem(Node node) : ItemRender<MercenaryItemData>(node)
    {
        public override void Update()
        {
            Node.SetImage("Head", Data.Info.Parent.Head);
            Node.SetTierRing("Ring", Data.mReincarnation);
            Node.Find<Button>("").SetDisable(!Data.mIsUnlock);
            Node.SetActive("Select", Data == Store.currBattleSelectItemData);
        }
    }
}
