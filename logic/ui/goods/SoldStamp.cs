/*
 * Compares each Show with the last, and drops the stamp only when the same goods have turned sold
 * out since; otherwise it appears or vanishes at once.
 */
namespace Tavoro.Hotfix;

/// <summary>The stamp on a card of goods that are bought up. Where they sell out in sight it drops, once the popup has gone.</summary>
public sealed class SoldStamp(Node node)
{
    const int BlowSound = 10014;
    const float PopupSeconds = 0.15f, DropSeconds = 0.16f, DropSize = 2.6f, JoltDegrees = 2.5f, JoltSeconds = 0.25f;

    int shownId;
    bool isSoldOut;
    Job? drop;

    public void Show(int goodsId, bool isSoldOut)
    {
        var isSameCard = goodsId == shownId;
        var isJustSold = isSameCard && isSoldOut && !this.isSoldOut;
        // A refresh during the drop must not cut it short: isSoldOut is already set, so the stamp
        // would just appear.
        if (isSameCard && isSoldOut && drop is { IsRunning: true }) return;

        drop?.Cancel();
        shownId = goodsId;
        this.isSoldOut = isSoldOut;
        node.Active = isSoldOut && !isJustSold;
        // A cancelled drop may have stopped midway, with the stamp faint or large, or the card
        // tilted.
        node.Alpha = 1;
        node.Swell = 1;
        node.Parent!.Rotation = 0;
        if (isJustSold) drop = Routines.Start(node.Parent.Scope, Drop(node.Parent));
    }

    IEnumerator<Wait> Drop(Node card)
    {
        yield return Wait.Seconds(PopupSeconds);
        while (UiManager.Instance.IsOpenOrLoading(UIFormId.MallArticleForm)) yield return Wait.NextFrame;

        node.Active = true;
        yield return Wait.For(Tween.Start(node.Scope, DropSeconds, part =>
        {
            node.Alpha = part;
            node.Swell = float.Lerp(DropSize, 1, part);
        }).Eased(Ease.InCubic));

        SoundExtension.PlayUISound(BlowSound);
        // Two swings that die away to 0, so the card ends upright; an eighth through, it tilts 2.5
        // * 0.875, about 2.2 degrees.
        yield return Wait.For(Tween.Start(card.Scope, JoltSeconds, part =>
            card.Rotation = JoltDegrees * (1 - part) * MathF.Sin(part * 2 * MathF.Tau)));
    }
}
