namespace Tavoro.Framework;

/// <summary>One layer of forms. The form that was opened or refocused last lies on top.</summary>
public sealed class UIGroup
{
    readonly List<UIForm> bottomToTop = [];
    int sortings;

    internal UIGroup(string name, int depth, Node parent)
    {
        (Name, Depth, Node) = (name, depth, new Node(name, parent));
        Node.Stretch();
    }

    public string Name { get; }

    /// <summary>Groups with a higher depth lie on top.</summary>
    public int Depth { get; }

    public int UIFormCount => bottomToTop.Count;

    /// <summary>The form on top.</summary>
    public UIForm? CurrentUIForm => bottomToTop.LastOrDefault();

    internal Node Node { get; }

    internal List<UIForm> Forms => bottomToTop;

    public bool HasUIForm(string assetName) => GetUIForm(assetName) != null;

    /// <summary>The topmost open form of an asset.</summary>
    public UIForm? GetUIForm(string assetName)
    {
        for (var index = bottomToTop.Count - 1; index >= 0; index--)
        {
            if (bottomToTop[index].UIFormAssetName == assetName) return bottomToTop[index];
        }
        return null;
    }

    /// <summary>A copy of the open forms, the topmost first.</summary>
    public UIForm[] GetAllUIForms() => [.. Enumerable.Reverse(bottomToTop)];

    internal void PutOnTop(UIForm form)
    {
        bottomToTop.Remove(form);
        bottomToTop.Add(form);
        form.Logic.Node.BringToFront();
    }

    /// <summary>Tells every form its depth, and whether it is covered or paused.</summary>
    internal void Sort()
    {
        var sorting = ++sortings;
        var forms = GetAllUIForms();
        var paused = false;

        // A form that opens or closes another one has had the group sorted anew, and this round is out of date.
        for (var index = 0; index < forms.Length && sorting == sortings; index++)
        {
            var form = forms[index];
            Guard.Call(form.Logic.OnDepthChanged, Depth, forms.Length - 1 - index);
            if (sorting == sortings && !paused) form.SetPaused(false);
            if (sorting == sortings) form.SetCovered(index > 0);
            if (sorting == sortings && paused) form.SetPaused(true);
            paused |= form.PauseCoveredUIForm;
        }
    }
}
