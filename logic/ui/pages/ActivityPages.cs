namespace Tavoro.Hotfix;

/// <summary>The pages of one hub: each is made when it is first chosen and then kept, and one at a time is open.</summary>
/// <param name="make">Gives the page of an id, or null for one that has none.</param>
public sealed class ActivityPages(Func<int, ActivityBase?> make)
{
    const int None = -1;

    readonly Dictionary<int, ActivityBase> mActivityDict = [];

    /// <summary>The activities whose data has been asked for since the hub opened.</summary>
    readonly HashSet<int> mActivityFormStatus = [];

    /// <summary>The pages that are marked <see cref="ActivityPageAttribute"/>, under a node.</summary>
    public ActivityPages(Node parent) : this(id => Has(id) ? ActivityPageCatalog.Instance.Make(id, parent) : null)
    {
    }

    /// <summary>The activity whose page is open; -1 for none.</summary>
    public int mCurrViewId { get; private set; } = None;

    /// <summary>Whether there is a page for an activity.</summary>
    public static bool Has(int activityId) => ActivityPageCatalog.Instance.Has(activityId);

    /// <summary>Opens the page of an activity in place of any other; the first time after the hub's opening it asks for its data.</summary>
    public void SelectActivity(int x)
    {
        if (x == mCurrViewId) return;

        CloseCurrent();
        if ((mActivityDict.GetValueOrDefault(x) ?? make(x)) is not { } page) return;

        mActivityDict[x] = page;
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
