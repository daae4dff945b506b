/*
 * Fills one block of text nodes from a HeroReliveData, adding the stone factor and the record
 * level, which it reads from BattleDao at each Show.
 */
namespace Tavoro.Hotfix;

/// <summary>The four things that a relive brings, as both of its windows list them.</summary>
sealed class ReliveValues
{
    readonly Node root;

    public ReliveValues(Node node)
    {
        root = node;
        node.OnClick("Node1/Text1Node/Tip", () => UiManager.Instance.ShowTips("当前转生次数过多，圣物奖励获取将减少！"));
    }

    public void Show(HeroReliveData preview)
    {
        const int Gap = ReliveRules.LevelsPerTalentPoint;
        var (rules, record) = (BattleDao.Instance.ReliveRules, BattleDao.Instance.mBattleData.mMaxMapLevel);
        var bonus = rules.StoneFactor(isShop: false);

        root.SetText("Node1/Text1Node/Text1", preview.mBaseGodEquipStone.Show(isCurrency: true));
        root.SetActive("Node1/Text1Node/Tip", rules.AreStonesCut);
        root.SetText("Node1/AddText", $"x{bonus.Show(isCurrency: true)}");
        root.SetActive("Node1/AddText", bonus > BigNum.zero);
        root.SetText("Node2/Text1", new BigNum(preview.mNeedKey, preview.mNeedJingDu).Show(isCurrency: true));
        root.SetText("Node3/Text1", $"{preview.mMapLevel}");
        root.SetText("Node4/Text1", $"{preview.mTalent}");
        // Integer division rounds the record up to a multiple of Gap: if Gap were 10, a record of
        // 41 would show 50, and 50 would stay 50. It counts from mMaxMapLevel, not from the
        // preview's mMapLevel.
        root.SetText("Node4/Text2", $"下次获得天赋点{(record + Gap - 1) / Gap * Gap}层");
    }
}
