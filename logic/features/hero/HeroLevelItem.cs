using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>
/// The row where gold buys hero levels: one, or after a purchase all that the rest of the gold pays for.
/// It only asks; level and gold change when the server has agreed.
/// </summary>
public sealed class HeroLevelItem : ItemRender
{
    /// <summary>The real seconds between two taps that count.</summary>
    const float ClickValidInterval = 0.5f;

    /// <summary>The real seconds after which a purchase without an answer no longer holds up the next.</summary>
    const float DelayResetInterval = 3;

    const int LevelsInBand = 20;
    const int NameSize = 38;
    const string NameColor = "#ffffff";
    const float PulseSeconds = 0.4f, SoftPulse = 0.12f, StrongPulse = 0.3f;

    readonly Node hero, icon;
    readonly HeadInfo head;
    readonly NameInfo name;
    readonly Text levelText, atkText;
    readonly Image levelBar;
    readonly BuyButton upgradeButton, upgradeAllButton;
    readonly Action<Node> mLvUpAction;
    readonly RequestGate LastClickTime = new(ClickValidInterval);

    /// <summary>The levels that the gold paid for when it was last counted.</summary>
    int CacheAddAllLevel;

    int shownLevel;

    Job? purchase;

    /// <param name="lvUpAction">Plays the effect of a purchase on a node.</param>
    public HeroLevelItem(Node node, Action<Node> lvUpAction) : base(node)
    {
        (hero, icon, mLvUpAction) = (node.Find("HeroNode"), node.Find("HeroNode/IconImage"), lvUpAction);
        (head, name) = (new(icon.Find("Head")), new(hero.Find("NameInfo")));
        (levelText, atkText) = (hero.Find<Text>("LevelText"), hero.Find<Text>("AtkText"));
        levelBar = icon.Find<Image>("LevelFillBg/LevelImage");
        upgradeButton = new(hero.Find("UpgradeButton"), OnUpgrade);
        upgradeAllButton = new(hero.Find("UpgradeAllButton"), OnUpgradeAll);
        icon.OnClick("IconBtn", ShowProfile);
    }

    /// <summary>A purchase has reached the next band of levels, where the attack leaps; it names the node to celebrate on.</summary>
    public event Action<Node>? BandReached;

    static UserDao User => UserDao.Instance;

    static int Level => User.UserData.mRoleLevel;

    static bool IsMaxLevel => Level >= ParamDao.Instance.HeroMaxLevel;

    /// <summary>The offers shown are void: a purchase is under way, or the row has yet to hear of its new level.</summary>
    bool IsLocked => purchase is { IsRunning: true } || shownLevel != Level;

    /// <summary>Draws the row anew, with the offer of one level alone.</summary>
    public void Refresh()
    {
        ChangeNameAndIcon();
        icon.SetActive("IconBtn", SystemDao.Instance.SystemIsShow(EnumSystemId.PlayerProfile));
        ShowLevel();

        hero.SetActive("Max", IsMaxLevel);
        upgradeButton.Node.Active = upgradeAllButton.Node.Active = false;
        if (!IsMaxLevel) upgradeButton.Offer(User.CanUpgradeLevel(isAll: false).Cost, GainOf(1));
        CheckMoney();
    }

    /// <summary>Brings the offers into line with the gold.</summary>
    public void CheckMoney()
    {
        if (upgradeAllButton.Node.Active && !IsLocked) RefreshUpgradeAll();
        upgradeButton.CheckMoney(IsLocked);
        upgradeAllButton.CheckMoney(IsLocked);
    }

    protected override void OnEnable()
    {
        Events.On<int>(EventId_User, HeroUpgrade, OnAnswer);
        Events.On(EventId_HeroRename, ChangeNameAndIcon);
        Events.On(UserData, ChangeNameAndIcon);
    }

    static void ShowProfile()
    {
        GMDebug.LogError("显示头像信息");
        UiManager.Instance.ShowPlayerInfoForm();
    }

    static string GainOf(int levels)
    {
        var gain = BattleDao.Instance.GetHeroDps(Level + levels) - BattleDao.Instance.GetHeroDps(Level);
        return $"+{gain.Show(isCurrency: true)}攻击力";
    }

    void ChangeNameAndIcon()
    {
        var player = User.UserData;
        head.SetData(new() { mIconID = player.mIconID, mFrame = player.mFrame, mMedal = player.mMedal });
        name.SetData(player.mRoleName, NameSize, NameColor, player.mMedal, NameInfo.Sided, isLeft: true);
    }

    void ShowLevel()
    {
        var battle = BattleDao.Instance;
        shownLevel = Level;
        levelText.Value = $"Lv:{Level}";
        var (color, attack) = (ParamDao.Instance.GetProColor(isUp: false), battle.GetHeroDps(Level).Show(isCurrency: true));
        atkText.Value = "攻击力:" + attack.WrapColor(color);
        levelBar.Fill = IsMaxLevel ? 1 : (float)(Level - battle.GetLevelMin(Level)) / LevelsInBand;
        icon.SetText("LevelFillBg/Text", IsMaxLevel ? "" : $"升到{battle.GetLevelMax(Level)}级，攻击力翻倍");
    }

    /// <summary>Offers all the levels that the gold pays for, when their number has changed and is more than one.</summary>
    void RefreshUpgradeAll()
    {
        if (IsMaxLevel) return;

        var (count, cost) = User.CanUpgradeLevel(isAll: true);
        if (count == CacheAddAllLevel) return;

        CacheAddAllLevel = count;
        upgradeAllButton.Node.Active = count > 1;
        if (count <= 1) return;

        upgradeAllButton.Offer(cost, GainOf(count));
        upgradeAllButton.Node.SetText("Text", $"等级x{count}");
    }

    void OnUpgrade() => Buy(1);

    void OnUpgradeAll() => Buy(CacheAddAllLevel);

    void Buy(int levels)
    {
        var isValid = IsClickValid();
        if (!isValid || IsLocked)
        {
            GMDebug.LogWarning($"HeroLevelItem IsClickValid:{isValid}");
            GMDebug.LogWarning($"HeroLevelItem mUpgrading:{IsLocked}");
            return;
        }

        SoundExtension.PlaySound(UiSound.Click);
        if (!User.UpgradeLevel(levels)) return;

        purchase = Timers.After(Scope, DelayResetInterval, Unlock, realTime: true);
        StayDown(DelayResetInterval);
        CheckMoney();
    }

    bool IsClickValid()
    {
        if (!LastClickTime.TryPass()) return false;

        StayDown(ClickValidInterval);
        return true;
    }

    void StayDown(float seconds)
    {
        upgradeButton.StayDown(seconds);
        upgradeAllButton.StayDown(seconds);
    }

    void Unlock()
    {
        purchase?.Cancel();
        StayDown(LastClickTime.SecondsLeft);
        CheckMoney();
    }

    void OnAnswer(int level)
    {
        Unlock();
        if (level == NetValue.Refused)
        {
            GMDebug.LogWarning("英雄升级失败");
            SoundExtension.PlaySound(UiSound.Failure);
            return;
        }

        GMDebug.LogWarning("英雄升级成功");
        var reachedBand = BattleDao.Instance.GetLevelMin(Level) > shownLevel;
        Refresh();
        RefreshUpgradeAll();
        CheckMoney();
        Celebrate(reachedBand);
    }

    void Celebrate(bool reachedBand)
    {
        mLvUpAction(icon);
        head.Node.Pulse(SoftPulse, PulseSeconds);
        levelText.Node.Pulse(StrongPulse, PulseSeconds);
        atkText.Node.Pulse(reachedBand ? StrongPulse : SoftPulse, PulseSeconds);
        Tween.Start(Scope, PulseSeconds, part => levelBar.Flash = 1 - part);
        if (reachedBand) BandReached?.Invoke(icon);
    }
}
