namespace Tavoro.Hotfix;

/// <summary>A bonus as the hall lists it; <paramref name="count"/> is the pieces needed, or 0 where the line above says so.</summary>
sealed record MuseumProItemData(int count, KeyValuePair<int, double> keyValue, bool isActive);

/// <summary>A bonus of a set; grey until enough pieces stand.</summary>
sealed class MuseumProItem(Node node) : ItemRender<MuseumProItemData>(node)
{
    const string Inactive = "9c9c9c";

    public override void Update()
    {
        var (count, keyValue, isActive) = Data;
        var power = TempPropertyDao.Instance;
        Node.SetText("Count", count < 1 ? "" : isActive ? $"{count}件：" : $"<color=#{Inactive}>{count}件：</color>");
        Node.SetText("Pro", isActive ? power.GetProTips(keyValue, isUp: false) : power.GetProTips(keyValue, Inactive, Inactive));
    }
}
