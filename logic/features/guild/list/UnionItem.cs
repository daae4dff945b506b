/*
 * Fills a row of the guild list from its data and leaves the state of the join button to
 * JoinButton.
 */
namespace Tavoro.Hotfix;

/// <summary>A guild in the list; a tap beside its button asks for its details.</summary>
sealed class UnionItem(Node node) : ItemRender<AllUnionData>(node)
{
    readonly JoinButton join = new(node.Find("JoinUnion"), applyLabel: "加入");

    public override void Update()
    {
        Node.SetTotem("TotemBg/Icon", Data.mTotem);
        Node.SetText("UnionName/Text", Data.mUnionName);
        Node.SetText("UnionLevel/Level", $"{Data.mUnionAltarLevel}");
        // The limit depends on the altar's level; JoinButton hides its button at the same limit.
        Node.SetText("UnionMan/Text", $"{Data.mUnionManNum}/{HotfixGameEntry.DataTable.MostMembers(Data.mUnionAltarLevel)}");
        Node.SetText("StatusTxt", Data.mStatus == UnionData.Free ? "<color=#1A8807>自由</color>" : "<color=#D46141>限制</color>");
        join.Show(Data);
    }

    /// <summary>
    /// The details form opens later, when the reply reaches UnionForm.
    /// </summary>
    protected override void OnClickButton() => UnionListDao.Instance.SendOtherUnionListData(Data.mUnionId);
}
