namespace Tavoro.Hotfix;

/// <summary>The form that the loading form stands in for, and what that form is to be told.</summary>
public sealed class UILoadingData(UIFormId formId, object? userData)
{
    public UIFormId FormId => formId;

    public object? UserData => userData;

    /// <summary>Whether the form's data has come, which may be before the loading form itself has loaded.</summary>
    public bool HasArrived { get; private set; }

    /// <summary>Hears that the data of a form, named by its id as number or enumeration, has come.</summary>
    public void Hear(object? readyForm) => HasArrived |= Link.DataOf<int>(readyForm) == (int)formId;
}
