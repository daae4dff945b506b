/*
 * Fills in the story once on opening, then keeps the reward area in step with the record. A claim
 * goes to the server through the Dao, and the notification of the reward brings UpdateButton back
 * to read the outcome.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The story of the current mercenary, and the reward that one who is hired gives for reading it.</summary>
public sealed class MercenaryStoryForm : UIBaseForm
{
    readonly Node goReceived, goGetReward;

    public MercenaryStoryForm(Node root)
    {
        root.SetText("CommonBg1/Bg/Title/Text", "佣兵剧情");
        (goReceived, goGetReward) = (root.Find("Main/Story/Received"), root.Find("Main/Story/GetReward"));
        // The received mark is a button too, but serves as a label.
        goReceived.Find<Button>("").Disable();
    }

    static MercenaryDao Store => MercenaryDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        goGetReward.OnClick("", Claim);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (Store.Current is not { Info: var info } mercenary)
        {
            CloseQuietly();
            return;
        }
        Node.SetText("Main/Story/Name", info.Parent.Name);
        Node.SetImage("Main/Story/Head", info.Parent.Head);
        Node.SetTierRing("Main/Story/Ring", mercenary.mReincarnation);
        Node.SetText("Main/Story/Content", info.Parent.Story);
        // Shows the first reward alone, or an empty text if there is none.
        goGetReward.SetText("Num", info.StoryReward.FirstOrDefault()?.GetStringNum() ?? "");
        Events.On(EventId_Mercenary, MercenaryStoryGetReward, UpdateButton);
        UpdateButton();
    }

    // A claim is not shown as received before the server has said so.
    void UpdateButton()
    {
        // Hired and read shows the received mark, an unread story the claim button, and not hired
        // the stranger note. Without a current mercenary all three are off.
        goReceived.Active = Store.Current is { mIsUnlock: true, HasUnreadStory: false };
        goGetReward.Active = Store.Current is { HasUnreadStory: true };
        Node.SetActive("Main/Story/Stranger", Store.Current is { mIsUnlock: false });
    }

    void Claim()
    {
        // Hidden before the request goes out, so that a second tap cannot claim again.
        // UpdateButton shows it again if the story still counts as unread.
        goGetReward.Active = false;
        Store.ReqGetStoryReward(Store.CurrMercenary);
    }
}
