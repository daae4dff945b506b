using System.Text;

namespace Tavoro.Engine;

/// <summary>A box to type in, shown by the <see cref="Text"/> of its node. A child "Placeholder" shows while it is empty.</summary>
public sealed class InputField : Control
{
    /// <summary>The limit of a field that has none, so that a pasted book can't stall the game.</summary>
    public const int MostLetters = 4000;

    const float BlinkSeconds = 1.06f, CaretWidth = 3;

    static readonly Color hintColor = Color.Rgb(0x7f75aa), selectionColor = new(125, 95, 210, 120);

    // Positions count whole characters, so that none beyond 16 bits is ever cut in half.
    readonly List<Rune> letters = [];
    Color? ink;
    string composing = "";
    int caret, firstShown;
    bool allSelected;
    double lastTouched;

    /// <summary>Raised when the player or code changes the text.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when it loses the focus, by Enter too.</summary>
    public event Action<string>? EditEnded;

    /// <summary>Raised on Enter.</summary>
    public event Action<string>? Submitted;

    /// <summary>What shows while it is empty.</summary>
    public string Hint
    {
        get;
        set
        {
            field = value;
            if (IsAttached) Show();
        }
    } = "";

    /// <summary>The most characters that the player can enter; 0 leaves it at <see cref="MostLetters"/>.</summary>
    public int Limit { get; set; }

    public bool DigitsOnly { get; set; }

    /// <summary>Its text can be selected and copied, but not changed.</summary>
    public bool ReadOnly { get; set; }

    public bool Interactable { get; set; } = true;

    public bool HasFocus => Input.Focus == this;

    public string Value
    {
        get => string.Concat(letters);
        set
        {
            if (Value == (value ?? "")) return;
            letters.Clear();
            letters.AddRange((value ?? "").EnumerateRunes());
            (caret, allSelected) = (letters.Count, false);
            Edited();
        }
    }

    internal override bool CanHaveFocus => IsLive && Interactable;

    Text Label => field ??= Node.Find<Text>("");

    protected internal override void OnClick(PointerEvent pointer)
    {
        if (!Interactable) return;
        var touched = firstShown + Label.LetterAt(pointer.Position).Index;
        Input.Focus = this;
        MoveCaret(touched);
    }

    protected internal override void OnFocusChanged(bool focused)
    {
        (composing, allSelected) = ("", false);
        MoveCaret(focused ? letters.Count : 0);
        if (focused) return;
        if (Stage.IsRunning) Stage.Device.EndTextInput();
        Guard.Call(EditEnded, Value);
    }

    protected internal override void OnKeyboard(InputEvent typed)
    {
        // While an input method gathers, the keys are its own.
        if (typed.Kind == InputKind.Key && composing.Length == 0) OnKey(typed.Key);
        if (typed.Kind == InputKind.Key || ReadOnly) return;
        composing = typed.Kind == InputKind.Composing ? typed.Text : "";
        if (typed.Kind == InputKind.Typed) Insert(typed.Text);
        else Show();
    }

    protected override void OnAttach()
    {
        base.OnAttach();
        ink ??= Label.Color;
        Label.IsRich = false;
        Show();
    }

    protected override void Awake() => Node.GetOrAdd<Caret>();

    protected override Component Copy()
    {
        var copy = new InputField { Hint = Hint, Limit = Limit, DigitsOnly = DigitsOnly, ReadOnly = ReadOnly, Interactable = Interactable };
        copy.ink = ink;
        copy.letters.AddRange(letters);
        return copy;
    }

    void OnKey(Key key)
    {
        switch (key)
        {
            case Key.Left or Key.Right:
                MoveCaret(caret + (key == Key.Left ? -1 : 1));
                break;
            case Key.Home or Key.End:
                MoveCaret(key == Key.Home ? 0 : letters.Count);
                break;
            case Key.Backspace or Key.Delete:
                Erase(key == Key.Backspace ? caret - 1 : caret);
                break;
            case Key.SelectAll:
                allSelected = true;
                break;
            case Key.Copy or Key.Cut:
                Stage.Device.Clipboard = Value;
                if (key == Key.Cut && allSelected) Erase(0);
                break;
            case Key.Paste:
                Insert(Stage.Device.Clipboard);
                break;
            case Key.Enter or Key.Escape or Key.Tab:
                Input.Focus = null;
                if (key == Key.Enter) Guard.Call(Submitted, Value);
                break;
        }
    }

    void Insert(string typed)
    {
        if (ReadOnly) return;
        var before = Value;
        EraseSelection();
        foreach (var letter in typed.EnumerateRunes())
        {
            if (letters.Count >= (Limit > 0 ? Limit : MostLetters)) break;
            if (DigitsOnly ? letter.Value is >= '0' and <= '9' : !Rune.IsControl(letter)) letters.Insert(caret++, letter);
        }
        if (Value != before) Edited();
        else Show();
    }

    void Erase(int index)
    {
        if (ReadOnly) return;
        if (!EraseSelection())
        {
            if (index < 0 || index >= letters.Count) return;
            letters.RemoveAt(caret = index);
        }
        Edited();
    }

    bool EraseSelection()
    {
        if (!allSelected) return false;
        letters.Clear();
        (caret, allSelected) = (0, false);
        return true;
    }

    void MoveCaret(int to)
    {
        (caret, allSelected) = (Math.Clamp(to, 0, letters.Count), false);
        Show();
    }

    void Edited()
    {
        Show();
        Guard.Call(Changed, Value);
    }

    void Show()
    {
        lastTouched = Time.Real;
        var isEmpty = letters.Count == 0 && composing.Length == 0;
        Node.TryFind("Placeholder")?.Active = isEmpty;
        Label.Color = isEmpty ? hintColor : ink.GetValueOrDefault();
        firstShown = HasFocus ? Math.Min(firstShown, caret) : 0;
        if (isEmpty) Label.Value = HasFocus ? "" : Hint;
        else ShowWhatFits();
        if (HasFocus) Stage.Device.BeginTextInput(Node.ScreenRect);
    }

    /// <summary>A text longer than the box shows a stretch around the caret that fills it, and moves it no more than it must.</summary>
    void ShowWhatFits()
    {
        var (at, count) = (HasFocus ? caret : 0, letters.Count);
        firstShown = at - Most(at - firstShown, before => Fits(at - before, at, at));
        var end = at + Most(count - at, after => Fits(firstShown, at, at + after));
        if (end == count) firstShown -= Most(firstShown, more => Fits(firstShown - more, at, end));
        Label.Value = Stretch(firstShown, at, end);
    }

    /// <summary>The largest count up to a limit that fits, or 0.</summary>
    static int Most(int limit, Predicate<int> fits)
    {
        if (limit == 0 || fits(limit)) return limit;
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
        if (Node.Width <= 0) return true;
        return Label.Wraps ? Label.PreferredHeight <= Node.Height * Text.HeightLeeway : Label.PreferredWidth <= Node.Width;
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
            if (end.X > start.X) Fill(list, placed, new(start.X, start.Max.Y - CaretWidth, end.X - start.X, CaretWidth), Color);
            if ((Time.Real - field.lastTouched) % BlinkSeconds < BlinkSeconds / 2)
                Fill(list, placed, end.Grow(new(CaretWidth / 2, -end.Height / 10)), Color);
        }

        void Fill(DrawList list, in Placed placed, Rect box, Color color) =>
            new SpriteBrush(list, Art.White, placed.Matrix, Ink(color, placed), Look(placed)).Draw(box);
    }
}
