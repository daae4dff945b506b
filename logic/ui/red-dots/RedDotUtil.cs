using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>
/// The red dot of one control, made when it is first needed. Once bound it follows its count, until <see cref="RemoveEvent"/> or the
/// end of the control.
/// </summary>
public sealed class RedDotUtil(Node node)
{
    const string Template = "Common/RedDot";
    const int HighestCount = 9;
    const float PopStrength = 0.5f, PopSeconds = 0.4f;

    /// <summary>The dots of the privilege cards show even while their feature is closed.</summary>
    const int FirstCard = 40100, LastCard = 40199;

    readonly Subscriptions events = new();
    RedDotInfo mInfo;
    Node? redDot;
    int dotCount;
    string mSystemName = "";
    Vector2 mPivot = new(0.5f);
    bool IsAddEvent;

    /// <inheritdoc cref="Init(int, Vector2)"/>
    public RedDotUtil(Node node, int id, Vector2 offset = default) : this(node) => Init(id, offset);

    public Node Node => node;

    bool IsLocked => mInfo.SystemId is not (0 or >= FirstCard and <= LastCard) && !SystemDao.Instance.SystemIsShowRed(mInfo.SystemId);

    /// <summary>Binds the dot to an id, at an offset from the control's upper right corner; 0 means no dot.</summary>
    public void Init(int id, Vector2 offset = default) => Init(id, offset.X, offset.Y);

    /// <inheritdoc cref="Init(int, Vector2)"/>
    public void Init(int id, float offsetX, float offsetY) => SetData(new(id, offsetX, offsetY));

    /// <inheritdoc cref="Init(int, Vector2)"/>
    public void SetData(RedDotInfo info)
    {
        mInfo = info;
        Place();
        AddEvent();
    }

    /// <summary>Shows the dot whatever any count says, until <see cref="RemoveRedDotName"/> is pushed with this name.</summary>
    public void InitByName(string name, Vector2 pivot, Vector2 offset)
    {
        mSystemName = name;
        mPivot = pivot;
        InitOffsert(offset);
        SetData(mInfo);
    }

    /// <summary>Refreshes the dot and follows its count.</summary>
    public void AddEvent()
    {
        RefreshData();
        if (IsAddEvent) return;

        IsAddEvent = true;
        events.Add(EventId_RedDot, (_, e) => Hear((GMEventArgs)e));
        events.Add(EventId_System, (_, e) => Hear((GMEventArgs)e));
    }

    /// <summary>Leaves the dot as it is from now on.</summary>
    public void RemoveEvent()
    {
        IsAddEvent = false;
        events.Clear();
    }

    /// <inheritdoc cref="RemoveEvent"/>
    public void OnClose() => RemoveEvent();

    /// <summary>Shows or hides the dot by its count.</summary>
    public void RefreshData()
    {
        dotCount = RedDotDao.Instance.RedDotCount(mInfo.SystemId);
        try
        {
            if ((dotCount > 0 || mSystemName.Length > 0) && !IsLocked) Show();
            else Hide();
        }
        catch (Exception exception)
        {
            GMDebug.Error($"{mInfo.SystemId}：刷新红点出现错误-{exception.Message}");
        }
    }

    /// <summary>Hides the dot until its next refresh.</summary>
    public void Hide() => redDot?.Active = false;

    /// <summary>Refreshes a dot that has been made, or with false hides it.</summary>
    public void SetStatus(bool status)
    {
        if (status && redDot != null) RefreshData();
        else Hide();
    }

    /// <summary>Adds to the offset, for a dot that is yet to be placed.</summary>
    public void InitOffsert(Vector2 offset) => mInfo = new(mInfo.SystemId, mInfo.OffsetX + offset.X, mInfo.OffsetY + offset.Y);

    /// <summary>Moves a dot that has been made.</summary>
    public void UpdateOffset(Vector2 offset)
    {
        if (redDot is null) return;
        mInfo = new(mInfo.SystemId, offset.X, offset.Y);
        Place();
    }

    /// <summary>Writes the count on a dot that has a text.</summary>
    public void SetRedDotCount() => redDot?.GetInChildren<Text>()?.Value = dotCount > HighestCount ? $"{HighestCount}+" : $"{dotCount}";

    void Hear(GMEventArgs news)
    {
        if (node.IsDestroyed)
        {
            RemoveEvent();
            return;
        }

        switch (news.EventType, news.UserData)
        {
            case (PullRedDotData or SystemOpen, int id) when id == mInfo.SystemId:
                RefreshData();
                break;
            case (RemoveRedDotID, int id) when id == mInfo.SystemId:
                Hide();
                break;
            case (RemoveRedDotName, string name) when name == mSystemName:
                Hide();
                RemoveEvent();
                break;
        }
    }

    void Show()
    {
        if (redDot is { Active: true } || node.IsDestroyed) return;

        redDot ??= Layouts.Instantiate(Template, node);
        redDot.Active = true;
        redDot.IgnoresLayout = true;
        redDot.Swell = 1;
        Place();
        if (redDot.ActiveInTree) redDot.Pulse(PopStrength, PopSeconds);
    }

    void Place()
    {
        if (redDot is null) return;
        redDot.AnchorMin = Vector2.One;
        redDot.AnchorMax = Vector2.One;
        redDot.Pivot = mPivot;
        redDot.AnchoredPosition = mInfo.Offset;
    }
}
