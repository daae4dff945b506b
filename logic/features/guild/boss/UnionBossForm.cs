/*
 * Runs one timed fight against the guild's boss. Enter opens the form on the server's answer;
 * OnOpen fixes the damage of a tap, builds the bar and starts the timer. Each tap goes through
 * FightingClick, which raises the store's FightDamage and the bar by the same amount. The close
 * button and the timer both lead to ReceiveBtn, which calls for the reward and returns to the
 * guild's page, and OnClose reports the damage.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Half a minute of taps on the boss whose id it is told. The damage is reported whatever closes it.</summary>
public sealed class UnionBossForm(Node root) : UIBaseForm
{
    const int BaseSeconds = 30, BossModels = 50000, TapEffect = 302;
    const float BarPulse = 0.08f, PulseSeconds = 0.3f;

    readonly BossArena arena = new(root, root.Find("BossShow"), root.Find("Attack"), heroPath: "RoleShow", tapPath: "Bg");
    readonly Node barNode = root.Find("AttackFillBg");
    readonly Text timeLeft = root.Find<Text>("Attack/AttackTimer");
    /// <summary>
    /// Empty, with a top of 0; OnOpen puts the real bar in place before SetBossData divides by that
    /// top.
    /// </summary>
    UnionBossBar bar = new([], 0);
    int BossId;
    long HurtNum;

    static UnionDao Store => UnionDao.Instance;

    /// <summary>The row of ModelInfo that shows a boss.</summary>
    public static int ModelOf(int bossId) => BossModels + bossId;

    /// <summary>Begins the fight that a challenge has been answered with, once for all who hear of it.</summary>
    public static void Enter(BackIntValue reply)
    {
        if (reply.mValue != BackIntValue.FightBegins || UiManager.Instance.IsOpenOrLoading(UIFormId.UnionBossForm)) return;

        UiManager.Instance.ShowForm(UIFormId.UnionBossForm, Store.ChallengedBoss);
        UiManager.Instance.CloseBehind(UIFormId.UnionBossShowForm, UIFormId.UnionBossForm);
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Store.AddActivity();
        Node.Find<Button>("CloseBtn").Clicked += ReceiveBtn;
        arena.Tapped += FightingClick;
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        BossId = Link.DataOf<int>(userData);
        HurtNum = UnionBossBlow.HurtNum;
        // Cleared before the guild's total is read for the bar, so that the fight counts from 0.
        Store.FightDamage = 0;
        // With bars of 100 and 200 and a total of 120, the top is 300 and the filling starts at 0.
        bar = new(HotfixGameEntry.DataTable.All<GMUnionBossHpInfo>().Select(row => row.BossHp), Store.UnionBossMainHurt);
        arena.Enter(ModelOf(BossId));
        SetBossData();
        StartTimer();

        Events.On(EventId_UnionData, SetBossData);
        Store.UnionAllData();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        SceneMusic.Resume(isShutdown);
        // The total is read before FightDamage is cleared below; on shutdown nothing is sent.
        if (!isShutdown) Store.UnionGetHurt(Store.UnionBossMainHurt);
        Store.FightDamage = 0;
    }

    static string Short(double amount) => BigNum.ConvertNumToBigNum(amount).Show(isCurrency: true);

    void StartTimer()
    {
        var seconds = BaseSeconds + (float)TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.UnionBossTime);
        ShowTime(0);
        Timers.After(Scope, seconds, () => UiManager.Instance.ShowUnasked(ReceiveBtn), onStep: ShowTime);

        void ShowTime(float elapsed)
        {
            // Both parts are cut to whole seconds: of 30 seconds, 12.7 elapsed leave 30 - 12 = 18
            // on the label, while the clock gets 17.3.
            timeLeft.Value = $"{(int)seconds - (int)elapsed}";
            arena.Clock.Show(seconds - elapsed);
        }
    }

    void FightingClick()
    {
        Store.FightDamage += HurtNum;
        // True when the blow has passed the top and Add has moved on to the next bar; this makes
        // the bar pulse and the strike a heavy one.
        var fillsBar = bar.Add(HurtNum);
        if (fillsBar) barNode.Pulse(BarPulse, PulseSeconds);
        SetBossData();

        arena.MarkTap(TapEffect);
        arena.Strike(isHeavy: fillsBar, Short(HurtNum), Layers.BossNumbers);
    }

    void SetBossData()
    {
        barNode.Find<Image>("AttackFill").Fill = (float)(bar.CurHpShow / bar.BossMaxHp);
        barNode.SetText("Proportion", $"{Short(bar.CurHpShow)}/{Short(bar.BossMaxHp)}");
        barNode.SetText("AttackNum", BigNum.ConvertNumToBigNum(Store.UnionBossMainHurt).Show());
    }

    void ReceiveBtn()
    {
        Store.UnionBossReward(isAd: false, BossId);
        ReturnTo(new(UIFormId.UnionInfoForm));
    }
}
