using System.Text.Json;

namespace Tavoro.Hotfix;

/// <summary>One item as icons, lists and dialogs show it, looked up by its article id or, failing that, by its goods id.</summary>
public sealed class UIGoodsData
{
    /// <summary>A pet, as an article's main type and as a goods type.</summary>
    const int PetKind = 11;

    public UIGoodsData(RewardData data, Action? act = null) : this(data.mId, data.gid, data.GetStringNum(), act) => Num = data.nums;

    public UIGoodsData(int id, int gid, int num, Action? act = null) : this(new RewardData(id, gid, num), act)
    {
    }

    /// <summary>An item whose count is a ready text.</summary>
    public UIGoodsData(int id, int gid, string num, Action? act = null)
    {
        (Id, Gid, StringNum, ActFunc) = (id, gid, num, act);
        ArticleInfo = id > 0 ? HotfixGameEntry.DataTable.Find<GMArticleInfo>(id) : null;
        GoodsInfo = ArticleInfo is null && gid > 0 ? HotfixGameEntry.DataTable.Find<GMGoodsInfo>(gid) : null;

        if (ArticleInfo is { } article)
            (Name, Icon, Quality, Desc, Price) = (article.Name, article.Icon, article.Quality, article.Desc, article.DiamondCost);
        if (GoodsInfo is { } goods) (Name, Icon, Quality, Desc) = (goods.Name, goods.Icon, goods.Quality, goods.Desc);
        if (PetRace() is > 0 and var race && HotfixGameEntry.Belongings.PetOf(race) is { } pet) (Name, Icon) = (pet.Name, pet.Icon);
    }

    /// <summary>Something for sale that no table lists.</summary>
    public UIGoodsData(string name, string icon, int price, Action? act = null) =>
        (Name, Icon, Price, ActFunc) = (name, icon, price, act);

    /// <summary>The article id; 0 or less for none.</summary>
    public int Id { get; set; }

    /// <summary>The goods id; 0 or less for none.</summary>
    public int Gid { get; set; }

    /// <summary>The article id, or else the goods id.</summary>
    public int KnownId => Id > 0 ? Id : Gid;

    public int Num { get; set; }

    /// <summary>The count as it is shown; when empty, <see cref="Num"/> is.</summary>
    public string StringNum { get; set; } = "";

    public string Name { get; set; } = "";
    public string Icon { get; set; } = "";
    public string Desc { get; set; } = "";

    /// <summary>From 0, for materials and the unknown, to 5.</summary>
    public int Quality { get; set; }

    /// <summary>In diamonds.</summary>
    public int Price { get; set; }

    public GMArticleInfo? ArticleInfo { get; }

    /// <summary>Looked up only when there is no <see cref="ArticleInfo"/>.</summary>
    public GMGoodsInfo? GoodsInfo { get; }

    public bool ShowName { get; set; }
    public bool ShowNum { get; set; } = true;

    /// <summary>The count lies on a dark strip.</summary>
    public bool ShowNumBg { get; set; }

    /// <summary>The count is a price: what the player holds stands before it.</summary>
    public bool ShowCarry { get; set; }

    /// <summary>A click tells what the item is.</summary>
    public bool ShowTips { get; set; } = true;

    /// <summary>What a click does in place of that.</summary>
    public Action? ActFunc { get; set; }

    int PetRace()
    {
        if (ArticleInfo?.MainType == PetKind) return Id;
        if (GoodsInfo is not { GoodsType: PetKind, Content: [_, ..] content }) return 0;

        using var json = JsonDocument.Parse(content.Replace("\"\"", "\""));
        return json.RootElement is { ValueKind: JsonValueKind.Object } root && root.TryGetProperty("id", out var id)
            && id.ValueKind == JsonValueKind.Number && id.TryGetInt32(out var race) ? race : 0;
    }
}
