namespace Tavoro.Hotfix;

/// <summary>One treasure.</summary>
public sealed class ArtifactData
{
    /// <summary>Its article.</summary>
    public int mId;

    /// <summary>The level that is bought; 0 until the treasure is activated.</summary>
    public int mLevel;

    public int mQuality;

    /// <summary>Takes id and level from another record; the quality stays.</summary>
    public void Clone(ArtifactData data)
    {
        mId = data.mId;
        mLevel = data.mLevel;
    }

    /// <summary>The key of the row that is in effect, extra levels included.</summary>
    public int ToLevelInfoId() => ArtifactDao.Instance.ToLevelInfoId(mId, mLevel, mQuality);
}

/// <summary>The wish to turn so many pieces of one treasure into those of another.</summary>
public sealed class MultiExchange : NetValue
{
    public int mFrom;
    public int mTo;
    public int mNum;
}
