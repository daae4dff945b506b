namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>A new player's running game, seen as the battle field: its units, its numbers, and a finger to tap it with.</summary>
sealed class Battlefield : IDisposable
{
    /// <summary>A screen point of the field that no coin comes near.</summary>
    public static readonly Vector2 BareGround = new(850, 1200);

    readonly Subscriptions listening = new();

    public Battlefield(GameOptions? options = null)
    {
        Game = Game.LoggedIn(options);
        Game.Wait(0.5);
    }

    public Game Game { get; }

    public BattleDao Dao => BattleDao.Instance;

    public EnemyBaseEntiy Enemy => Assert.Single(All<EnemyBaseEntiy>());

    public List<T> All<T>() => Loaded<T>();

    /// <summary>The entities of a class that any running game shows.</summary>
    public static List<T> Loaded<T>() =>
        [.. GameEntry.Entity.GetAllLoadedEntities().Cast<Tavoro.HotfixEntityLogic>().Select(entity => entity.HotfixEntity).OfType<T>()];

    /// <summary>The texts that float below a node, oldest first.</summary>
    public List<Text> Floating(string root) =>
    [
        .. Stage.Root.SelfAndDescendants().Single(node => node.Name == root).GetAllInChildren<Text>()
            .Where(text => text.Node is { ActiveInTree: true, Name: not "" }),
    ];

    /// <summary>Taps the field, and waits until the enemy can react again.</summary>
    public void Tap()
    {
        Game.Device.Tap(BareGround);
        Game.Wait(0.2);
    }

    /// <summary>Kills the enemy with one tap.</summary>
    public void Kill()
    {
        Dao.BattleEnemyHp = BigNum.one;
        Tap();
    }

    /// <summary>Gives the enemy hit points that outlast any test.</summary>
    public BigNum Toughen() => Dao.BattleEnemyHp = 20_000;

    /// <summary>Replaces the power that the player has from gear; shares are in percent.</summary>
    public void Grant(params (EnumPropertyType Property, double Value)[] bonuses)
    {
        var power = bonuses.ToDictionary(bonus => (int)bonus.Property, bonus => new PropertyInfo((int)bonus.Property, bonus.Value));
        Dao.PushProperty(power, HaveTempPropertySystemType.Equip);
        Game.Settle();
    }

    public void Fire(BattleEventType type, object? userData = null) => Fire(BattleEventArgs.Create(type, userData));

    public void Fire(HeroEventType type, object? userData = null) => Fire(HeroEventArgs.Create(type, userData));

    /// <summary>What the home screen is told under a key from now on.</summary>
    public List<T> Hear<T>(string key)
    {
        List<T> heard = [];
        listening.On<T>(Constant.Notification.EventId_Home, key, heard.Add);
        return heard;
    }

    public void Dispose() => Game.Dispose();

    void Fire(HotfixGameEventArgs message)
    {
        GMNotification.Fire(this, message);
        Game.Settle();
    }
}
