/*
 * Writes a chat line's text and channel sign from Data, then, on a tap, looks up the link under
 * the pointer and acts on whatever Data the cell holds by then.
 */
namespace Tavoro.Hotfix;

/// <summary>One line of the chat with the sign of its channel. Its links can be tapped.</summary>
public sealed class ChatItem : ItemRender<ChatItemData>
{
    const int ChannelSignsParam = 24;

    readonly Text ChatText;
    readonly Image BgImage;

    public ChatItem(Node node) : base(node)
    {
        (ChatText, BgImage) = (node.Find<Text>("Content"), node.Find<Image>("Channel"));
        ChatText.Node.GetOrAdd<BindChatPointClick>().InitData(OnPointClick);
    }

    /// <summary>
    /// Numbers that links in the message text carry, counting on from 1, so Mall is 6; reordering
    /// them changes what a link does.
    /// </summary>
    enum LinkId { Profile = 1, Mine, FieldBoss, Puzzle, WorldBoss, Mall }

    /// <summary>Shows a line.</summary>
    public void Init(ChatItemData line) => SetData(line);

    public override void Update()
    {
        ChatText.Value = Data.mContent;
        var signs = ParamDao.Instance.GetStringValue(ChannelSignsParam).Split('|');
        // With "a|b|c", type 1 picks b; a type outside the list loads nothing.
        if (signs.ElementAtOrDefault(Data.mChatType) is { } sign) BgImage.Load(sign);
    }

    void OnPointClick()
    {
        if (!int.TryParse(ChatText.LinkAt(Input.Position), out var id)) return;

        // An id without a case, such as 7, is ignored.
        switch ((LinkId)id)
        {
            case LinkId.Profile: UiManager.Instance.ShowPlayerInfoForm(Data.mSenderId); break;
            case LinkId.Mine: GMDebug.Log("进入到对应的准备协助开采的矿"); break;
            case LinkId.FieldBoss: UiManager.Instance.AssistFieldBoss(Data.mSenderId, Data.mBossId); break;
            case LinkId.Puzzle: GMDebug.Log("进入确认交换拼图碎片的界面"); break;
            case LinkId.WorldBoss: GMDebug.Log("进入世界boss界面"); break;
            case LinkId.Mall: UiManager.Instance.ShowMallForm(); break;
        }
    }
}
