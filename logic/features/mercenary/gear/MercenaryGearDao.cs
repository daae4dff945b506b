namespace Tavoro.Hotfix;

/// <summary>
/// One kind of mercenary equipment. Each piece multiplies the damage of its own mercenary, and all together that of the party.
/// A relive leaves it alone.
/// </summary>
/// <param name="source">The power source of the set's factor.</param>
/// <param name="command">See <see cref="IMercenaryGearDao.Command"/>.</param>
/// <param name="upgradeKey">See <see cref="IMercenaryGearDao.UpgradeKey"/>.</param>
public abstract class MercenaryGearDao<T, TPiece>(HaveTempPropertySystemType source, string command, string upgradeKey)
    : BaseDao<T>, IMercenaryGearDao where T : MercenaryGearDao<T, TPiece>, new() where TPiece : MercenaryGearData
{
    readonly OrderedDictionary<int, TPiece> dicEquip = [];

    /// <inheritdoc cref="IMercenaryGearDao.Pieces"/>
    public IReadOnlyList<TPiece> Pieces => dicEquip.Values;

    public string Command => command;

    public string UpgradeKey => upgradeKey;

    public MercenaryGearData? NextToUnlock => Pieces.FirstOrDefault(piece => piece.Level == 0);

    /// <summary>The factor of the whole set.</summary>
    public abstract BigNum AllMultiple { get; }

    IReadOnlyList<MercenaryGearData> IMercenaryGearDao.Pieces => Pieces;

    public override void InitData()
    {
        index = source;
        On<NetKeyValue<int, int>>(command, RecUpgrade);
    }

    /// <summary>Makes the pieces anew, at the levels of a snapshot.</summary>
    public void InitData(List<TPiece> data)
    {
        dicEquip.Clear();
        foreach (var piece in LockedPieces().Where(piece => MercenaryDao.IsOffered(piece.mConfigId)))
        {
            piece.Level = data.Find(sent => sent.mConfigId == piece.mConfigId)?.mLevel ?? 0;
            dicEquip.Add(piece.mConfigId, piece);
        }
        UpdatePro();
    }

    public override void RstData() => dicEquip.Clear();

    /// <summary>A mercenary's piece, or null.</summary>
    public TPiece? GetEquip(int configId) => dicEquip.GetValueOrDefault(configId);

    /// <summary>The factor of a mercenary's piece; 1 for one who has none.</summary>
    public BigNum GetEquipMultipleByConfigId(int configId) => GetEquip(configId)?.mMultiple ?? BigNum.one;

    public void ReqUpgrade(int configId)
    {
        if (GetEquip(configId) != null && !IsUnanswered(command)) Send(command, new NetIntValue(configId));
    }

    /// <summary>A new record for each row of the kind's table.</summary>
    protected abstract IEnumerable<TPiece> LockedPieces();

    /// <summary>Called after a piece's new level has been announced.</summary>
    protected virtual void OnUpgraded(TPiece piece) { }

    void RecUpgrade(NetKeyValue<int, int> value)
    {
        if (GetEquip(value.mKey) is not { } piece) return;

        piece.Level = value.mValue;
        UpdatePro();
        Push(Constant.Notification.EventId_MercenaryEquip, upgradeKey, piece.mConfigId);
        OnUpgraded(piece);
    }

    void UpdatePro()
    {
        var set = new PropertyInfo((int)EnumPropertyType.MercenaryEquipMultiple, AllMultiple);
        PushProperty(new() { [set.Id] = set });
    }
}
