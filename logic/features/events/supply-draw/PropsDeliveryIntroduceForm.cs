namespace Tavoro.Hotfix;

/// <summary>Tells how the supply draw works.</summary>
public sealed class PropsDeliveryIntroduceForm(Node root) : IntroduceForm(root, helpRow: 20);
