namespace Tavoro.Hotfix;

/// <summary>A talent in its tree: with an arrow while it can be raised, and dark while it is out of reach.</summary>
sealed class TalentItem : ItemRender<TalentData.TalentItemData>
{
    readonly Toggle toggle;

    public TalentItem(Node node) : base(node)
    {
        toggle = node.Find<Toggle>("");
        toggle.Clicked += () => SoundExtension.PlaySound(UiSound.Click);
    }

    /// <summary>Marks it as the chosen one, without reporting that.</summary>
    public void Choose() => toggle.SetQuietly(true);

    public override void Update()
    {
        var (talents, isUnlocked) = (TalentDao.Instance, Data.IsUnlock);
        var isTooDear = Data.SumLevel == 0 && talents.GetLeftPoint(excludeUpgrade: false) < Data.NextPrice;
        Node.SetImage("Icon", Data.Info.Icon);
        Node.SetActive("Arrow", talents.CanAdd(Data));
        Node.SetActive("Mask", !isUnlocked || isTooDear);
        Node.SetActive("Mask/Lock", !isUnlocked);
        Node.SetText("Level", Data.SumLevel > 0 ? $"lv.{Data.SumLevel}" : "");
    }
}
