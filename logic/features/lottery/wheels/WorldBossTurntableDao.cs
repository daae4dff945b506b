namespace Tavoro.Hotfix;

/// <summary>The wheel of the world boss. Its form asks for all that it holds.</summary>
public sealed class WorldBossTurntableDao() : TurntableStore<WorldBossTurntableDao>(WheelKind.WorldBoss)
{
    const int TenDraws = 10;

    /// <summary>Where the precious prizes lie.</summary>
    public static int[] PreciousCells => [0, 5];

    /// <summary>Shows one draw or ten at random cells, to try the picture out. The server is not asked, and nothing is won.</summary>
    public void StartLottery(int time)
    {
        if (TurntableData?.mTurntableRewardList is not [_, ..] ring) return;

        var cells = Stage.Dice.GetItems([.. ring], time == 1 ? 1 : TenDraws);
        RecLottery(new() { mValue = TurntableLottery.Drawn, mLotteryTime = cells.Length, mRewardList = [.. cells] });
    }
}
