namespace Tavoro.Hotfix;

/// <summary>A scripted command, and the pieces that it concerns.</summary>
public abstract class PullStickOrder
{
    /// <summary>The filters that are no object's id.</summary>
    public const int EveryPiece = -1, EveryCharacter = -2;

    public PullStickCommond CommandId;
    public int Parameter;
    public int TargetFilter;

    /// <summary>Whether the filter lets a piece through.</summary>
    public bool Selects(PullStickEntity piece) => TargetFilter switch
    {
        EveryPiece => true,
        EveryCharacter => piece is PullStickCharacter,
        _ => TargetFilter >= 0 && TargetFilter == piece.ObjectId,
    };
}
