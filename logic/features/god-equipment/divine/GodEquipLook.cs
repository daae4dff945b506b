namespace Tavoro.Hotfix;

/// <summary>What the forms of the divine pieces show alike.</summary>
static class GodEquipLook
{
    /// <summary>Frame, icon and name of a piece, and the plate of its quality where there is one.</summary>
    public static void ShowDivine(this Node node, GodStatusList piece, string border, string icon, string name, string? plate = null)
    {
        node.SetQualityBorder(border, piece.Quality);
        node.SetImage(icon, piece.Info.Icon);
        node.SetQualityName(name, piece.Info.Name, piece.Quality);
        if (plate != null) node.SetQualityPlate(plate, piece.Quality);
    }

    /// <summary>Writes the price of a dig on a button; without a price the button is dead.</summary>
    public static void ShowDigPrice(this Button button, string path)
    {
        var price = GodEquipDao.Instance.DigPrice;
        button.Node.SetText(path, price?.Show() ?? "");
        button.SetDisable(price is null);
    }
}
