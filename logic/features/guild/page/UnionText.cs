namespace Tavoro.Hotfix;

/// <summary>The announcement or the declaration. It follows the record, except while it holds what an officer has written.</summary>
sealed class UnionText(InputField input)
{
    string shown = "";

    /// <summary>What the player has made of the text; null when that is nothing new.</summary>
    public string? Edited => input.Interactable && input.Value != shown ? input.Value : null;

    public void Show(string? text, bool isEditable)
    {
        input.Interactable = isEditable;
        if (Edited is null && input.Value != text) Replace(text ?? "");
    }

    /// <summary>Drops what was written and not sent.</summary>
    public void Clear() => Replace("");

    // The field may cut what it is given, which is no edit.
    void Replace(string text)
    {
        input.Value = text;
        shown = input.Value;
    }
}
