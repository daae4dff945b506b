using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The frame of a panel behind a tab of the home screen: it has the height that the panels share, and leads back.</summary>
sealed class HomePanel
{
    readonly Node node;
    readonly Button upButton;

    public HomePanel(Node node, UIBaseForm form)
    {
        this.node = node;
        upButton = node.OnClick("UpButton", () =>
        {
            HomeForm.IsUpForm = !HomeForm.IsUpForm;
            UpdateSize();
        });
        node.Find<Button>("CloseButton").Clicked += () =>
        {
            GMNotification.Push(form, EventId_Home, CloseHomeItemForm);
            form.Close();
        };
    }

    public float Height => node.Height;

    /// <summary>Takes the low or the full height; to be called at every opening, as another panel may have changed it.</summary>
    public void UpdateSize()
    {
        node.Height = ParamDao.Instance.HomeFormHeight[HomeForm.IsUpForm ? 1 : 0];
        HomeForm.ResetUpBtnImg(upButton);
        node.LayoutNow();
    }
}
