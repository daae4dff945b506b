/*
 * Draws from the state in EquipSetDao and sends requests to it, but changes nothing itself: a
 * button click shows only once the server's answer has come back as an event. Opening subscribes
 * to those events, asks for the collection if this session lacks it, and draws what is known.
 * Answers about worn looks redraw hero, slots and sets; an unlock redraws the sets alone.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The wardrobe: the hero between the appearances that he wears, above all the sets there are.</summary>
public sealed class EquipSetForm : ParentForm
{
    const int ChangeFx = 61;

    readonly Node changeSkin;
    readonly UIHero hero;
    readonly List<EquipSetShowItem> slots;
    readonly ItemList<GMEquipSetInfo> setList;

    /// <summary>
    /// The looks last drawn. EquipSetDao replaces its list instead of altering it, so this one
    /// still holds the old looks when ChangeLook compares.
    /// </summary>
    IReadOnlyList<int> parts = [];

    public EquipSetForm(Node node)
    {
        var stage = node.Find("Main/Set/EquipRoot");
        (changeSkin, hero) = (stage.Find("ChangeSkin"), new(stage.Find("Hero")));
        slots = [.. stage.Find("EquipList").Children.Select((slot, index) => new EquipSetShowItem(slot, index + 1))];
        setList = new(node.Find("Main/Set/SetRoot/Scroll View"), row => new EquipSetListItem(row));
    }

    static EquipSetDao Wardrobe => EquipSetDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("Main/Set/EquipRoot/ChangeFace", () => UiManager.Instance.ShowForm(UIFormId.EquipSetShowForm));
        Node.OnClick("Main/Set/EquipRoot/Del", Wardrobe.ReqDel);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_EquipSet, EquipSetInfo, UpdateHero);
        Events.On(EventId_EquipSet, EquipSetEquip, ChangeLook);
        Events.On(EventId_EquipSet, EquipSetDel, ChangeLook);
        Events.On(EventId_EquipSet, EquipSetActive, UpdateSets);
        if (!Wardrobe.isInit) Wardrobe.ReqEquipSetInfo();
        UpdateHero();
    }

    protected override void OnSetConfig()
    {
        HasCommonBg = true;
        Title = "装备幻化";
    }

    void ChangeLook()
    {
        // Compares contents, as each answer brings a new list: taking off when all five are
        // already 0 plays no effect.
        if (parts.SequenceEqual(Wardrobe.sets)) return;

        FxDao.Instance.Play(changeSkin, ChangeFx);
        UpdateHero();
    }

    void UpdateHero()
    {
        parts = Wardrobe.sets;
        hero.SetData(UserDao.Instance.Parts, isFront: true, Constant.OrganismAction.Wait1);
        // Pairs by position, so the slots must stand in the order of the worn list. A look of 0
        // finds no gear and passes null.
        foreach (var (slot, look) in slots.Zip(parts)) slot.SetData(Wardrobe.GetEquipInfo(look));
        UpdateSets();
    }

    // Before the answer every set would look as if nothing of it were collected.
    void UpdateSets() => setList.Show(Wardrobe.isInit ? EquipSetDao.GetSetByType(EnumSystemId.EquipSetAll) : []);
}
