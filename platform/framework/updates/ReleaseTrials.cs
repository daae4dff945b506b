using System.Text;

namespace Tavoro.Framework;

/// <summary>
/// Remembers how the starts on a release have ended. One that was cut off proves little, as a kill or a power cut does that too:
/// the package runs once, and then the release gets a second try. After that, or a failure, it waits for a newer one.
/// </summary>
sealed class ReleaseTrials(string file)
{
    enum Trial { None, First, Pause, Last }

    /// <summary>Whether a new start may run on that release.</summary>
    public bool Admits(int release)
    {
        var latest = LatestOf(release);
        if (latest == Trial.First) Note(release, Trial.Pause);
        return latest is Trial.None or Trial.Pause;
    }

    public void Begin(int release) => Note(release, LatestOf(release) == Trial.None ? Trial.First : Trial.Last);

    public void Fail(int release) => Note(release, Trial.Last);

    public void Pass() => ReleaseStore.TryChange(file, File.Delete);

    Trial LatestOf(int release)
    {
        if (!File.Exists(file) || File.ReadAllText(file).Split(' ') is not [var tried, var trial] || tried != $"{release}") return Trial.None;
        return Enum.TryParse(trial, out Trial latest) ? latest : Trial.None;
    }

    void Note(int release, Trial trial) =>
        ReleaseStore.TryChange(file, path => SafeFile.Write(path, Encoding.UTF8.GetBytes($"{release} {trial}")));
}
