namespace Tavoro.Hotfix;

/// <summary>The pictures of rewards that leave their window: gold for the counter, all else for the city, where it is put to use.</summary>
static class RewardFlight
{
    const float Seconds = 0.5f, Interval = 0.04f, Height = 130, LandedScale = 0.3f;
    const float PulseStrength = 0.12f, PulseSeconds = 0.2f;

    /// <summary>Whether no form lies over the home screen, where rewards land.</summary>
    public static bool IsGoalInSight => City is { } city && Input.NodeAt(city.ScreenRect.Center) is { } top && city.IsWithin(top);

    static Node? City => UiManager.Instance.dicNavtf.GetValueOrDefault(UIFormId.MainCityForm);

    /// <summary>Sends pictures off one after another, if their goal is in sight.</summary>
    public static void Start(IEnumerable<(Image Picture, bool IsGold)> rewards)
    {
        if (!IsGoalInSight) return;

        foreach (var (index, (picture, isGold)) in rewards.Index()) Send(picture, isGold ? null : City, index * Interval);
    }

    static void Send(Image picture, Node? tab, float delay)
    {
        var flying = new Node("FlyingReward", Stage.Root) { SortingOrder = Layers.FlyingRewards, Size = picture.Node.Size };
        flying.Position = picture.Node.Position;
        flying.Add(new Image { Sprite = picture.Sprite });
        Timers.After(flying.Scope, delay, () =>
        {
            flying.ScaleTo(LandedScale, Seconds).Eased(Ease.InQuad);
            flying.FlyTo(tab?.Position ?? Field.Place(Constant.DataKey.MoneyEndPos) * Canvas.WorldUnit, Seconds, Height).Eased(Ease.InQuad).Then(() =>
            {
                if (tab is { IsDestroyed: false }) tab.Pulse(PulseStrength, PulseSeconds);
                flying.Destroy();
            });
        });
    }
}
