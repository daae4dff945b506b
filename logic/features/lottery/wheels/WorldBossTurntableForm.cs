/*
 * Shows the world boss wheel by giving a turntable node and its dao to a shared panel, and keeps a
 * score text beside it current. Opening subscribes to article changes, sends three requests, then
 * draws the panel and score without waiting for replies.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The wheel of the world boss.</summary>
public sealed class WorldBossTurntableForm(Node root) : UIBaseForm
{
    readonly TurntablePanel wheel = new(root.Find("Main/Turntable/Content/TurntableNode"), WorldBossTurntableDao.Instance);

    protected override FormEntrance Entrance => FormEntrance.None;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("Main/Turntable/TitleNode/BtnClose");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_Article, ArticleEditor, RefreshScore);
        foreach (var request in new[] { WheelRequest.Page, WheelRequest.Shop, WheelRequest.Record })
            WorldBossTurntableDao.Instance.SendData(request);

        wheel.OpenForm(null);
        RefreshScore();
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        if (!isShutdown) wheel.CloseForm();
    }

    /// <summary>
    /// The score is read anew as an article count, so the form holds no copy that could go stale.
    /// </summary>
    void RefreshScore() => wheel.Node.SetText(
        "Damionds/Text_Damionds", new BigNum(ArticleDao.Instance.GetArticleCount(ArticleType.WorldBossScore)).Show(isCurrency: true));
}
