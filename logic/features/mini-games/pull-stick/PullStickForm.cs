using System.Text;

namespace Tavoro.Hotfix;

/// <summary>The board of the pin game: it loads a level, keeps its pieces, and ends it when the hero reaches the goal or dies.</summary>
public sealed partial class PullStickForm(Node root) : MiniGameMainForm
{
    /// <summary>The level on which a finger shows the first pin, and that pin's switch.</summary>
    const int GuidedLevel = 0, GuidedSwitch = 0;

    readonly Node pathNode = root.Find("Content/PathNode"), wall = root.Find("Content/Wall");
    readonly Node stick = root.Find("Content/Stick"), objects = root.Find("Content/Objects");
    readonly Node guideFinger = root.Find("Guide/eff_xinshou_shou");
    readonly PullStickTower tower = new(root.Find("Content/Tower"));

    /// <summary>Raised with the serial id of a piece that leaves the board.</summary>
    public event Action<int>? OnDespawn;

    /// <summary>The board that is open now.</summary>
    public static PullStickForm? Instance => MiniGameInstance as PullStickForm;

    public PhysicsWorld World { get; } = PhysicsLayers.AddWorld(root.Find("Content"));

    public PieceRegistry<PullStickEntity> Pieces { get; } = new();

    /// <summary>The level; null until it has been loaded.</summary>
    public PullStickMapData? MapData { get; private set; }

    public PullStickStep PlayStep { get; private set; }

    public PullStickHero? Hero { get; private set; }

    public override bool IsRoundRunning => PlayStep != PullStickStep.Over;

    /// <summary>How a level is called for the player, who counts from 1.</summary>
    public static string TitleOf(int level) => $"第{level + 1}关";

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        Node.OnClick("GiveUpButton", GiveUp);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        LoadLevel(Link.DataOf<int>(userData));
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        ClearEntity();
    }

    /// <summary>Takes a level and builds its board.</summary>
    public void Play(PullStickMapData map)
    {
        MapData = map;
        tower.Enclose(map.Wall);
        ResetMap();
    }

    public override void ResetMap()
    {
        if (MapData is not { } map) return;
        ClearEntity();
        PlayStep = PullStickStep.Spawning;
        foreach (var area in map.Wall) SpawnEntity(PullStickEntityData.Create(area, wall), nameof(PullStickWall));
        foreach (var area in map.Stick) SpawnEntity(PullStickEntityData.Create(area, stick), nameof(PullStickStick));
        foreach (var piece in map.Objects.Skip(1)) SpawnEntity(PullStickEntityData.Create(piece, objects));
        SpawnEntity(PullStickEntityData.Create(map.GoalEntityId, map.PathNode[0].Pos, pathNode, PullStickEntityData.NoObject),
            nameof(PullStickGoal));
        SpawnEntity(PullStickEntityData.Create(map.Objects[0], objects), nameof(PullStickHero));

        curQuest.AddRange(map.Quest);
        PlayStep = PullStickStep.WaitingForPieces;
        CheckPlayable();
    }

    /// <summary>Only the first report of a board counts.</summary>
    public override void GameOver(bool succeed)
    {
        if (PlayStep != PullStickStep.Playing) return;
        PlayStep = PullStickStep.Over;
        base.GameOver(succeed);
    }

    /// <summary>Takes a piece that has been shown into play; false for one that the board did not ask for.</summary>
    public bool LoadEntityFinish(PullStickEntity piece)
    {
        if (!Pieces.Admit(piece)) return false;
        Hero = piece as PullStickHero ?? Hero;
        CheckPlayable();
        return true;
    }

    /// <summary>Takes a piece off the board.</summary>
    public void OnEntityDespawn(PullStickEntity piece)
    {
        if (piece == Hero) Hero = null;
        Pieces.Remove(piece);
        Guard.Call(OnDespawn, piece.Id);
    }

    /// <summary>The piece that an object id names: 0 is the hero, a negative one nobody.</summary>
    public PullStickEntity? GetEntityByObjectId(int id) => id switch
    {
        < 0 => null,
        0 => Hero,
        _ => Pieces.AttachEntity.FirstOrDefault(piece => piece.ObjectId == id),
    };

    /// <summary>What lies ahead of a point of the world, apart from ghosts, sensors and <paramref name="ignoreRigid"/>.</summary>
    public RayHit? TryRayCast(Vector2 origin, Vector2 dir, float dis = float.PositiveInfinity, PhysicsBody? ignoreRigid = null) =>
        World.Raycast(origin, dir, dis, PhysicsLayers.SeenByRays,
            passes: collider => collider.Body == ignoreRigid || Pieces.Of(collider.Body) is PullStickSensor);

    void LoadLevel(int level)
    {
        levelId = level;
        PlayStep = PullStickStep.LoadingMap;
        MapData = null;
        Node.SetText("Level/Text", TitleOf(level));
        var name = HotfixGameEntry.DataTable.Find<GMPullStickMapInfo>(level)?.MapName ?? $"PullStickMap_{level:000}";
        var opening = Scope.Epoch;
        GameEntry.Resource.LoadAsset<byte[]>(HotfixAssetUtility.GetPullStickMapAsset(name), bytes =>
        {
            if (Scope.Epoch == opening) Play(Tool.DeSerialize<PullStickMapData>(Encoding.UTF8.GetString(bytes))!);
        }, failure => GMDebug.LogError(failure.Message));
    }

    void SpawnEntity(PullStickEntityData data, string? scriptName = null) =>
        Pieces.Spawn(data.Id, () => GameEntry.Entity.ShowPullStickEntity(data, scriptName));

    void CheckPlayable()
    {
        if (PlayStep != PullStickStep.WaitingForPieces || Pieces.IsLoading) return;
        PlayStep = PullStickStep.Playing;
        if (levelId != GuidedLevel) return;
        if (Pieces.AttachEntity.FirstOrDefault(piece => piece is PullStickStick { Switch: GuidedSwitch }) is not { } pin) return;
        guideFinger.AnchoredPosition = pin.Node.AnchoredPosition;
        guideFinger.Active = true;
        guideFinger.Find("Hand").GetOrAdd<Animator>().Play("hint_point");
    }

    void ClearEntity()
    {
        Pieces.Clear();
        curQuest.Clear();
        Hero = null;
        CurCondition = 0;
        guideFinger.Active = false;
    }
}
