/*
 * Runs a started game on two small tables made in memory and checks what the host does with them:
 * queued forms, awaited scenes, handed-over texts and property sums. Open serves the two tables
 * and leaves other paths to the packaged assets. The constructor loads the tables and steps once,
 * so the tests find them ready; after that, Settle or Until lets the game run on.
 */
using System.Text;

namespace Tavoro.Tests;

/// <summary>What the host does with tables of its own.</summary>
public sealed class HostTableTests : IDisposable
{
    const string Forms = "Forms.txt", Properties = "Properties.txt";

    readonly Game game = Game.Started(new() { OpenAsset = Open });

    public HostTableTests()
    {
        GameEntry.DataTable.LoadDataTable("UIFormInfo", Forms);
        GameEntry.DataTable.LoadDataTable("PropertyInfo", Properties);
        game.Step();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Forms_of_the_third_group_show_in_turn_however_the_one_before_has_ended()
    {
        var forms = UIExtension.Instance;
        var first = forms.AwaitOpenUIForm(1);
        // The ?? moves on only when a call returned null, so this shows that none of the three
        // requests gave a form at once.
        Assert.Null(forms.OpenUIForm(2) ?? forms.OpenUIForm(3) ?? forms.OpenUIForm(1));
        game.Settle();
        Assert.Equal((true, 1), (first.IsCompletedSuccessfully, forms.GetIUIGroup()));

        GameEntry.UI.CloseUIForm(GameEntry.UI.GetUIGroup("Third")!.CurrentUIForm!);
        game.Settle();

        // With form 1 closed it is the turn of form 2, whose layout does not exist. Its failure
        // must not block the queue, so form 3, AreaForm, is showing.
        Assert.Contains("AreaForm", GameEntry.UI.GetUIGroup("Third")!.CurrentUIForm!.UIFormAssetName);
        game.Log.ExpectDefect("Nowhere");
    }

    [Fact]
    public void An_awaited_scene_stands_on_the_stage_and_a_missing_one_fails()
    {
        // Begun in a step, so that the awaits resume on the stage's thread.
        Task[] loads = [];
        Stage.Post(() => loads = [Load("Common/Gallery"), Load("Nowhere")]);
        // The pattern needs two completed tasks, so the empty array from before the posted step
        // does not end the wait.
        game.Until(() => loads is [{ IsCompleted: true }, { IsCompleted: true }]);

        Assert.Contains(Stage.Root.Children, node => node.Layout == "Common/Gallery");
        Assert.IsType<FrameworkException>(loads[1].Exception?.InnerException);

        static Task Load(string name) => GameEntry.Resource.AwaitLoadScene(AssetUtility.GetSceneAsset(name));
    }

    [Fact]
    public void Texts_are_handed_over_once_all_have_come_and_never_after_a_failure()
    {
        List<string> handed = [];
        DataTableManager.Instance.HandOver = tables => handed.Add(string.Join('|', tables.Keys));

        DataTableManager.Instance.InitDataTable("AdInfo|HelpInfo");
        game.Settle();
        // PetInfo comes in the same batch as a missing text, so it is not handed over either.
        DataTableManager.Instance.InitDataTable("PetInfo|Nowhere");
        game.Settle();

        Assert.Equal(["AdInfo|HelpInfo"], handed);
        game.Log.ExpectDefect("Nowhere");
    }

    [Fact]
    public void The_host_multiplies_percentages_as_they_are_and_replaces_a_source()
    {
        var store = TempPropertyDao.Instance;

        foreach (var percent in (int[])[300, 150]) store.LoadTempData(new(HaveTempPropertySystemType.Pet, new() { [1] = new(1, percent) }));

        // 15000 is a hundred times 150, with no division by 100, and 300 has left no trace: a
        // second load from the same source replaces the first.
        Assert.Equal(15000, (int)store.PropertyInfos[0].Value);
        Assert.Equal("伤害x150%", store.GetProTips(1, "150"));
    }

    static object? Open(string path) => path switch
    {
        Forms => Rows(Third(1, "Login/CreditsForm"), Third(2, "Nowhere"), Third(3, "Login/AreaForm")),
        Properties => Rows("1\t\t1\t2\t伤害\t伤害{0}\t0"),
        _ => PackagedAssets.Open(path),
    };

    static string Third(int id, string layout) => $"{id}\t\t{layout}\tThird\tFalse\tFalse";

    /// <summary>
    /// A row starts with a tab, so its first column is empty and the id stands in the second.
    /// </summary>
    static byte[] Rows(params string[] rows) => Encoding.UTF8.GetBytes(string.Concat(rows.Select(row => $"\t{row}\n")));
}
