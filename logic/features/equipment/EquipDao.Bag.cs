using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;
using Piece = Tavoro.Hotfix.GMEquipData.EquipData;

namespace Tavoro.Hotfix;

// Gear that comes and goes, and the limit of the bag.
public sealed partial class EquipDao
{
    /// <summary>The red dot that counts new gear.</summary>
    public const int NewGearDot = (int)EnumSystemId.Equip;

    readonly Dictionary<EnumPart, List<int>> dicNewEquip = [];

    /// <summary>What the limit has cost since the player was last told.</summary>
    readonly List<Piece> untoldSales = [];

    /// <summary>The server ids that are ticked for sale.</summary>
    public List<int> SelectData { get; } = [];

    /// <summary>Whether the gear panel is to open for selling the next time.</summary>
    public bool IsSell { get; set; }

    /// <summary>How many pieces a part has gained since the player last looked at it.</summary>
    public int GetNewEquipCount(EnumPart part) => dicNewEquip.GetValueOrDefault(part)?.Count ?? 0;

    /// <summary>The player has seen the new pieces of a part.</summary>
    public void ClearNewEquip(EnumPart part)
    {
        if (dicNewEquip.Remove(part, out var marks) && marks.Count > 0) RedDotDao.Instance.ClearRedDot(NewGearDot, marks.Count);
    }

    /// <summary>Of these pieces, ticks those that have one of the qualities and may be sold, and unticks the others.</summary>
    public void SetEquipSelect(ICollection<int> qualitys, IEnumerable<Piece> equips)
    {
        foreach (var piece in equips)
        {
            SelectData.Remove(piece.mSId);
            if (Record.IsSpare(piece) && qualitys.Contains(piece.mQuality)) SelectData.Add(piece.mSId);
        }
    }

    /// <summary>Sells one piece. It leaves the bag when the server says so.</summary>
    public void ReqSellEquip(int sId)
    {
        if (sId <= 0) return;

        SelectData.Remove(sId);
        ReqSellEquip([sId]);
    }

    /// <summary>Sells some pieces, if there are any.</summary>
    public void ReqSellEquip(IReadOnlyList<int> sIds)
    {
        if (sIds.Count > 0) Send(Command_EquipSell, new NetArray<int>(sIds));
    }

    void RecAddEquip(IEnumerable<Piece> equips)
    {
        var before = EquipCount;
        foreach (var piece in equips)
        {
            Complete(piece);
            if (GetEquip(piece.mSId) is { } owned) SetData(owned, piece);
            else Add(piece);
        }
        if (EquipCount == before) return;

        WatchLimit();
        Push(EventId_RefreshEquipEditor);

        // At once: the level that is saved ahead of a request for task lists may drop gear, which those lists count already.
        PushNow(EventId_TaskEvent, $"{TaskEvent.GearGained}", new EventPushData(EquipCount - before));
    }

    void SetData(Piece oldData, Piece newData)
    {
        oldData.mQuality = newData.mQuality;
        oldData.mLevel = newData.mLevel;
        oldData.mIsLock = newData.mIsLock;
        oldData.mSkills = newData.mSkills;
        oldData.BasicsProValueIsNew = false;
        if (!IsWorn(oldData)) return;

        UpdatePro();
        Push(EventId_RefreshEquipEditor);
    }

    void Add(Piece piece)
    {
        piece.IsNew = true;
        dicNewEquip.TryAdd(piece.Part, []);
        dicNewEquip[piece.Part].Add(piece.mSId);
        Record.mEquipData.Add(piece);
        Push(EventId_Equip, EquipGained, piece);
    }

    void RecDelEquip(IEnumerable<Piece> equips)
    {
        var gone = equips.Select(piece => piece.mSId).ToHashSet();
        var removed = Record.mEquipData.RemoveAll(piece => gone.Contains(piece.mSId));
        var cleared = dicNewEquip.Values.Sum(marks => marks.RemoveAll(gone.Contains));

        Push(EventId_RefreshEquipEditor);
        PushTaskEvent(TaskEvent.GearSold, removed);
        if (cleared > 0) RedDotDao.Instance.ClearRedDot(NewGearDot, cleared);
    }

    // What is being sold already takes no room any more, and must not be sold and counted a second time.
    void WatchLimit()
    {
        var leaving = Unanswered<NetArray<int>>(Command_EquipSell).SelectMany(sale => sale.Items).ToHashSet();
        var staying = Record.mEquipData.FindAll(piece => !leaving.Contains(piece.mSId));
        if (staying.Count > ParamDao.Instance.EquipMaxCount) SellExcess(staying);
        else if (staying.Count >= ParamDao.Instance.EquipShowTipsCount) WarnOfLimit();
    }

    void SellExcess(List<Piece> bag)
    {
        var limit = ParamDao.Instance.EquipMaxCount;
        var weakest = bag.Where(Record.IsSpare).OrderBy(piece => (piece.mQuality, piece.mLevel)).Take(bag.Count - limit).ToList();
        if (weakest.Count == 0)
        {
            GMDebug.LogError("EquipDao.RecAddEquip auto sell equip ids is zero");
            return;
        }

        ReqSellEquip(weakest.ConvertAll(piece => piece.mSId));
        untoldSales.AddRange(weakest);
        Foreground.AfterDialog(TellOfSales);
    }

    void TellOfSales()
    {
        if (untoldSales.Count == 0) return;

        var (limit, diamonds) = (ParamDao.Instance.EquipMaxCount, untoldSales.Sum(piece => piece.SellPrice.nums));
        var report = $"装备超出{limit}件\n已自动出售掉{untoldSales.Count}件低级装备\n获得了{diamonds}个钻石";
        untoldSales.Clear();
        UiManager.Instance.ShowTipsForm("", report, isShowCancel: false);
    }

    void WarnOfLimit() => Foreground.AfterRound(() => UiManager.Instance.ShowCustomTipsForm(
        "", "您的装备已经快装不下了\n点击出售掉不需要的装备", new("确定"), new("批量出售", GoSelling)));

    void GoSelling()
    {
        if (UiManager.Instance.HasForm(UIFormId.EquipForm))
        {
            UiManager.Instance.Uncover(UIFormId.EquipForm);
            Push(EventId_Equip, EquipSell);
            return;
        }

        IsSell = true;
        UiManager.Instance.OnGotoForm(UIFormId.EquipForm);
    }
}
