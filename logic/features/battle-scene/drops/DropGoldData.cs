namespace Tavoro.Hotfix;

/// <summary>What a coin is shown with.</summary>
public sealed class DropGoldData : HotfixEntityData
{
    /// <summary>The entity type of a coin.</summary>
    public const int CoinType = 4001;

    /// <summary>The sorting order of the coins of the home screen's battle.</summary>
    public const int HomeLayId = 500;

    /// <summary>The map level at which it fell: it does not pay at a lower one, after a relive. 0 pays anywhere.</summary>
    public int Level { get; private set; }

    public BigNum GoldNum { get; private set; }

    /// <summary>Zero for a coin that springs from the enemy.</summary>
    public Vector2 StartPos { get; private set; }

    /// <summary>The height at which it lands; 0 for the home screen's ground.</summary>
    public float EndPosY { get; private set; }

    /// <summary>Its sorting order.</summary>
    public int LayId { get; private set; }

    /// <summary>The form that receives the gold.</summary>
    public int uiFormId { get; private set; }

    public EnumMoneySource Path { get; private set; }

    /// <summary>Describes the coin of a kill on the home screen.</summary>
    public DropGoldData Fill(int typeId, BigNum num, int level, EnumMoneySource path)
    {
        Level = level;
        return Fill(typeId, num, path, Vector2.Zero, endPos: 0, HomeLayId, (int)UIFormId.HomeForm);
    }

    /// <summary>Describes a coin with a place and a form of its own.</summary>
    public DropGoldData Fill(int typeId, BigNum num, EnumMoneySource path, Vector2 pos, float endPos, int layId, int uiFormId)
    {
        GoldNum = num;
        Path = path;
        StartPos = pos;
        EndPosY = endPos;
        LayId = layId;
        this.uiFormId = uiFormId;
        Fill(GameEntry.Entity.GenerateSerialId(), typeId);
        return this;
    }

    public override void Clear()
    {
        base.Clear();
        Level = 0;
    }
}
