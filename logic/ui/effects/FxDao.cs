namespace Tavoro.Hotfix;

/// <summary>Plays the rows of the effect table on forms, and keeps their nodes for a minute to use them again.</summary>
public sealed class FxDao : BaseDao<FxDao>
{
    const int UsualQuality = 4;
    const float SwellStrength = 0.2f, SwellSeconds = 0.4f;

    /// <summary>The effects that are not in use, by the name of their art.</summary>
    internal UIItemPool Pool => field ??= new(new Node("FxRoot", Stage.Root), art => Art.Instantiate(art));

    /// <summary>
    /// Shows an effect in the middle of a node, <paramref name="order"/> above it. With <paramref name="autoRecycle"/> it goes after one
    /// play; else it stays with the node and plays again whenever that is switched on. Null when there is nothing to show.
    /// </summary>
    public FxItem? Play(Node? tf, int fxId, int order = 1, bool autoRecycle = true)
    {
        if (tf is null or { IsDestroyed: true } || HotfixGameEntry.DataTable.Find<GMEffectInfo>(fxId) is not { } row)
        {
            GMDebug.Error($"FxDao.Play.tf or fxId is error, tf：{tf}, fxId：{fxId}");
            return null;
        }
        if (row.UIAssetsName.Length == 0) return null;

        var item = new FxItem(Pool.CreateItem(row.UIAssetsName, tf), row.UIAssetsName);
        item.Effect.Loops = autoRecycle ? false : row.HoldTime == 0 ? true : null;
        item.PlayFx(order);
        if (autoRecycle) item.UnspawnAfterOnePlay();
        return item;
    }

    /// <summary>Shows an effect at a point of the node, or with <paramref name="isWorldPositon"/> at a point of the world.</summary>
    public FxItem? Play(Node? tf, int fxId, Vector2 position, int order = 1, bool autoRecycle = true, bool isWorldPositon = false)
    {
        var item = Play(tf, fxId, order, autoRecycle);
        if (isWorldPositon) item?.Node.WorldPosition = position;
        else item?.Node.LocalPosition = position;
        return item;
    }

    /// <summary>Celebrates at a node that something has been improved, in the light of its quality if it has one.</summary>
    /// <inheritdoc cref="Celebrate"/>
    public void PlayUpgrade(Node tf, int quality = UsualQuality, Node? swelling = null, int sound = UiSound.Upgrade) =>
        Celebrate(tf, ParamDao.Instance.QualityUpgradeFx(quality), swelling, sound);

    /// <summary>Celebrates a success with an effect at a node, a swell and a sound.</summary>
    /// <param name="swelling">What swells, if not the node itself.</param>
    /// <param name="sound"><see cref="UiSound.None"/> where the sound has a moment of its own.</param>
    public void Celebrate(Node tf, int fxId, Node? swelling = null, int sound = UiSound.Upgrade)
    {
        Play(tf, fxId);
        (swelling ?? tf).Pulse(SwellStrength, SwellSeconds);
        SoundExtension.PlaySound(sound);
    }
}
