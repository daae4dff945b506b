/*
 * Writes one privilege's number and text into its cell; ChangeStatus shows or hides that cell
 * without touching either text.
 */
namespace Tavoro.Hotfix;

/// <summary>A privilege with its number.</summary>
sealed class VIPPrivilegeItem(Node node) : ItemRender<VIPPrivilegeItemInfo>(node)
{
    public override void Update()
    {
        Node.SetText("Tip", $"{Data.Num}");
        Node.SetText("Content", Data.Content);
    }

    public void ChangeStatus(bool isShown) => Node.Active = isShown;
}

sealed record VIPPrivilegeItemInfo(int Num, string Content);
