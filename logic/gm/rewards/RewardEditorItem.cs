using static Tavoro.Hotfix.EnumRewardEditorCommand;

namespace Tavoro.Hotfix;

/// <summary>A cell of the reward editor's row: an entry with its buttons, or the last one, which adds another.</summary>
sealed class RewardEditorItem : ItemRender<RewardEditorItem.RewardEditorItemData>
{
    readonly UIGoodsItem goods;

    public RewardEditorItem(Node node, Action<EnumRewardEditorCommand, RewardEditorItemData> report) : base(node)
    {
        goods = new(node.Find("UIGoodsItem"));
        node.OnClick($"Bg/{Add}", () => report(Add, Data));
        foreach (var command in new[] { Editor, Del, Left }) goods.Node.OnClick($"{command}", () => report(command, Data));
    }

    public override void Update()
    {
        Node.SetActive("Bg", Data.index < 0);
        goods.Node.SetActive($"{Left}", Data.index > 0);
        if (Data.rewardData is { } reward) goods.SetData(new(reward) { ShowName = true });
        else goods.Hide();
    }

    /// <summary>An entry and its place in the list.</summary>
    public sealed record RewardEditorItemData(int index, RewardData? rewardData)
    {
        /// <summary>The data of the cell that adds.</summary>
        public static readonly RewardEditorItemData AddCell = new(-1, null);
    }
}
