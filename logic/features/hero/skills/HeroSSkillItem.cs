/*
 * Runs one super skill's row from the record that Refresh hands it. Events of the user, articles
 * and game data lead to UpdateUI, which redraws the count and buttons from that same record, while
 * a one-second timer only renews the remaining time. A tap goes through OnUse, which picks between
 * buying, asking first and using; an advert takes its own path. Purchases and uses are passed to
 * BattleDao, and the row is redrawn when the events come back.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The row of a super skill: buy one for diamonds, use one, or earn a use with an advert.</summary>
public sealed class HeroSSkillItem : ItemRender
{
    const int AdPlace = 1003;

    readonly Node row;
    readonly Button mBtnUse, btnUpgradeButton, btnVideoGetButton;

    /// <summary>
    /// The events bring no new record, so a change shows only if it is made in this very object.
    /// The empty one keeps TimeCount from meeting null before the first Refresh.
    /// </summary>
    SSkillItemData data = new();

    public HeroSSkillItem(Node node) : base(node)
    {
        row = node.Find("SSkillNode3");
        (mBtnUse, btnUpgradeButton) = (row.OnClick("BtnUse", OnUse), row.OnClick("UpgradeButton", OnUse));
        btnVideoGetButton = row.OnClick("VideoGetButton", OnAdUse);
    }

    static BattleDao Battle => BattleDao.Instance;

    static int FreeUses => UserDao.Instance.GetGameData(EnumGameData.SSkill3AdCount);

    GMHeroSSkillInfo Info => Battle.GetSSkillInfo(data.mID);

    GMArticleInfo Article => Battle.GetSSkillArticleInfo(data.mID);

    bool IsRunning => data.mDuration > 0;

    /// <summary>Draws the row anew for a super skill.</summary>
    public void Refresh(SSkillItemData skill)
    {
        data = skill;
        row.SetImage("IconImage", Info.Icon);
        row.SetText("NameText", Article.Name);
        row.SetText("DescText", Info.Desc.Replace("{0}", Battle.CalSSkillGod().Show(isCurrency: true)));
        // Duration is in seconds: 7200 shows as 2 hours, and 0 hides the line.
        row.SetText("TimeText", $"持续{Info.Duration / TimeSpan.SecondsPerHour}小时");
        row.SetActive("TimeText", Info.Duration != 0);
        row.SetText("UpgradeButton/Num", $"{Article.DiamondCost}");
        UpdateUI();
    }

    protected override void OnEnable()
    {
        Timers.Every(Scope, 1, TimeCount);
        Events.On(EventId_User, HeroBuySSkill, UpdateUI);
        Events.On(EventId_User, HeroUseSSkill, UpdateUI);
        Events.On(EventId_User, RefreshSSkill, UpdateUI);
        Events.On(EventId_Article, ArticleEditor, UpdateUI);
        Events.On(EventId_GameData, GameDataUpdate, UpdateUI);
    }

    void UpdateUI()
    {
        row.SetText("NumText", $"剩余数量:{data.mNum}");
        btnUpgradeButton.Node.Active = !IsRunning && data.mNum < 1;
        mBtnUse.Node.Active = !btnUpgradeButton.Node.Active;
        // While the skill runs, another use needs both RepeatUse and a unit in stock. With none in
        // stock and nothing running, the purchase button has taken this one's place.
        mBtnUse.SetDisable(IsRunning && !(Info.RepeatUse && data.mNum > 0));
        row.SetActive("BtnUse/Text", !IsRunning);
        row.SetActive("BtnUse/Node", IsRunning);
        TimeCount();

        btnVideoGetButton.Node.Active = Info.VideoGet > 0;
        btnVideoGetButton.SetDisable(FreeUses < 1);
        row.SetText("VideoGetButton/TipText", $"今日免费次数：{FreeUses}");
    }

    void TimeCount()
    {
        if (IsRunning) row.SetText("BtnUse/Node/TimeText", StringUtils.GetHourAndMinAndSec((int)data.mDuration));
    }

    /// <summary>
    /// Both buttons lead here, so the stock decides what happens, not the button tapped.
    /// </summary>
    void OnUse()
    {
        if (data.mNum < 1) OfferPurchase();
        else if (IsRunning && data.mID == SSkillItemData.Spring) AskToUseAgain();
        else Use();
    }

    void Use()
    {
        // A skill that BattleDao reports as starting is not asked for again.
        if (!Battle.IsSSkillStarting(data.mID)) Battle.UseSSKill(data.mID, BattleDao.UseOwned);
    }

    void AskToUseAgain() =>
        UiManager.Instance.ShowTipsForm("", "是否继续使用回蓝药水？\n使用后立即回蓝至满值，回蓝速度加成状态将重置为2小时", Use);

    void OfferPurchase()
    {
        if (!ArticleDao.Instance.ItemIsEnough(ArticleType.Diamond, Article.DiamondCost)) return;

        UiManager.Instance.ShowTipsForm("", $"是否花费{Article.DiamondCost}钻石购买{Article.Name}", () => Battle.BuySSkill(data.mID));
    }

    void OnAdUse()
    {
        if (FreeUses > 0) AdDao.Instance.ShowAd(AdPlace, OnAdWatched);
    }

    // The answer brings the button back.
    void OnAdWatched()
    {
        Battle.AdRewardSSkill(data.mID);
        btnVideoGetButton.Node.Active = false;
    }
}
