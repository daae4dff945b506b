/*
 * Adds rank and number to what the base row draws, and shows a note when the place brings nothing.
 */
namespace Tavoro.Hotfix;

/// <summary>A place below the podium.</summary>
sealed class RankFormItem(Node node) : RankEntryItem(node, NameInfo.Sided)
{
    public override void Update()
    {
        base.Update();
        Node.SetText("TextRank", $"{Data.mRank}");
        Node.SetText("TextNum", $"{Data.mNum}");
        Node.SetActive("TextNoneReward", Data.mRewardList.Count == 0);
    }
}
