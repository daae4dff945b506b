/*
 * Swaps scenes over several updates. Entering destroys the old scene and requests the new one by
 * its table row; the load's callback fills the scene field, which each update polls to decide when
 * to move on. A missing row or a failed load leaves that field null, so the machine stays here.
 */
namespace Tavoro.Hotfix;

/// <summary>The scenes of the scene table.</summary>
public enum HotfixSceneId { TestScene = 1 }

/// <summary>Loads the scene whose id the machine holds under <see cref="NextSceneId"/>, then goes on to its procedure.</summary>
public sealed class ProcedureChangeScene : ProcedureBase
{
    public const string NextSceneId = "NextSceneId";

    Node? scene;
    HotfixSceneId targetScene;

    protected override void OnEnter(IFsm fsm)
    {
        base.OnEnter(fsm);
        scene?.Destroy();
        // Must be null before the load starts: OnUpdate takes a non-null node for the finished
        // load and would move on at once.
        scene = null;
        GameSpeed.Instance.Restore();

        var sceneId = fsm.GetData<int>(NextSceneId);
        targetScene = (HotfixSceneId)sceneId;
        if (HotfixGameEntry.DataTable.Find<GMSceneInfo>(sceneId) is { } row) Load(row);
        else Log.Warning($"Can not load scene '{sceneId}' from data table.");
    }

    protected override void OnUpdate(IFsm fsm, float elapseSeconds, float realElapseSeconds)
    {
        // Id 1 goes on to the main procedure; with another id this one stays current even after
        // its scene has loaded.
        if (scene != null && targetScene == HotfixSceneId.TestScene) ChangeState<ProcedureHotfixMain>(fsm);
    }

    void Load(GMSceneInfo row)
    {
        var asset = AssetUtility.GetSceneAsset(row.AssetName);
        GameEntry.Resource.LoadAsset<Template>(asset, Loaded, Failed, Constant.AssetPriority.SceneAsset);

        void Loaded(Template template)
        {
            scene = template.Instantiate(Stage.Root);
            Log.Info($"Load scene '{asset}' OK.");
            if (row.BackgroundMusicId > 0) SoundExtension.PlayMusic(row.BackgroundMusicId);
        }

        void Failed(LoadFailure failure) => Log.Error($"Load scene '{asset}' failure, error message '{failure.Message}'.");
    }
}
