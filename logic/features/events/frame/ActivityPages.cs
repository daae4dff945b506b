namespace Tavoro.Hotfix;

/// <summary>The pages of one hub: each is made when it is first chosen and then kept, and one at a time is open.</summary>
public sealed class ActivityPages(Node mParent)
{
    const int None = -1;

    readonly Dictionary<int, ActivityBase> mActivityDict = [];

    /// <summary>The activities whose data has been asked for since the hub opened.</summary>
    readonly HashSet<int> mActivityFormStatus = [];

    /// <summary>The activity whose page is open; -1 for none.</summary>
    public int mCurrViewId { get; private set; } = None;

    /// <summary>Whether there is a page for an activity.</summary>
    public static bool Has(int activityId) => ActivityPageCatalog.Instance.Has(activityId);

    /// <summary>Opens the page of an activity in place of any other; the first time after the hub's opening it asks for its data.</summary>
    public void SelectActivity(int x)
    {
        if (x == mCurrViewId) return;

        CloseCurrent();
        if (!Has(x)) return;

        if (!mActivityDict.TryGetValue(x, out var page)) mActivityDict[x] = page = ActivityPageCatalog.Instance.Make(x, mParent);
        mCurrViewId = x;
        page.OpenForm(x);
        if (mActivityFormStatus.Add(x)) page.RequestData(x);
    }

    /// <summary>Opens the open page once more, so that it reads its store anew.</summary>
    public void Reopen() => mActivityDict.GetValueOrDefault(mCurrViewId)?.OpenForm(mCurrViewId);

    /// <summary>Gives every page its step, open or not.</summary>
    public void Update()
    {
        foreach (var page in mActivityDict.Values) page.Update();
    }

    /// <summary>Lets every page ask for its data again when it is next chosen.</summary>
    public void ForgetRequests() => mActivityFormStatus.Clear();

    /// <summary>Closes the open page, as when the hub closes.</summary>
    public void CloseAll()
    {
        CloseCurrent();
        ForgetRequests();
    }

    void CloseCurrent()
    {
        mActivityDict.GetValueOrDefault(mCurrViewId)?.CloseForm();
        mCurrViewId = None;
    }
}
