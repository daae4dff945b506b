namespace Tavoro.Hotfix;

/// <summary>The chests of the three qualities in one place, of which one is shown.</summary>
sealed class ChestModels
{
    public const int Qualities = 3;

    const string Wait = "wait", Jump = "jump", Open = "open";

    /// <summary>From quality 1 on.</summary>
    readonly Node[] models;

    /// <param name="prefix">Each model lies in a child that is named by this and its letter.</param>
    public ChestModels(Node node, string prefix = "")
    {
        models = [.. "SAB".Select(letter => node.Find($"{prefix}{letter}/Baoxiang{letter}"))];
        foreach (var model in models) model.Find<Animator>("").FrameEvent += _ => SetLid(model, isOpen: true);
    }

    /// <summary>Shows a shut chest: one that is ready hops, any other rests.</summary>
    public void Show(int quality, bool isReady)
    {
        foreach (var (place, model) in models.Index()) model.Parent!.Active = place + 1 == quality;
        OnPlayAni(isReady ? Jump : Wait);
    }

    /// <summary>Lets the lid fly open; it stays so until the next <see cref="Show"/>.</summary>
    public void Burst() => OnPlayAni(Open);

    static void SetLid(Node model, bool isOpen)
    {
        model.SetActive("Shut", !isOpen);
        model.SetActive("Open", isOpen);
    }

    void OnPlayAni(string name)
    {
        foreach (var model in models)
        {
            SetLid(model, isOpen: false);
            model.Find<Animator>("").Play(name);
        }
    }
}
