/*
 * Checks which id an entity is loaded under and what happens when its type has no row in the data
 * table. Loading is only begun, never awaited: the tests look at the returned id, the loading
 * state and the log.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class EntityShowingTests : IDisposable
{
    const int Wolf = 3001, Unknown = -1;

    readonly Game game = Game.Started();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_kind_of_entity_is_loaded_under_the_id_of_its_data()
    {
        Assert.Equal(Constant.Player.EnemySerialId, GameEntry.Entity.ShowEnemy(Data(Constant.Player.EnemySerialId, Wolf)));
        Assert.True(GameEntry.Entity.IsLoadingEntity(Constant.Player.EnemySerialId));
    }

    [Fact]
    public void A_type_without_a_row_shows_nothing()
    {
        Assert.Equal(0, GameEntry.Entity.ShowHero(Data(5, Unknown)));
        // The wolf's type has no row among the pull sticks either. Both calls return 0 and leave
        // id 5 free for the last one.
        Assert.Equal(0, GameEntry.Entity.ShowPullStickEntity(Data(5, Wolf)));

        Assert.False(GameEntry.Entity.IsLoadingEntity(5));
        Assert.Contains("Can not load entity id '-1' from data table.", game.Log.Lines);
        Assert.Contains(game.Log.Lines, line => line.Contains($"PullStickScriptInfo 找到Id:{Wolf}"));
        // With the asset named by the caller the missing row no longer matters, and the entity
        // loads under its own id.
        Assert.Equal(5, GameEntry.Entity.ShowPullStickEntity(Data(5, Wolf), "PullStickWall"));
    }

    [Fact]
    public void Each_effect_gets_the_next_negative_id()
    {
        var first = new EffectData().Fill(Wolf, 1, 1, "", 1, 0);
        var second = new EffectData().Fill(Wolf, 1, 1, "", 1, 0);

        Assert.True(first.Id < 0);
        // Only the step of -1 is checked, not a fixed number, so the test does not depend on how
        // many effects were made before.
        Assert.Equal(first.Id - 1, second.Id);
    }

    static HotfixEntityData Data(int id, int typeId)
    {
        var data = new HotfixEntityData();
        data.Fill(id, typeId);
        return data;
    }
}
