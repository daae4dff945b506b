/*
 * Keeps the fold state in the notice's own mIsShow, so Update can lay out the row from its data
 * alone. Fold flips that flag, slides the row's height to match and ends in Update.
 */
namespace Tavoro.Hotfix;

/// <summary>An announcement: a tap on its title folds or unfolds its text, which counts as reading it.</summary>
sealed class NoticeItem : ItemRender<GameNoticeItemData>
{
    const float FxTime = 0.3f, TextPadding = 46;

    readonly Node header, textBox;
    readonly Text text;
    Tween? folding;

    public NoticeItem(Node node) : base(node)
    {
        (header, textBox, text) = (node.OnClick("Info", Fold).Node, node.Find("Content"), node.Find<Text>("Content/Content"));
        node.Clips = true;
    }

    float FullHeight => header.Height + (Data.mIsShow ? textBox.Height : 0);

    public override void Update()
    {
        header.SetText("Title", Data.mTitle);
        text.Value = Data.mContent;
        // Must precede Node.Height, as FullHeight reads it: a header of 80 and text of 100 give
        // 226 unfolded, 80 folded.
        textBox.Height = text.PreferredHeight + TextPadding;
        Node.Height = FullHeight;
        textBox.Active = Data.mIsShow;

        var arrow = header.Find<Image>("Arrow");
        arrow.Load(Data.mIsShow ? "Notice/ggao_icon_up" : "Notice/ggao_icon_down");
        arrow.Node.Scale = new(1, Data.mIsShow ? -1 : 1);
        UpdateRedDot();
    }

    public void UpdateRedDot() => header.SetActive("RedDot", Data is { mIsShow: false, mIsRead: false });

    void Fold()
    {
        Data.mIsShow = !Data.mIsShow;
        // Needed when folding too: the text stays while the row shrinks, and the final Update
        // hides it.
        textBox.Active = true;
        if (Data.mIsShow) NoticeDao.Instance.ReqNoticeRead(Data.mId);

        // Starting from the present height lets a tap in mid-motion reverse without a jump.
        var from = Node.Height;
        folding?.Cancel();
        folding = Tween.Start(Scope, FxTime, part => Node.Height = float.Lerp(from, FullHeight, part)).Then(Update);
    }
}
