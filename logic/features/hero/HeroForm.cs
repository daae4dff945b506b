using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The hero's panel under the battle: gold, diamonds and attack, above the rows where they are spent and raised.</summary>
public sealed class HeroForm : UIBaseForm
{
    const int FirstSkillId = (int)HeroSkillType.HeroSkill1, Skills = 6, FirstSuperSkillId = (int)ArticleType.SkillGoods1, SuperSkills = 4;

    /// <summary>How far the tutorial scrolls the rows to bring what it points at into view.</summary>
    static readonly Dictionary<GuideEventType, float> GuideOffsets = new()
    {
        [GuideEventType.GuideHeroLevel] = 0,
        [GuideEventType.GuideSkill] = 410,
        [GuideEventType.GuideHeroShadowSkill] = 1180,
        [GuideEventType.GuideSSkill] = 1670,
    };

    readonly Node ContentNode;
    readonly HomePanel panel;
    readonly Text damage;
    readonly ScrollView HeroScrollRect;
    readonly CurrencyCommon money, diamond;
    readonly HeroLevelItem heroLevelItem;
    readonly HeroSkillItem[] heroSkillItems;
    readonly HeroSSkillItem[] heroSSkillItems;
    readonly Effect levelBurst, bandBurst;

    BigNum shownMoney;

    /// <summary>A beginner must find the hero's own row again at the next opening.</summary>
    bool wasScrolledByGuide;

    public HeroForm(Node node)
    {
        ContentNode = node.Find("BottomNode");
        panel = new(ContentNode, this);
        damage = ContentNode.Find<Text>("Node1/Text/Damage");
        HeroScrollRect = ContentNode.Find<ScrollView>("Scroll View");
        money = new(ContentNode.Find("Node1/Money"), ArticleType.Money);
        diamond = new(ContentNode.Find("Node1/Diamond"), ArticleType.Diamond);
        heroLevelItem = new(HeroScrollRect.Content.Find("HeroLevelItem"), OnLvUpAction);
        heroSkillItems = [.. Enumerable.Range(FirstSkillId, Skills).Select(id => new HeroSkillItem(RowOf(id)!, OnLvUpAction))];
        heroSSkillItems = [.. Enumerable.Range(FirstSuperSkillId, SuperSkills).Select(id => new HeroSSkillItem(RowOf(id)!))];
        _ = new HeroReliveItem(HeroScrollRect.Content.Find("HeroReliveItem"));
        _ = new HeroShortcuts(ContentNode.Find("Node2"));
        (levelBurst, bandBurst) = (ContentNode.Find<Effect>("LevelBurst"), ContentNode.Find<Effect>("BandBurst"));
        heroLevelItem.BandReached += place => Burst(bandBurst, place);
    }

    public override float PanelHeight => panel.Height;

    protected override FormEntrance Entrance => FormEntrance.Rise;

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On<BigNum>(EventId_User, RefreshHeroAtk, ShowDamage);
        foreach (var (step, offset) in GuideOffsets) Events.On(step, () => ScrollForGuide(offset));
        if (wasScrolledByGuide) ScrollForGuide(0);

        levelBurst.Node.Active = bandBurst.Node.Active = false;
        heroLevelItem.Refresh();
        foreach (var (row, skill) in heroSkillItems.Zip(BattleDao.Instance.SkillItemDatas)) row.Refresh(skill);
        foreach (var (row, skill) in heroSSkillItems.Zip(BattleDao.Instance.SSkillItemDatas)) row.Refresh(skill);
        ShowDamage(BattleDao.Instance.CalHeroDps(UserDao.Instance.UserData.mRoleLevel, tryCal: true));
        diamond.SetAddByMall();
        panel.UpdateSize();
        if (Link.DataOf<int?>(userData) is { } skillId) SetPos(skillId);
    }

    // Of a burst of coins only the first is announced, and a price must turn payable with the very coin that pays it.
    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (shownMoney == UserDao.Instance.Money) return;

        shownMoney = UserDao.Instance.Money;
        money.UpdateCount();
        heroLevelItem.CheckMoney();
        foreach (var row in heroSkillItems) row.CheckMoney();
    }

    Node? RowOf(int skillId) => skillId switch
    {
        >= FirstSkillId and < FirstSkillId + Skills => HeroScrollRect.Content.Find($"HeroSkillItem{skillId - FirstSkillId + 1}"),
        >= FirstSuperSkillId and < FirstSuperSkillId + SuperSkills =>
            HeroScrollRect.Content.Find($"HeroSSkillItem{skillId - FirstSuperSkillId + 1}"),
        _ => null,
    };

    // The bursts lie outside the list, whose edges would cut them.
    static void Burst(Effect burst, Node place)
    {
        burst.Node.Active = true;
        burst.Node.Position = place.Position;
        burst.Play();
    }

    void OnLvUpAction(Node place)
    {
        FxDao.Instance.PlayUpgrade(place, swelling: damage.Node);
        Burst(levelBurst, place);
    }

    void ScrollForGuide(float offset)
    {
        HeroScrollRect.JumpTo(new(0, offset));
        wasScrolledByGuide = offset > 0;
    }

    void ShowDamage(BigNum dps) => damage.Value = dps.Show(isCurrency: true);

    /// <summary>Scrolls the row of a skill or super skill to the middle, as far as the list's ends allow.</summary>
    void SetPos(int skillId)
    {
        if (RowOf(skillId) is not { } row) return;

        Node.LayoutNow();
        var way = row.ScreenRect.Center - HeroScrollRect.Viewport.ScreenRect.Center;
        HeroScrollRect.JumpTo(HeroScrollRect.Offset + way);
    }
}
