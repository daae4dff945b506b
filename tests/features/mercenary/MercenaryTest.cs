namespace Tavoro.Tests;

using Tavoro.Hotfix;
using Tavoro.Server;

/// <summary>A player for whom all of the mercenaries' features are open, before an enemy that never falls.</summary>
public abstract class MercenaryTest : IDisposable
{
    /// <summary>Opens the relics; its enemies outlast all but a mercenary that has reincarnated.</summary>
    const int Stage = 700;

    private protected const int Top = 6000;

    private protected Game Game { get; } = Game.LoggedIn();

    private protected static MercenaryDao Store => MercenaryDao.Instance;

    private protected static UserDao User => UserDao.Instance;

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected static MercenaryItemData Mercenary(int id) => Store.GetMercenary(id)!;

    private protected static (int Tier, int Level) Standing(int id) => (Mercenary(id).mReincarnation, Mercenary(id).mLevel);

    /// <summary>Logs in anew with the first mercenaries at these tiers and levels, and with what else the server is made to give.</summary>
    private protected void Start((int Tier, int Level)[] party, BigNum gold = default, Action<Player>? prepare = null)
    {
        Game.Server.For(Game.Role, player =>
        {
            Battle.Record(player).mMapLevel = Battle.Record(player).mMaxMapLevel = Stage;
            foreach (var (place, (tier, level)) in party.Index()) Mercenaries.Place(player, place + 1, tier, level);
            prepare?.Invoke(player);
            Awakenings.StartDueWaits(player);
        });
        Relogin();
        User.SetMoney(gold);
    }

    private protected void Relogin()
    {
        Game.Relogin();
        Game.Wait(0.5);
        BattleDao.Instance.BattleEnemyHp = new(1, 9999);
    }

    /// <summary>The roster's row at a place from the top.</summary>
    private protected View Row(int place) => Roster[$"MercenaryList/Viewport/Content/{place}"];

    private protected View Roster =>
        (Game.IsOpen(UIFormId.MercenaryForm) ? Game.Form(UIFormId.MercenaryForm) : Open(UIFormId.MercenaryForm))["BottomNode/Mercenary"];

    private protected View Open(UIFormId form, EnumSystemId page = EnumSystemId.Unkown)
    {
        var view = Game.Open(form, new Link(form, page));
        Game.Wait(0.5);
        return view;
    }

    /// <summary>Hands the stores a message as if the server had sent it.</summary>
    private protected void Hear(string command, string json, int error = 0)
    {
        GMNotification.Push(this, ServerReply.EventId, command, new ServerReply(command, json, error));
        Game.Settle();
    }
}
