namespace Tavoro.Hotfix;

/// <summary>For a screen that must see a card end in the very step, sooner than the store's own timer would.</summary>
sealed class VIPCardController
{
    readonly Subscriptions events = new();
    bool isCounting = VIPCardDao.Instance.GetSkillList() > 0;

    public VIPCardController() => events.On<bool>(ActivityEventType.StartVIPCountDownTime, isActive =>
    {
        GMDebug.Log($"VIP倒计时:{isActive}");
        isCounting = isActive;
    });

    public void Update()
    {
        if (isCounting) VIPCardDao.Instance.CheckCardTime();
    }

    public void OnClose() => events.Clear();
}
