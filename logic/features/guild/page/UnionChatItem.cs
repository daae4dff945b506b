namespace Tavoro.Hotfix;

/// <summary>A line of the guild's chat without sign or links.</summary>
public sealed class UnionChatItem(Node node) : ItemRender<ChatItemData>(node)
{
    public override void Update() => Node.SetText("", Data.mContent);
}
