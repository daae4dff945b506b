namespace Tavoro.Hotfix;

/// <summary>For a screen that must see a pack end in the very step, sooner than the store's own timer would.</summary>
static class PushGiftBagController
{
    public static void Update()
    {
        if (PushGiftbagDao.Instance.GetActivityStatus()) PushGiftbagDao.Instance.RefreshTime();
    }
}
