namespace Tavoro.Hotfix;

/// <summary>A line about the membership; its icon is the layout's.</summary>
sealed class VIPInfoItem(Node node) : ItemRender<VIPInfoData>(node)
{
    public override void Update()
    {
        Node.SetText("Text_Content", Data.Content);
        Node.Active = true;
    }
}

sealed record VIPInfoData(string IconPath, string Content);
