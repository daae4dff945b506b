namespace Tavoro;

/// <summary>The progress of a download of resources, over the loading screen. Whoever shows it destroys its node.</summary>
public sealed class UpdateResourceForm : Component
{
    Text descriptionText = null!;
    Image progressSlider = null!;

    /// <summary>Shows the empty panel; the text and the bar come with the first progress.</summary>
    public static UpdateResourceForm Show()
    {
        var node = Layouts.Instantiate("Host/UpdateResourceForm", Stage.Root);
        node.SortingOrder = Layers.Download;
        return node.Add<UpdateResourceForm>();
    }

    /// <summary>Fills the bar, from 0 to 1, and says how far the download is.</summary>
    public void SetProgress(float progress, string description)
    {
        descriptionText.Node.Active = progressSlider.Node.Active = true;
        progressSlider.Fill = progress;
        descriptionText.Value = description;
    }

    protected override void Awake()
    {
        descriptionText = Node.Find<Text>("ImgBg/Text");
        progressSlider = Node.Find<Image>("ImgBg/Fill");
        descriptionText.Node.Active = progressSlider.Node.Active = false;
    }
}
