/*
 * Edits, caret moves and focus changes end in Show, which picks the hint or the text and lets
 * ShowWhatFits find the visible stretch by measuring trial strings in the label itself. Caret then
 * draws over that label, turning positions in the whole text into positions in the stretch by
 * subtracting firstShown. The label's value and firstShown therefore have to change together.
 */
namespace Tavoro.Engine;

// What is seen of the text: the stretch that fits the box, the caret and the selection.
public sealed partial class InputField
{
    const float BlinkSeconds = 1.06f, CaretWidth = 3;

    static readonly Color hintColor = Color.Rgb(0x7f75aa), selectionColor = new(125, 95, 210, 120);

    void Show()
    {
        // Restarts the blink, so the caret is visible right after each change.
        lastTouched = Time.Real;
        var isEmpty = letters.Count == 0 && composing.Length == 0;
        Node.TryFind("Placeholder")?.Active = isEmpty;
        Label.Color = isEmpty ? hintColor : ink.GetValueOrDefault();
        // An erasure can put the caret before the stretch; without the minimum, ShowWhatFits would
        // search with a negative limit.
        firstShown = HasFocus ? Math.Min(firstShown, caret) : 0;
        if (isEmpty) Label.Value = HasFocus ? "" : Hint;
        else ShowWhatFits();
        if (HasFocus) Stage.Device.BeginTextInput(Node.ScreenRect);
    }

    /// <summary>A text longer than the box shows a stretch around the caret that fills it, and moves it no more than it must.</summary>
    void ShowWhatFits()
    {
        var (at, count) = (HasFocus ? caret : 0, letters.Count);
        // With firstShown 0, the caret at 12 and room for 10 letters, this gives 2.
        firstShown = at - Most(at - firstShown, before => Fits(at - before, at, at));
        var end = at + Most(count - at, after => Fits(firstShown, at, at + after));
        // Once the text's end is in view, room left over is filled with earlier letters, as after
        // erasing at the end.
        if (end == count) firstShown -= Most(firstShown, more => Fits(firstShown - more, at, end));
        // The measuring left its last trial in the label.
        Label.Value = Stretch(firstShown, at, end);
    }

    /// <summary>The largest count up to a limit that fits, or 0.</summary>
    static int Most(int limit, Predicate<int> fits)
    {
        if (limit == 0 || fits(limit)) return limit;
        // The answer stays at or above fitting and below tooMany. With a limit of 10 and room for
        // 6, it tries 5, 7 and 6.
        var (fitting, tooMany) = (0, limit);
        while (fitting + 1 < tooMany)
        {
            var tried = (fitting + tooMany) / 2;
            (fitting, tooMany) = fits(tried) ? (tried, tooMany) : (fitting, tried);
        }
        return fitting;
    }

    bool Fits(int first, int at, int end)
    {
        Label.Value = Stretch(first, at, end);
        // A box without width can't be measured, so everything counts as fitting.
        return Node.Width <= 0 || Label.CanFit(Node.Size);
    }

    string Stretch(int first, int at, int end) => string.Concat(letters[first..at]) + composing + string.Concat(letters[at..end]);

    sealed class Caret : Graphic
    {
        protected internal override void Draw(DrawList list, in Placed placed)
        {
            if (Node.Get<InputField>() is not { HasFocus: true } field) return;
            var shownBefore = field.caret - field.firstShown;
            var start = field.Label.CaretBefore(shownBefore, placed.Size);
            var end = field.Label.CaretBefore(shownBefore + field.composing.Length, placed.Size);

            if (field.allSelected)
            {
                var all = Rect.Between(field.Label.CaretBefore(0, placed.Size).Min, field.Label.CaretBefore(int.MaxValue, placed.Size).Max);
                Fill(list, placed, all, selectionColor);
                return;
            }
            // Underlines the text still being composed, which starts at the caret.
            if (end.X > start.X) Fill(list, placed, new(start.X, start.Max.Y - CaretWidth, end.X - start.X, CaretWidth), Color);
            if ((Time.Real - field.lastTouched) % BlinkSeconds < BlinkSeconds / 2)
                Fill(list, placed, end.Grow(new(CaretWidth / 2, -end.Height / 10)), Color);
        }

        void Fill(DrawList list, in Placed placed, Rect box, Color color) =>
            new SpriteBrush(list, Art.White, placed.Matrix, Ink(color, placed), Look(placed)).Draw(box);
    }
}
