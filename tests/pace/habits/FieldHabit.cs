/*
 * Runs every two seconds to clear the screen and then to watch for a lost boss fight. The one
 * state kept between visits is loss, the damage and time at which the failure was first seen.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>Keeps the field clear: catches what flies by, puts pop-ups away, and tries a lost boss again once stronger.</summary>
sealed class FieldHabit() : Habit(seconds: 2)
{
    const float GrowthBeforeRetry = 1.25f;
    const double MostSecondsBeforeRetry = 45;

    (BigNum Damage, double Time)? loss;

    protected override void Act()
    {
        if (UiManager.Instance.HasForm(UIFormId.FlySheepRewardForm)) Do(Battle.FlyEventReward);
        UiManager.Instance.CloseFormIfOpen(UIFormId.BattleCriticalform);
        if (GameEntry.UI.GetAllLoadedUIForms().Any(form => form.UIGroup.Name != Constant.UIGroupName.Default))
        {
            Do(() => UiManager.Instance.CloseAllFormOutsideDefaultGroup());
        }

        if (UiManager.Instance.GetUIFormById(UIFormId.FlyPigForm) is { } flight && Input.PointOn(flight.Node.Find("FlyNode")) is { } creature)
        {
            Do(() => Game.Device.Tap(creature));
        }

        MindTheBoss();
    }

    void MindTheBoss()
    {
        // The first record is kept while the failure lasts, so growth is measured from there.
        // Leaving fail mode by other means clears it.
        loss = Battle.FailMode ? loss ?? (EagerPlayer.Damage, Time.Real) : null;
        if (loss is not var (damage, time)) return;
        // After a loss at 100 damage the retry comes at 125 damage, or after 45 seconds without
        // that growth.
        if (EagerPlayer.Damage < damage * GrowthBeforeRetry && Time.Real < time + MostSecondsBeforeRetry) return;

        Game.Device.Tap(Game.Form(UIFormId.HomeForm)["TopNode/TopBattleNode/Button"].Node);
        loss = null;
    }
}
