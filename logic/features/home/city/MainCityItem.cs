using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The button of a building: a plate with its feature's name and sign, a red dot, and a lock that says when it opens.</summary>
sealed class MainCityItem(Node node) : ItemRender<EnumSystemId>(node)
{
    static readonly Vector2 RedDotOffset = new(-10, -270);

    readonly RedDotUtil rduButtle = new(node);
    readonly Node bg = node.Find("Bg");
    readonly Node goLock = node.Find("Lock");

    public override void Update()
    {
        rduButtle.Init((int)Data, RedDotOffset);
        if (HotfixGameEntry.DataTable.Find<GMSystemInfo>((int)Data) is { } row)
        {
            bg.SetText("Name", row.Name);
            bg.SetImage("Icon", row.Icon);
        }
        UpdateSystemOpen();
    }

    /// <summary>Brings the lock and the red dot up to date, and with them the city's tab.</summary>
    public void UpdateSystemOpen()
    {
        var systems = SystemDao.Instance;
        var isOpen = systems.SystemIsOpen(Data);
        goLock.Active = !isOpen;
        bg.Grey = !isOpen;
        bg.SetActive("Icon", isOpen);
        goLock.SetText("Hint/Text", systems.UnlockStr(Data));

        RefreshRedDot();
        GMNotification.Push(this, EventId_System, RefreshMainCityBtnStatus);
    }

    /// <summary>Answers a tap that leads nowhere.</summary>
    public void RattleLock() => goLock.Shake(8, 0.3f);

    /// <summary>Lets the red dot follow its count, and brings the lock up to date.</summary>
    public void AddEvent()
    {
        rduButtle.AddEvent();
        UpdateSystemOpen();
    }

    /// <summary>Leaves the red dot as it is from now on.</summary>
    public void RemoveEvent() => rduButtle.RemoveEvent();

    /// <summary>Shows or hides the red dot by its count.</summary>
    public void RefreshRedDot() => rduButtle.RefreshData();

    /// <summary>Shows or hides the plate with the name.</summary>
    public void ShowPlate(bool isShown) => bg.Active = isShown;

    /// <summary>Lets the building take taps, or not.</summary>
    public void SetInteractable(bool takesTaps) => Node.Find<Button>("").Interactable = takesTaps;

    protected override void OnEnable() => AddEvent();

    protected override void OnDisable() => RemoveEvent();
}
