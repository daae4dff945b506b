namespace Tavoro.Hotfix;

/// <summary>A passive skill of a guild, by its number.</summary>
public sealed class UnionSkillItem(Node node) : ItemRender<int>(node)
{
    public override void Update() => Node.SetText("Text", $"被动技能{Data}");
}
