namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>How a try at a level of the pin game has ended.</summary>
public enum PinOutcome { Open, Won, Lost }

/// <summary>The board of the pin game in a running game, as a patient player works it.</summary>
sealed class PinBoard(Game game)
{
    /// <summary>Long enough for a trap to do its work; and for the hero to walk from the top storey to the lowest.</summary>
    const double SecondsBetweenPins = 5, SecondsOfLongestWalk = 25;

    public PullStickForm Form => PullStickForm.Instance!;

    public PinOutcome Outcome =>
        game.IsOpen(UIFormId.MiniGameResultForm) ? PinOutcome.Won
        : game.IsOpen(UIFormId.MiniGameReviveForm) ? PinOutcome.Lost
        : PinOutcome.Open;

    public IEnumerable<T> Pieces<T>() => Form.Pieces.AttachEntity.OfType<T>();

    public PinBoard Open(int level)
    {
        foreach (var form in (UIFormId[])[UIFormId.MiniGameResultForm, UIFormId.MiniGameReviveForm, UIFormId.PullStickForm])
            UiManager.Instance.CloseFormIfOpen(form);
        game.Open(UIFormId.PullStickForm, level);
        game.Until(() => Form.PlayStep == PullStickStep.Playing);
        return this;
    }

    /// <summary>Taps the pins of these switches, one digit each, until the level ends.</summary>
    public PinOutcome Pull(string switches, double secondsBetween = SecondsBetweenPins)
    {
        foreach (var digit in switches.TakeWhile(_ => Outcome == PinOutcome.Open))
        {
            game.Device.Tap(Pieces<PullStickStick>().Single(pin => pin.Switch == digit - '0').Node);
            game.Within(secondsBetween, () => Outcome != PinOutcome.Open);
        }
        game.Within(SecondsOfLongestWalk, () => Outcome != PinOutcome.Open);
        return Outcome;
    }
}
