namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>The battle's rules on the simulated clock, without scene or server. Kills pay at once, without coins.</summary>
sealed class BareBattle : IDisposable
{
    public const long RoleId = 7;

    readonly StagedLogic stage = new();
    readonly Subscriptions listening = new();
    readonly Dictionary<int, PropertyInfo> power = [];
    readonly List<HotfixNetData> sent = [];

    public BareBattle(int level = 1, int? record = null, int smallStage = 1)
    {
        HotfixCommandHandler.Instance.Added += sent.Add;
        SocialDao.Instance.SwitchValues[Constant.Setting.GoldValue] = true;
        UserDao.Instance.InitData(new GMUserData { mRoleId = RoleId, mRoleLevel = 1 });
        Start(new() { mMapLevel = level, mMaxMapLevel = record ?? level, mSmallStage = smallStage });
    }

    public BattleDao Dao => BattleDao.Instance;

    public BareLogic Logic => stage.Logic;

    public (int Level, int SmallStage) Position => (Dao.mBattleData.mMapLevel, Dao.mBattleData.mSmallStage);

    /// <summary>Demands that a number is right to four digits.</summary>
    public static void Near(double expected, BigNum actual) => Assert.Equal(expected, (double)actual, Math.Abs(expected) * 1e-4);

    /// <summary>Hands a record out as a login does, and lets the start complete.</summary>
    public void Start(BattleData record)
    {
        Dao.InitData(record);
        MapDao.Instance.Init();
        Logic.Update();
        Wait(0.2);
    }

    public void Wait(double seconds) => stage.Wait(seconds);

    /// <summary>Adds to the player's power in one batch; shares are in percent.</summary>
    public void Grant(params (EnumPropertyType Property, double Value)[] bonuses)
    {
        foreach (var (property, value) in bonuses) power[(int)property] = new((int)property, value);
        Dao.PushProperty(power, HaveTempPropertySystemType.Equip);
        Logic.Update();
    }

    public void Hit(BigNum damage, EnumAttackType type = EnumAttackType.Click)
    {
        Dao.AttackEnemy(new(type, damage));
        Logic.Update();
    }

    /// <summary>Draws until this small stage has an enemy of the type.</summary>
    public void Meet(EnemyType type)
    {
        do
        {
            Dao.RandomStageEnemy();
            Dao.UpdateEnemyInfo();
        }
        while (Dao.CurrentEnemyInfo.EnemyType != (int)type);
        Logic.Update();
    }

    /// <summary>Kills the enemy with one click, and waits until the next can react.</summary>
    public void Kill()
    {
        Hit(Dao.BattleEnemyHp * 2f);
        Wait(0.2);
    }

    /// <summary>What the events of an id and key carry from now on.</summary>
    public List<T> Hear<T>(int eventId, string key = "")
    {
        List<T> heard = [];
        listening.On<T>(eventId, key, heard.Add);
        return heard;
    }

    /// <summary>What the events of a channel's type carry from now on.</summary>
    public List<T> Hear<T>(Enum eventType)
    {
        List<T> heard = [];
        listening.On<T>(eventType, heard.Add);
        return heard;
    }

    /// <summary>The payloads of a command so far.</summary>
    public List<T> Sent<T>(string command) =>
        [.. sent.Where(request => request.Command == command).Select(request => (T)request.RequestData!)];

    public void Dispose()
    {
        HotfixCommandHandler.Instance.Added -= sent.Add;
        stage.Dispose();
    }
}
