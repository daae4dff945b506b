using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using Piece = Tavoro.Hotfix.GMEquipData.EquipData;

namespace Tavoro.Hotfix;

/// <summary>The player's gear: the bag, what is worn, and the power that this gives.</summary>
public sealed partial class EquipDao : SectionDao<EquipDao, GMEquipData>
{
    const int ConjuredPieces = 5;

    /// <summary>The tags that take the colour of the piece's own quality.</summary>
    const int LookTag = 6, ExhibitTag = 7;

    /// <summary>The rows of the parts, by their number.</summary>
    public IReadOnlyDictionary<int, GMPartInfo> DicPartInfo { get; } =
        HotfixGameEntry.DataTable.All<GMPartInfo>().ToDictionary(row => row.Id);

    /// <summary>The parts in their order.</summary>
    public IEnumerable<EnumPart> Parts => DicPartInfo.Keys.Cast<EnumPart>();

    public int EquipCount => Record.mEquipData.Count;

    public override void InitData()
    {
        On<NetArray<Piece>>(Command_EquipAdd, pushed => RecAddEquip(pushed.Items));
        On<NetArray<Piece>>(Command_EquipDel, pushed => RecDelEquip(pushed.Items));
        On<NetIntValue>(Command_Equip, worn => RecEquip(worn.Value));
        Events.Add(Constant.Notification.TempPropertyItemUpdate, TempPropertyItemUpdate);
        Events.On(Constant.Notification.TempPropertyUpdateCompleted, TempPropertyUpdateCompleted);
    }

    public override void InitData(GMEquipData? section)
    {
        base.InitData(section);
        Record.mEquipData ??= [];
        Record.mPosData ??= [];
        Record.mEquipData.ForEach(Complete);
        Record.mPosData.ForEach(part => part.mGems ??= new int[GMEquipData.PartData.GemSlots]);
        UpdatePro();
    }

    public override void RstData()
    {
        base.RstData();
        dicNewEquip.Clear();
        untoldSales.Clear();
        SelectData.Clear();
        currType = EnumEquipSortType.Level;
        IsSell = false;
    }

    /// <inheritdoc cref="GMEquipData.GetPart"/>
    public GMEquipData.PartData GetPart(int part) => Record.GetPart(part);

    /// <inheritdoc cref="GMEquipData.GetPart"/>
    public GMEquipData.PartData GetPart(EnumPart part) => GetPart((int)part);

    /// <inheritdoc cref="GMEquipData.GetEquip"/>
    public Piece? GetEquip(int sId) => Record.GetEquip(sId);

    /// <summary>The piece that is worn on a part, or null.</summary>
    public Piece? GetEquipByPart(EnumPart part) => GetPart(part).EquipData;

    /// <summary>The row of the gear that is worn on a part, or null.</summary>
    public GMEquipInfo? GetPartInfo(EnumPart part) => GetEquipByPart(part)?.EquipInfo;

    /// <summary>A row of the gear table, or null.</summary>
    public GMEquipInfo? GetEquipInfo(int configId) => HotfixGameEntry.DataTable.Find<GMEquipInfo>(configId);

    /// <summary>Whether any gear is worn.</summary>
    public bool HasEquipOfPart() => Record.mPosData.Exists(slot => slot is { mPos: >= 1, mSId: > 0 });

    /// <summary>The first part that wears gear; unknown when none does.</summary>
    public EnumPart GetHasEquipPart() => Record.mPosData.Find(slot => slot is { mPos: >= 1, mSId: > 0 })?.Part ?? EnumPart.Unknown;

    /// <summary>That part if it wears gear, else the first that does.</summary>
    public EnumPart WornOrFirst(EnumPart part) => part > 0 && GetEquipByPart(part) != null ? part : GetHasEquipPart();

    public bool EquipIsEquip(EnumPart part, int sId) => Record.mPosData.Exists(slot => slot.Part == part && slot.mSId == sId);

    /// <summary>Whether this very piece is worn; one that is only shown, and so has no id, never is.</summary>
    public bool IsWorn(Piece piece) => piece.mSId > 0 && EquipIsEquip(piece.Part, piece.mSId);

    public int GetSumStrengthenLevel() => Record.mPosData.Sum(slot => Math.Max(slot.mStrengthen, 0));

    /// <summary>The strengthening of the average part, rounded down.</summary>
    public int GetAverageStrengthenLevel() => DicPartInfo.Count == 0 ? 0 : GetSumStrengthenLevel() / DicPartInfo.Count;

    /// <summary>The plate and the word that say what kind of gear a row is; null for one without a tag.</summary>
    public (string Image, string Caption)? GetTag(int configId, int quality) => GetEquipInfo(configId) is { Tag: > 0 and var tag }
        ? (ParamDao.Instance.QualityTag(tag is LookTag or ExhibitTag ? quality : tag), ParamDao.Instance.TagName(tag))
        : null;

    /// <summary>Puts a piece on, in place of the one that its part wears.</summary>
    public void ReqEquip(int sId) => Send(Command_Equip, new NetIntValue(sId));

    /// <summary>Tells the server of a lock that the caller has set or lifted.</summary>
    public void ReqEquipLock(int sId, bool set) => Send(Command_EquipLock, new NetKeyValue<int, bool>(sId, set));

    /// <summary>Asks for five pieces of any kind, which the server grants to a GM only.</summary>
    public void ReqAddEquip()
    {
        var configs = HotfixGameEntry.DataTable.All<GMEquipInfo>();
        Send(Command_EquipGM, new NetArray<int>(Stage.Dice.GetItems([.. configs.Select(row => row.Id)], ConjuredPieces)));
    }

    /// <summary>The same for one piece of a row.</summary>
    public void ReqAddEquipById(int id)
    {
        if (GetEquipInfo(id) != null) Send(Command_EquipGM, new NetArray<int>([id]));
    }

    static void Complete(Piece piece)
    {
        piece.mQuality = Math.Max(piece.mQuality, 1);
        piece.mSkills ??= [];
    }

    void RecEquip(int sId)
    {
        if (GetEquip(sId) is not { } piece) return;

        GetPart(piece.Part).mSId = sId;
        UpdatePro();
        Push(EventId_RefreshEquipEditor);
    }
}
