namespace Tavoro.Hotfix;

/// <summary>The small picture and the count of one reward of a place. If it is a button, a tap tells what the goods are.</summary>
public sealed class RankRewardItem(Node node, string picture = "ImgPic", string count = "TextNum") : ItemRender<RewardData>(node)
{
    readonly Image icon = node.Find<Image>(picture);
    readonly Text number = node.Find<Text>(count);

    public override void Update()
    {
        var sprite = HotfixGameEntry.DataTable.Find<GMGoodsInfo>(Data.gid)?.Icon;
        icon.Node.Active = !sprite.IsNullOrEmpty();
        if (icon.Node.Active) icon.Load(sprite);
        number.Value = $"x{Data.GetStringNum()}";
    }

    protected override void OnClickButton() => UiManager.Instance.ShowGoodsInfoForm(Data.mId >= 1 ? Data.mId : Data.gid);
}
