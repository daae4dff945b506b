namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>A new player in front of the home screen.</summary>
public abstract class HomeTest : IDisposable
{
    private protected const string Top = "TopNode/TopBattleNode";

    private protected Game Game { get; } = Game.LoggedIn();

    private protected View Home => Game.Form(UIFormId.HomeForm);

    private protected static BattleDao Battle => BattleDao.Instance;

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Publishes a keyed event and lets the screen follow.</summary>
    private protected void Push(int eventId, string key = "", object? userData = null)
    {
        GMNotification.Push(this, eventId, key, userData);
        Game.Settle();
    }

    /// <summary>Publishes an event of the tutorial and lets the screen follow.</summary>
    private protected void Guide(GuideEventType type, object? userData = null)
    {
        GMNotification.Fire(this, GuideEventArgs.Create(type, userData));
        Game.Settle();
    }

    /// <summary>Locks all features but these, and gives the player a stage.</summary>
    private protected void Offer(int stage, params int[] features)
    {
        foreach (var row in TableSet.Shared.All<GMSystemInfo>()) SystemDao.Instance.SetLock(row.Id, !features.Contains(row.Id));
        Battle.mBattleData.mMaxMapLevel = stage;
        Push(Constant.Notification.EventId_System, Constant.Notification.SystemOpen, features[0]);
    }

    /// <summary>Lets exactly these activities run, each under the entrance of its row.</summary>
    private protected void Run(params int[] activities)
    {
        ActivityDao.Instance.InitData(new ActivityData { mActivityItemDataList = [.. activities.Select(id => Activity(id))] });
        Game.Settle();
    }

    /// <summary>Lets the server say that an activity has begun or ended.</summary>
    private protected void Announce(int activity, int status) =>
        Game.Receive(Constant.SocketKey.Command_RefresActivityState, Activity(activity, status));

    private protected static bool IsComing(UIFormId form) => GameEntry.UI.IsLoadingUIForm(form) || UiManager.Instance.HasForm(form);

    private protected float FillOf(string path) => Home.Node.Find<Image>(path).Fill;

    static ActivityItemData Activity(int id, int status = ActivityItemData.Open) =>
        new() { mId = id, mEnter = TableSet.Shared.Row<GMActivityDataInfo>(id).Enter, mStatus = status };
}
