namespace Tavoro.Hotfix;

/// <summary>The tab of a part in the gear panel, with its strengthening and the count of its new pieces.</summary>
sealed class EquipPosItem : ItemRender<EnumPart>
{
    readonly Toggle toggle;

    public EquipPosItem(Node node) : base(node) => toggle = node.OnToggle("", isOn => SetBubble(!isOn));

    public EnumPart Part => Data;

    public override void Update()
    {
        Node.SetImage("Icon", Part.Info.Icon);
        RefreshStrengthen();
    }

    public void RefreshStrengthen() => Node.SetText("Level", $"{EquipDao.Instance.GetPart(Part).mStrengthen}");

    public void SetChosen(bool isChosen)
    {
        toggle.SetQuietly(isChosen);
        SetBubble(!isChosen);
    }

    /// <summary>Shows how many pieces are new, or takes them as seen.</summary>
    void SetBubble(bool set)
    {
        if (!set) EquipDao.Instance.ClearNewEquip(Part);

        var count = EquipDao.Instance.GetNewEquipCount(Part);
        Node.SetActive("Bubble", count > 0);
        Node.SetText("Bubble/Text", $"{count}");
    }
}
