using System.Text;

namespace Tavoro.Engine;

/// <summary>A box to type in, shown by the <see cref="Text"/> of its node. A child "Placeholder" shows while it is empty.</summary>
public sealed partial class InputField : Control
{
    /// <summary>The limit of a field that has none, so that a pasted book can't stall the game.</summary>
    public const int MostLetters = 4000;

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

    /// <summary>It keeps the focus after Enter, for the next line of a talk.</summary>
    public bool KeepsFocus { get; set; }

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
            caret = letters.Count;
            allSelected = false;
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
        composing = "";
        allSelected = false;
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
        copy.KeepsFocus = KeepsFocus;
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
                if (key != Key.Enter || !KeepsFocus) Input.Focus = null;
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
            if (Takes(letter)) letters.Insert(caret++, letter);
        }
        if (Value != before) Edited();
        else Show();
    }

    // What the font lacks would only be seen as an empty box, here and by everybody who is to read it.
    bool Takes(Rune letter) => DigitsOnly ? letter.Value is >= '0' and <= '9' : !Rune.IsControl(letter) && Font.Has(letter);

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
        caret = 0;
        allSelected = false;
        return true;
    }

    void MoveCaret(int to)
    {
        caret = Math.Clamp(to, 0, letters.Count);
        allSelected = false;
        Show();
    }

    void Edited()
    {
        Show();
        Guard.Call(Changed, Value);
    }
}
