/*
 * Groups the model table's rows into sets on each opening and shows one list row per set, each
 * with its own pair of heroes. A click on a part button in a row passes that part and its model id
 * back to the form, which writes the id into its own data and redraws the two large heroes. Parts
 * of different sets can thus be combined, and the mask button plays the attack on both.
 */
namespace Tavoro.Hotfix;

/// <summary>For developers: lists every set of the model table, and tries their parts on a hero from the front and from behind.</summary>
public sealed class OrganismForm(Node root) : UIBaseForm
{
    const string StagePath = "Main/Organism/Organism";

    readonly UIHero heroFront = new(root.Find($"{StagePath}/HeroFront")), heroBack = new(root.Find($"{StagePath}/HeroBack"));
    /// <summary>
    /// Changed in place by clicks and not cleared on opening, so the chosen parts outlast a
    /// reopening of this form object.
    /// </summary>
    readonly RoleAniPartData data = new();

    ItemList<RoleAniPartData> slOrganisms = null!;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        slOrganisms = new(Node.Find("Main/Organism/Set"), row => new OrganismSetItem(row, OnClickPart));
        Node.Find<Button>($"{StagePath}/Mask").Clicked += OnClick;
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        slOrganisms.ShowFromTop(ReadSets());
        RefreshOrganism();
    }

    /// <summary>
    /// Slots count from Weapon, which is slot 0.
    /// </summary>
    static int SlotOf(EnumPart part) => part - EnumPart.Weapon;

    static List<RoleAniPartData> ReadSets()
    {
        var sets = new SortedDictionary<int, RoleAniPartData>();
        foreach (var row in HotfixGameEntry.DataTable.All<GMModelInfo>())
        {
            // A row with Set "3|Body" puts its id into the Body slot of set 3; text without
            // exactly two pieces is skipped.
            if (row.Set.Split('|') is not [var first, var second]) continue;
            if (!int.TryParse(first, out var set) || !Enum.TryParse<EnumPart>(second, out var part)) continue;

            sets.TryAdd(set, new());
            // For a repeated set and part, the later row wins.
            sets[set][SlotOf(part)] = row.Id;
        }

        return [.. sets.Values];
    }

    void RefreshOrganism()
    {
        heroFront.SetData(data, isFront: true);
        heroBack.SetData(data, isFront: false);
    }

    void OnClickPart(EnumPart part, int modelId)
    {
        data[SlotOf(part)] = modelId;
        RefreshOrganism();
    }

    void OnClick()
    {
        heroFront.PlayAttack();
        heroBack.PlayAttack();
    }

    sealed class OrganismSetItem : ItemRender<RoleAniPartData>
    {
        static readonly EnumPart[] Parts = [EnumPart.Weapon, EnumPart.Body, EnumPart.Head];

        readonly UIHero heroFront, heroBack;

        public OrganismSetItem(Node node, Action<EnumPart, int> action) : base(node)
        {
            (heroFront, heroBack) = (new(node.Find("HeroFront")), new(node.Find("HeroBack")));
            // Data is read at the click, not here, so the id is that of the set then shown.
            foreach (var part in Parts) node.OnClick($"Buttons/{part}", () => action(part, Data[SlotOf(part)]));
        }

        public override void Update()
        {
            heroFront.SetData(Data, isFront: true);
            heroBack.SetData(Data, isFront: false);
            foreach (var part in Parts) Node.SetText($"Buttons/{part}/ID", $"{Data[SlotOf(part)]}");
        }
    }
}
