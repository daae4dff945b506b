namespace Tavoro.Hotfix;

/// <summary>The bar of a task's row, with the numbers on it.</summary>
sealed class TaskBar(Node row, string sliderPath, string textPath)
{
    readonly Slider slider = row.Find<Slider>(sliderPath);
    readonly Text text = row.Find<Text>(textPath);

    public void Show(EventInfo progress)
    {
        slider.Value = progress.Share;
        text.Value = progress.Fraction;
    }
}
