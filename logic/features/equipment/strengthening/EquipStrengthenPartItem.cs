/*
 * Draws one part's row from EquipDao, and marks it as chosen by comparing it with StrengthenDao's
 * currPart.
 */
namespace Tavoro.Hotfix;

/// <summary>A part beside the forge, with its strengthening. A bare one is grey.</summary>
sealed class EquipStrengthenPartItem : ItemRender<EnumPart>
{
    readonly Toggle toggle;

    public EquipStrengthenPartItem(Node node) : base(node) => toggle = node.OnToggle("", _ => { });

    public override void Update()
    {
        var part = EquipDao.Instance.GetPart(Data);
        Node.SetImage("Icon", Data.Info.Icon);
        Node.SetText("Name", Data.Info.Name);
        Node.SetText("SelectName", Data.Info.Name);
        Node.SetText("Bubble/Text", $"+{part.mStrengthen}");
        Node.SetActive("Bubble", part.EquipData != null);
        Node.Grey = part.EquipData is null;
        // Follows currPart and not the tap, so the mark of a refused choice disappears with the
        // next update.
        toggle.SetQuietly(Data == StrengthenDao.Instance.currPart);
    }
}
