/*
 * Checks how stores built on BaseDao register handlers, receive replies and are reset. The first
 * use of Instance creates a store and runs its InitData, so the tests touch a store before they
 * send it a reply. ResetDataList.Reset then runs RstData on the stores while their handlers stay
 * registered.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class StoreTests : IDisposable
{
    const string Buy = "90001";

    readonly BareLogic logic = new();

    public void Dispose() => logic.Dispose();

    [Fact]
    public void A_store_hears_its_own_command_also_after_a_reset()
    {
        var purse = PurseDao.Instance;
        logic.Reply(Buy, """{"mValue":5}""");
        logic.Reply("90002", "[]");
        Assert.Equal(5, purse.Coins);

        ResetDataList.Reset();
        // Coins are added up, so 2 proves one handler on a cleared store: a doubled handler would
        // give 4, a lost one 0.
        logic.Reply(Buy, """{"mValue":2}""");

        Assert.Equal(2, purse.Coins);
    }

    [Fact]
    public void An_error_reply_is_never_applied_as_data()
    {
        var purse = PurseDao.Instance;

        // The payload holds a usable mValue on purpose; only the error code keeps it from being
        // applied.
        logic.Reply(Buy, """{"mError":12,"mValue":5}""", error: 12);

        Assert.Equal((0, 12), (purse.Coins, purse.Refusal));
    }

    [Fact]
    public void A_failing_store_keeps_neither_a_message_nor_the_reset_from_the_others()
    {
        // Created first, so that its failing handlers are registered ahead of those of the purse.
        _ = BrokenDao.Instance;
        var purse = PurseDao.Instance;

        logic.Reply(Buy, """{"mValue":5}""");
        Assert.Equal(5, purse.Coins);
        logic.Log.ExpectDefect("cannot read");

        ResetDataList.Reset();
        Assert.Equal(0, purse.Coins);
        logic.Log.ExpectDefect("cannot reset");
    }

    [Fact]
    public void A_store_is_set_up_once_and_one_that_it_first_uses_in_a_reset_is_reset_too()
    {
        // InitData asks for Instance while the store is still being set up; Single shows that this
        // starts no second setup.
        Assert.Same(NestingDao.Instance, NestingDao.Instance.SeenInInit.Single());

        ResetDataList.Reset();

        Assert.Equal(0, PurseDao.Instance.Coins);
    }

    sealed class PurseDao : BaseDao<PurseDao>
    {
        public int Coins { get; set; }

        public int Refusal { get; private set; }

        public override void InitData()
        {
            On<NetIntValue>(Buy, reply => Coins += reply.Value);
            OnError(Buy, reply => Refusal = reply.Error);
        }

        public override void RstData() => Coins = 0;
    }

    sealed class BrokenDao : BaseDao<BrokenDao>
    {
        public override void InitData() => On(Buy, () => throw new InvalidOperationException("cannot read"));

        public override void RstData() => throw new InvalidOperationException("cannot reset");
    }

    sealed class NestingDao : BaseDao<NestingDao>
    {
        public List<NestingDao> SeenInInit { get; } = [];

        public override void InitData() => SeenInInit.Add(Instance);

        /// <summary>
        /// First creates the purse in the middle of a reset and leaves 9 in it, so the 0 expected
        /// afterwards means the running reset also reached the newcomer.
        /// </summary>
        public override void RstData() => PurseDao.Instance.Coins = 9;
    }
}
