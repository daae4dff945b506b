namespace Tavoro.Hotfix;

/// <summary>A little gold that needs no window: it springs up where the player has tapped, and flies to the counter.</summary>
static class GoldFlight
{
    const float LieSeconds = 0.55f, AmountSeconds = 1, JumpHeight = 130;

    /// <summary>From the finger to where the coins fall, and to the amount.</summary>
    static readonly Vector2 Fall = new(30, -130), AmountPlace = new(0, 50);

    /// <summary>How far from the middle of the screen the amount may stand.</summary>
    static readonly Vector2 Reach = new(300, 730);

    /// <summary>A guide that brings gold along darkens the counter, and covers nothing.</summary>
    static bool IsCounterInSight => RewardFlight.IsGoalInSight || (GuideHooks.Instance.Guiding && Foreground.IsBattleInFront);

    public static void Start(BigNum amount)
    {
        ShowAmount(amount);
        var coins = Layouts.Instantiate("Units/Gold", Stage.Root);
        coins.SortingOrder = Layers.FlyingRewards;
        coins.Position = Input.Position;
        var handful = coins.Add(new CoinHandful { JumpHeight = JumpHeight });
        handful.Jump(Input.Position + Fall, otherDrops: 0);
        SoundExtension.PlaySound(UiSound.Coins);
        Timers.After(coins.Scope, LieSeconds, () =>
        {
            if (!IsCounterInSight)
            {
                coins.Destroy();
                return;
            }

            handful.Fly(Field.Place(Constant.DataKey.MoneyEndPos) * Canvas.WorldUnit);
            Timers.After(coins.Scope, CoinHandful.FlightSeconds, () =>
            {
                GMNotification.Push(coins, Constant.Notification.EventId_Home, Constant.Notification.HomeFlyGodEnd);
                coins.Destroy();
            });
        });
    }

    static void ShowAmount(BigNum amount)
    {
        var shown = Layouts.Instantiate("Home/GoldNum", Stage.Root);
        shown.SortingOrder = Layers.FlyingRewards;
        shown.Position = Vector2.Clamp(Input.Position + AmountPlace, -Reach, Reach);
        shown.SetText("Content/Text", amount.Show(isCurrency: true));
        shown.Find("Content").GetOrAdd<Animator>().Play("gold", fadeInSeconds: 0);
        Timers.After(shown.Scope, AmountSeconds, shown.Destroy);
    }
}
