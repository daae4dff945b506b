namespace Tavoro.Hotfix;

/// <summary>The button of an advert with a daily limit: it says how many views are left, and greys without any.</summary>
/// <param name="count">The path of the text below the button.</param>
public sealed class CountedAdvertButton(Button button, string count = "Num")
{
    readonly Text text = button.Node.Find<Text>(count);

    /// <param name="isBarred">It is grey however many are left.</param>
    public void Show(int viewsLeft, bool isBarred = false)
    {
        button.SetDisable(isBarred || viewsLeft == 0);
        text.Value = $"（剩余{viewsLeft}次）";
    }
}
