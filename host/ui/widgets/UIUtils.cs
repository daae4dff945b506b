namespace Tavoro;

/// <summary>What forms do to their pictures. The latest request wins, so a recycled row never gets an earlier one.</summary>
public static partial class UIUtils
{
    /// <summary>Shows a sprite: the path's first piece names the atlas, its last the sprite.</summary>
    public static void ReplaceImageInAtlas(Image obj, string imagePath, bool setNativeSize = false)
    {
        obj.Enabled = true;
        obj.Load(WithoutFolders(imagePath), setNativeSize);
    }

    /// <inheritdoc cref="ReplaceImageInAtlas(Image, string, bool)"/>
    public static void ReplaceImageInAtlas(Node obj, string imagePath, bool setNativeSize = false) =>
        ReplaceImageInAtlas(obj.Find<Image>(""), imagePath, setNativeSize);

    /// <summary>
    /// Shows a picture from the web, fetched anew each time. The image is hidden meanwhile; if the picture fails, it stays so or
    /// shows the sprite <paramref name="defaultImage"/>. A sprite that the image is given in between overtakes the picture.
    /// </summary>
    public static void GetNetImage(
        string url, Image uiImage, string? defaultImage = null, Action<Sprite>? onSucceed = null, Action? onFail = null)
    {
        var awaited = uiImage.Sprite = Art.White with { Name = url };
        uiImage.Enabled = false;
        GameEntryBase.WebRequest.AddWebRequest(new(url), reply =>
        {
            if (!ReferenceEquals(uiImage.Sprite, awaited)) return;
            if (ImageFile.Decode(url, reply.Bytes) is { } picture)
            {
                uiImage.Sprite = picture;
                uiImage.Enabled = true;
                onSucceed?.Invoke(picture);
                return;
            }

            onFail?.Invoke();
            if (defaultImage != null) ReplaceImageInAtlas(uiImage, defaultImage);
        });
    }

    /// <summary>Takes the colour from a node and all below it, or gives it back however it was taken.</summary>
    public static void SetGray(Node root, bool gray)
    {
        root.Grey = gray;
        if (gray) return;

        root.Get<Graphic>()?.Grey = false;
        for (var i = 0; i < root.Children.Count; i++) SetGray(root.Children[i], false);
    }

    /// <summary>Takes the colour from one picture, or gives it back; what lies below it keeps its look.</summary>
    public static void SetGray(Graphic img, bool gray) => img.Grey = gray;

    /// <summary>Draws the effects at and below a node so many steps above their form.</summary>
    public static void SetParticleOrder(Node targer, int zOrder)
    {
        foreach (var effect in targer.GetAllInChildren<Effect>())
        {
            effect.Node.SortingOrder = null;
            effect.Node.OrderOffset = zOrder;
        }
    }

    /// <summary>Puts an icon and its label side by side, together centred on their anchors.</summary>
    public static void CalculateTheLocation(Image img, Text text, float spacing)
    {
        var (iconWidth, textWidth) = (img.Node.Width, text.PreferredWidth);
        var start = -(iconWidth + spacing + textWidth) / 2;
        img.Node.AnchoredPosition = img.Node.AnchoredPosition with { X = start + iconWidth / 2 };
        text.Node.AnchoredPosition = text.Node.AnchoredPosition with { X = start + iconWidth + spacing + textWidth / 2 };
    }

    static string WithoutFolders(string path)
    {
        var (first, last) = (path.IndexOf('/'), path.LastIndexOf('/'));
        return first == last || Sprites.Find(path) != null ? path : string.Concat(path.AsSpan(0, first), path.AsSpan(last));
    }
}
