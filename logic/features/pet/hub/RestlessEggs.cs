namespace Tavoro.Hotfix;

/// <summary>The eggs of the pet forms rock now and then, each in its own time.</summary>
static class RestlessEggs
{
    const string Repertoire = "egg", Rocking = "stir";
    const float PaceStep = 0.17f;

    /// <summary>Starts every egg below a node.</summary>
    public static void Stir(Node root)
    {
        foreach (var (place, egg) in root.GetAllInChildren<Animator>().Where(each => each.Repertoire == Repertoire).Index())
        {
            egg.Speed = 1 + place * PaceStep;
            egg.Play(Rocking);
        }
    }
}
