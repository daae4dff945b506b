namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>How far a resident has come. All of it follows from two numbers; a feature that its stage has not opened gives 0.</summary>
/// <param name="Index">Its place in the roster, 0 being the strongest.</param>
/// <param name="Age">The days on which its area was played, the present one as far as it has passed.</param>
readonly record struct ResidentFigures(int Index, double Age)
{
    const double Strongest = 1.15, Weakest = 0.15;
    const int OpensAtStage = 1;

    /// <summary>The stage of a player who keeps pace, at some ages; it rises evenly between them.</summary>
    static readonly (double Age, int Stage)[] Pace = [(0, 30), (1, 300), (3, 700), (7, 1200), (30, 3000), (90, 6000), (365, 10_000)];

    /// <summary>1 for a resident who keeps pace.</summary>
    public double Strength => Strongest - (Strongest - Weakest) * Index / (Residents.Count - 1);

    public int Stage => Math.Min((int)Math.Round(Strength * PaceAt(Age)), Pace[^1].Stage);

    public int HeroLevel => Math.Max(AskedByTasks(TaskEvent.HeroLevel), 1);

    public int Mercenaries => AskedByTasks(TaskEvent.MercenariesHired);

    public int PetLevels => In(Feature.Pets, Stage / 7.0);

    public int StrengthenLevels => In(Feature.Strengthening, Stage / 7.0);

    public int TowerFloor => In(Feature.Tower, Stage / 110.0);

    public int GemLevels => In(Feature.Gems, Stage / 130.0);

    public int GodEquipCount => In(Feature.GodEquip, Math.Sqrt(Stage) / 4.5);

    public int SealingDamage => In(Feature.Sealing, Strength * 300_000);

    public int BoxingScore => In(Feature.Boxing, Strength * 1000);

    public int FruitScore => In(Feature.Fruit, Strength * 800);

    /// <summary>The field bosses beaten when so much of a rush event has passed, from 0 to 1.</summary>
    public int RushKills(double share) => In(Feature.Rush, Strength * 6 * share);

    /// <summary>The diamonds spent when so much of a rush event has passed, from 0 to 1.</summary>
    public int RushDiamonds(double share) => In(Feature.Rush, Strength * 900 * share);

    /// <summary>Whether its stage opens a row of the table SystemInfo.</summary>
    public bool HasOpened(int systemId) =>
        TableSet.Shared.Row<GMSystemInfo>(systemId) is var row && (row.UnlockType != OpensAtStage || Stage >= row.UnlockVal);

    static double PaceAt(double age)
    {
        var next = 1;
        while (next < Pace.Length - 1 && Pace[next].Age < age) next++;

        var (from, to) = (Pace[next - 1], Pace[next]);
        return double.Lerp(from.Stage, to.Stage, Math.Clamp((age - from.Age) / (to.Age - from.Age), 0, 1));
    }

    int In(Feature feature, double figure) => HasOpened((int)feature) ? (int)figure : 0;

    int AskedByTasks(int eventId)
    {
        var stage = Stage;
        return TableSet.Shared.All<GMBattleTaskInfo>()
            .Where(task => task.EventId == eventId && task.Kind == TaskKind.Main && task.Stage <= stage)
            .Max(task => (int?)task.EventNum) ?? 0;
    }

    enum Feature
    {
        Gems = 10302,
        Strengthening = 10304,
        GodEquip = 10401,
        Pets = 10501,
        Tower = 20401,
        Rush = 31701,
        Sealing = 32201,
        Boxing = 70201,
        Fruit = 70301,
    }
}
