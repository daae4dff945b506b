namespace Tavoro.Hotfix;

/// <summary>A row's way to the third reincarnation: a button, or the countdown while the aura is collected.</summary>
sealed class ThreeEntry
{
    const float TickSeconds = 1;
    static readonly CountdownFormat Format = new(CountdownStyle.TightWords, Ended: "完成");

    readonly Node goThreeProgress;
    MercenaryItemData mercenary = null!;
    Job? tick;

    public ThreeEntry(Node row) => (Button, goThreeProgress) = (row.OnClick("Three", Open).Node, row.OnClick("ThreeProgress", Open).Node);

    public Node Button { get; }

    static MercenaryThreeSkillDao Store => MercenaryThreeSkillDao.Instance;

    /// <summary>Shows what fits a mercenary: nothing, unless the third reincarnation is its next step.</summary>
    public void Show(MercenaryItemData shown)
    {
        mercenary = shown;
        goThreeProgress.Active = shown.AwaitsThree && Store.GetThreeStatus(shown) is EnumThreeStatus.WaitTime or EnumThreeStatus.Ready;
        Button.Active = shown.AwaitsThree && !goThreeProgress.Active;
        if (!goThreeProgress.Active) return;

        UpdateTime();
        if (tick is not { IsRunning: true }) tick = Timers.Every(goThreeProgress.Scope, TickSeconds, UpdateTime);
    }

    void UpdateTime()
    {
        goThreeProgress.Find<Slider>("Progress").Value = Store.AuraShare(mercenary);
        goThreeProgress.SetText("Progress/Time", Format.Until(mercenary.mThreeSkillTimestamp));
    }

    void Open()
    {
        MercenaryDao.Instance.CurrMercenary = mercenary.mConfigId;
        UiManager.Instance.ShowForm(UIFormId.MercenaryThreeForm);
    }
}
