/*
 * Each piece announced by EquipGained gets its own clone of the template, and a routine in that
 * clone's scope carries it from the enemy to the gear tab and destroys it on arrival. Several can
 * be in the air at once, so a list holds them until they land. Closing destroys whatever is still
 * listed.
 */
namespace Tavoro.Hotfix;

/// <summary>Shows each piece that joins the bag: it leaps out of the enemy, hangs for a moment, and flies to the gear tab.</summary>
sealed class HomeGearDrop(Node template) : HomeDisplay
{
    const float LeapSeconds = 0.45f, HangSeconds = 0.9f, FlySeconds = 0.5f;
    const float LeapHeight = 200, Spread = 260, Fall = 60, ArrivingScale = 0.45f;
    const float PulseStrength = 0.3f, PulseSeconds = 0.35f;

    readonly List<Node> flying = [];

    public override void OnOpen(Subscriptions events) =>
        events.On<GMEquipData.EquipData>(Constant.Notification.EventId_Equip, Constant.Notification.EquipGained, Show);

    public override void OnClose()
    {
        flying.ForEach(drop => drop.Destroy());
        flying.Clear();
    }

    void Show(GMEquipData.EquipData piece)
    {
        var drop = template.Clone(template.Parent);
        drop.Name = "FlyingGear";
        drop.Active = true;
        drop.WorldPosition = Field.Target;
        drop.Scale = Vector2.Zero;
        drop.ShowGear(piece, "Border", "Border/Icon");
        drop.Find<Image>("Glow").Color = ColorUtils.HexToColor(piece.QualityInfo.Color);
        flying.Add(drop);
        Routines.Start(drop.Scope, Fly(drop));
    }

    IEnumerator<Wait> Fly(Node drop)
    {
        // Not waited for, so the piece grows from nothing while it leaps; a whole flight takes
        // 0.45 + 0.9 + 0.5 = 1.85 seconds.
        drop.ScaleTo(1, LeapSeconds).Eased(Ease.OutBack);
        yield return Wait.For(drop.FlyTo(drop.Position + new Vector2(Chance.Within(Spread), -Fall), LeapSeconds, LeapHeight));
        yield return Wait.Seconds(HangSeconds);

        var tab = UiManager.Instance.dicNavtf[UIFormId.EquipForm];
        drop.SetActive("Name", false);
        drop.ScaleTo(ArrivingScale, FlySeconds);
        yield return Wait.For(drop.FlyTo(tab.Position, FlySeconds).Eased(Ease.InQuad));

        tab.Pulse(PulseStrength, PulseSeconds);
        // Leaves the list first, so that OnClose does not destroy it a second time.
        flying.Remove(drop);
        drop.Destroy();
    }
}
