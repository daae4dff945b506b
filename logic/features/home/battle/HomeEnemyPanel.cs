using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The enemy's name and hit points, and its place among the small stages of the level.</summary>
sealed class HomeEnemyPanel(Node node) : HomeDisplay
{
    /// <summary>A new enemy waits unseen for so long while the one before it falls, and its name waits with it.</summary>
    const float EntranceSeconds = 0.15f;

    readonly TrailingBar HPBar = new(node.Find<Image>("Image/HPImage"), node.Find<Image>("Image/Trail"));
    readonly Text nameText = node.Find<Text>("Image/HPImage/NameText");
    readonly Text hpText = node.Find<Text>("Image/HPImage/HPText");
    readonly Text stageText = node.Find<Text>("StageNum");

    /// <summary>A boss that has won keeps the field for a moment, and his name and hit points stay with him.</summary>
    bool isWinnerSeen;

    static BattleDao Battle => BattleDao.Instance;

    public override void OnOpen(Subscriptions events)
    {
        isWinnerSeen = false;
        events.On<HomeBattleData>(EventId_Home, UpdateBattle, RefreshBattle);
        events.On<HomeBattleData>(EventId_Home, UpdateEnemy, ShowEnemy);
        events.On<EnemyHpData>(EventId_Home, UpdateHP, ShowHit);
        events.On(BattleEventType.FailStage, KeepWinner);
    }

    public override void OnUpdate(float elapseSeconds) => HPBar.Update(elapseSeconds);

    void RefreshBattle(HomeBattleData enemy)
    {
        ShowEnemy(enemy);
        HPBar.Show(1);
    }

    void KeepWinner()
    {
        isWinnerSeen = true;
        Timers.After(Scope.Battle, EnemyBaseEntiy.TriumphSeconds, () =>
        {
            isWinnerSeen = false;
            ShowEnemy(new(Battle.EnemyName, Battle.BattleEnemyHp, Battle.mBattleData.mSmallStage, Battle.BossStage));
            HPBar.Show(Battle.HPRatio);
        });
    }

    void ShowEnemy(HomeBattleData enemy)
    {
        if (isWinnerSeen) return;

        if (nameText.Value == "") nameText.Value = enemy.EnemyName;
        else Timers.After(Scope.Battle, EntranceSeconds, () => nameText.Value = enemy.EnemyName);
        UpdateHp(enemy.EnemyHP);
        UpdateSmallStage();
        if (enemy.Boss) HPBar.Show(1);
    }

    // A full bar belongs to a new enemy, whose arrival writes the text.
    void ShowHit(EnemyHpData left)
    {
        if (isWinnerSeen) return;

        HPBar.Show(left.Roi);
        if (left.Roi != 1) UpdateHp(left.Hp);
    }

    // Only a living enemy is shown, and its last fraction of a point must not round to none.
    void UpdateHp(BigNum hp) => hpText.Value = BigNum.Max(hp, BigNum.one).Show(isCurrency: true) + "HP";

    void UpdateSmallStage()
    {
        stageText.Value = $"{Battle.mBattleData.mSmallStage}/{Battle.MaxSmallStage}";
        stageText.Node.Pulse(0.25f, 0.3f);
    }
}
