namespace Tavoro.Hotfix;

/// <summary>A button that stays lit once it has been tapped.</summary>
sealed class VIPCardItem : ItemRender
{
    public VIPCardItem(Node node) : base(node) => node.OnClick("", () => SelectItem(true));

    public void SelectItem(bool select) => Node.SetActive("Bg", select);
}
