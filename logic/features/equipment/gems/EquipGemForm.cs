/*
 * Shows the gem slots of the part in GemDao.currPart, and lets the player pick a slot, another
 * part or a one-tap fill. Requests go out through GemDao, and the slots change only when its
 * events come back. A single change is drawn at once, while a fill runs as a timed routine.
 * GemDao's current part and slot are shared with EquipGemInlayForm.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The five gem slots of a part, and what their gems give together.</summary>
public sealed class EquipGemForm : UIBaseForm
{
    const float StepSeconds = 0.3f, GuardSeconds = 5;

    readonly List<EquipGemPartItem> parts;
    readonly List<EquipGemSlotItem> slots;
    readonly ItemList<string> properties;
    readonly Button oneKey;
    readonly RequestGate oneKeyGate = new(GuardSeconds);

    Job? sequence;

    public EquipGemForm(Node node)
    {
        parts = node.Find("Main/PartList").PartItems(row => new EquipGemPartItem(row), OnClickPart);
        var places = node.Find("Main/SlotList").Children;
        // The position of a child is its slot number in GemDao, so the order of the nodes matters.
        slots = [.. places.Select((slot, index) => new EquipGemSlotItem(slot) { callback = _ => Choose(index) })];
        properties = new(node.Find("Main/Property/ProList"), cell => new TextLine(cell, "Text"));
        oneKey = node.Find<Button>("Main/OneKey");
    }

    static GemDao Gems => GemDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Main/OneKey", OnClickOneKey);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // The remembered part may be bare by now, so another may be taken. Unknown means that
        // there is none to show, and the form closes before it subscribes to anything.
        Gems.currPart = EquipDao.Instance.WornOrFirst(Gems.currPart);
        if (Gems.currPart == EnumPart.Unknown)
        {
            UiManager.Instance.ShowTips(GearLook.NothingWorn);
            CloseQuietly();
            return;
        }

        Events.On<KeyValuePair<int, int>>(EventId_EquipGem, EquipGemInlay, OnSlotChanged);
        Events.On<KeyValuePair<int, int>>(EventId_EquipGem, EquipGemDemount, OnSlotChanged);
        Events.On<int>(EventId_EquipGem, EquipGemOneKeyInlay, OnPartFilled);
        Events.On(EventId_EquipGem, oneKeyGate.Open);
        Events.On(EventId_EquipGem, ShowTotals);
        Events.On(EventId_Article, ArticleEditor, ShowOneKey);
        ShowPart();
    }

    static void Choose(int slot)
    {
        // The choice form reads the slot from GemDao, so it is set before that form is shown.
        Gems.currSlot = slot;
        UiManager.Instance.ShowForm(UIFormId.EquipGemInlayForm);
    }

    void OnClickPart(EnumPart part)
    {
        if (EquipDao.Instance.GetEquipByPart(part) is null)
        {
            UiManager.Instance.ShowTips(GearLook.NothingWorn);
            return;
        }

        Gems.currPart = part;
        ShowPart();
    }

    void OnClickOneKey()
    {
        if (oneKeyGate.TryPass()) Gems.ReqGemOneKeyInlay(Gems.currPart);
    }

    void OnSlotChanged(KeyValuePair<int, int> changed)
    {
        if (changed.Key != (int)Gems.currPart) return;

        var slot = slots[changed.Value];
        slot.SetData(Gems.GetSlotGem(Gems.currPart, changed.Value));
        // A removed gem leaves 0 in the slot, which is redrawn without the effect.
        if (slot.Data > 0) slot.Flash();
    }

    void OnPartFilled(int part)
    {
        if (part != (int)Gems.currPart) return;

        sequence?.Cancel();
        sequence = StartRoutine(FillSlots());
    }

    /// <summary>
    /// Compares the gem held in GemDao with the one each slot still shows, so the slots must not be
    /// redrawn before this runs. Only slots with a new gem wait and flash: if the first and third
    /// change, they flash at about 0.3 and 0.6 seconds, and the closing tip follows at about 0.9.
    /// </summary>
    IEnumerator<Wait> FillSlots()
    {
        foreach (var (index, slot) in slots.Index())
        {
            if (Gems.GetSlotGem(Gems.currPart, index) is > 0 and var gem && gem != slot.Data)
            {
                yield return Wait.Seconds(StepSeconds);
                slot.Flash();
            }
            slot.SetData(Gems.GetSlotGem(Gems.currPart, index));
        }

        yield return Wait.Seconds(StepSeconds);
        UiManager.Instance.ShowTips("镶嵌完毕");
    }

    void ShowPart()
    {
        // FillSlots reads currPart at each step, so one left running would go on flashing slots
        // for the newly chosen part.
        sequence?.Cancel();
        foreach (var (index, slot) in slots.Index()) slot.SetData(Gems.GetSlotGem(Gems.currPart, index));
        ShowTotals();
    }

    void ShowTotals()
    {
        parts.ForEach(row => row.Update());
        var totals = Gems.GetGemProByPart(Gems.currPart);
        properties.Show(totals.Select(total => TempPropertyDao.Instance.GetProTips(total.Key, total.Value, isUp: false)));
        Node.SetActive("Main/Property/Empty", totals.Count == 0);
        ShowOneKey();
    }

    /// <summary>
    /// Also runs when the articles change, since gems gained or spent can alter whether a fill is
    /// possible.
    /// </summary>
    void ShowOneKey() => oneKey.SetDisable(!Gems.CanOneKeyInlay(Gems.currPart));
}
