namespace Tavoro.Hotfix;

/// <summary>How the tree works.</summary>
public sealed class SkyTreeIntroduceForm(Node root) : IntroduceForm(root, helpRow: 12);
