namespace Tavoro.Hotfix;

/// <summary>The chests of the three qualities in one place, of which one is shown.</summary>
sealed class ChestModels
{
    public const int Qualities = 3;

    /// <summary>From quality 1 on.</summary>
    readonly ChestModel[] models;

    /// <param name="prefix">Each model lies in a child that is named by this and its letter.</param>
    public ChestModels(Node node, string prefix = "") =>
        models = [.. "SAB".Select(letter => new ChestModel(node.Find($"{prefix}{letter}/Baoxiang{letter}")))];

    /// <summary>Shows a shut chest: one that is ready hops, any other rests.</summary>
    public void Show(int quality, bool isReady)
    {
        foreach (var (place, model) in models.Index())
        {
            model.Node.Parent!.Active = place + 1 == quality;
            if (isReady) model.Hop();
            else model.Rest();
        }
    }

    /// <summary>Lets the lid fly open; it stays so until the next <see cref="Show"/>.</summary>
    public void Burst() => Array.ForEach(models, model => model.Burst());
}
