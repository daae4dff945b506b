/*
 * Leads a redraw through two exchanges with the server: the draw, then the choice. Each click
 * hides the buttons, starts a timer and sends a request; the Dao writes the answer into the record
 * before it notifies OnDrawn or OnChosen. These play the movement and restart the timer, which
 * ends in UpdateInfo. UpdateInfo derives cards, buttons and resting animation from the record, so
 * a form opened while a choice is pending goes straight to that choice.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Draws the current mercenary's skill of the third reincarnation anew. The player then keeps the old or takes the new.</summary>
public sealed class MercenaryThreeSkillResetForm : UIBaseForm
{
    /// <summary>How long the cards take to move, and how long an answer may take before the buttons come back.</summary>
    const float MoveSeconds = 1, AnswerSeconds = 3;

    readonly Node goClose, goReset, goSelectCurr, goSelectNew, goFx;
    readonly CurrencyCommon ownPieces;
    readonly MercenaryThreeSkillResetItem currItem, newItem;
    readonly Animator currCard, newCard;
    MercenaryItemData currMercenary = null!;
    /// <summary>
    /// The one pending call of UpdateInfo. Whoever sets a new one cancels the old first.
    /// </summary>
    Job? pause;

    public MercenaryThreeSkillResetForm(Node root)
    {
        var (info, buttons) = (root.Find("Main/Reset/Info"), root.Find("Main/Reset/Button"));
        (goClose, goFx) = (root.Find("CommonBg1/Bg/Close"), info.Find("eff_merstage_3_jiguang"));
        (goReset, goSelectCurr, goSelectNew) = (buttons.Find("Reset"), buttons.Find("Curr"), buttons.Find("New"));
        _ = new CurrencyCommon(info.Find("CommonChip"), ParamDao.Instance.MercenaryThreeCommonPiece);
        // No mercenary is known yet; OnOpen sets the article to the mercenary's own piece.
        ownPieces = new(info.Find("ThreeChip"), ParamDao.Instance.MercenaryThreeCommonPiece);
        (currItem, newItem) = (new(info.Find("Curr"), isNew: false), new(info.Find("New"), isNew: true));
        (currCard, newCard) = (currItem.Node.Add<Animator>(), newItem.Node.Add<Animator>());
        newItem.Node.Active = true;
    }

    static MercenaryThreeSkillDao Store => MercenaryThreeSkillDao.Instance;

    /// <summary>
    /// Read from the record at each use, so it is already true when OnDrawn runs.
    /// </summary>
    bool IsChoosing => currMercenary.mNewThreeSkillId > 0;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        goReset.OnClick("", OnClickReset);
        goSelectCurr.OnClick("", () => OnClickSelect(isChange: false));
        goSelectNew.OnClick("", () => OnClickSelect(isChange: true));
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Without a present skill there is nothing to redraw, so the form closes before it
        // subscribes to anything.
        if (MercenaryDao.Instance.Current is not { mThreeSkillId: > 0 } mercenary)
        {
            CloseQuietly();
            return;
        }
        currMercenary = mercenary;
        goFx.Active = false;
        ownPieces.SetData(mercenary.Info.Parent.MercenaryPiece);
        Events.On<int>(EventId_MercenaryThree, MercenaryThreeSkillReset, OnDrawn);
        Events.On<NetKeyValue<int, int>>(EventId_MercenaryThree, MercenaryThreeSkillSelect, OnChosen);
        // A refusal restores the buttons at once, without waiting for AnswerSeconds to pass.
        Events.On(EventId_MercenaryThree, MercenaryThreeSkillDao.MercenaryThreeRefused, UpdateInfo);
        Events.On(EventId_Mercenary, MercenaryChipRefresh, () => goReset.ShowResetCost(currMercenary));
        UpdateInfo();
    }

    /// <summary>Puts the form to rest, in the state that the record is in.</summary>
    void UpdateInfo()
    {
        // A refusal can arrive while the timer still runs; left alone, it would reset the cards a
        // second time, perhaps in the middle of a later movement.
        pause?.Cancel();
        ShowCards();
        Animate(IsChoosing ? "ThreeSkillEnd" : "ThreeSkillStart");
        // The two sets of buttons exclude each other. While a choice is pending the close button
        // is hidden too, which leaves keeping or taking as the ways on.
        goSelectCurr.Active = goSelectNew.Active = newItem.goFx.Active = IsChoosing;
        goClose.Active = goReset.Active = !IsChoosing;
        goReset.ShowResetCost(currMercenary);
    }

    /// <summary>
    /// The new card keeps its last content when no choice is pending, as there is no other skill to
    /// put on it.
    /// </summary>
    void ShowCards()
    {
        currItem.SetData(ThreeSkill.Of(currMercenary));
        if (IsChoosing) newItem.SetData(ThreeSkill.Of(currMercenary.mNewThreeSkillId, currMercenary.mNewThreeSkillLevel));
    }

    /// <summary>
    /// Each card has its own half of a state: "ThreeSkillEnd" plays "ThreeSkillEnd.Curr" on one and
    /// "ThreeSkillEnd.New" on the other, so a new state needs both.
    /// </summary>
    void Animate(string state)
    {
        currCard.Play($"{state}.Curr", fadeInSeconds: 0);
        newCard.Play($"{state}.New", fadeInSeconds: 0);
    }

    /// <summary>Takes the buttons away for a while.</summary>
    void Pause(float seconds)
    {
        // The close button is left as it is; OnDrawn hides it separately.
        goReset.Active = goSelectCurr.Active = goSelectNew.Active = false;
        pause?.Cancel();
        pause = Timers.After(Scope, seconds, UpdateInfo);
    }

    void OnClickReset()
    {
        if (IsChoosing || !Store.ResetCostIsEnough(currMercenary, isShowTips: true)) return;

        // The buttons go before the request is sent, so that a second tap cannot send another. If
        // no answer comes, the timer brings them back.
        Pause(AnswerSeconds);
        Store.ReqSkillReset(currMercenary.mConfigId);
        StayUntilAnswered(Constant.SocketKey.Command_MercenaryThreeSkillReset);
    }

    void OnClickSelect(bool isChange)
    {
        if (!IsChoosing) return;

        Pause(AnswerSeconds);
        Store.ReqSkillSelect(currMercenary.mConfigId, isChange);
        StayUntilAnswered(Constant.SocketKey.Command_MercenaryThreeSkillSelect);
    }

    void OnDrawn(int configId)
    {
        if (configId != currMercenary.mConfigId) return;

        // Replaces the wait for the answer: the resting state now follows one second after the
        // draw arrives, not three after the click.
        Pause(MoveSeconds);
        // The new card must carry the drawn skill before it starts to move.
        ShowCards();
        Animate("ThreeSkillMove");
        goClose.Active = false;
        goFx.Active = true;
        goFx.PlayFx(order: 1);
        SoundExtension.PlaySound(UiSound.Upgrade);
    }

    /// <summary>
    /// The record is already settled here, but the cards are not refilled: they keep the two skills
    /// that the player compared until the movement ends and UpdateInfo shows the result.
    /// </summary>
    void OnChosen(NetKeyValue<int, int> choice)
    {
        if (choice.mKey != currMercenary.mConfigId) return;

        Pause(MoveSeconds);
        newItem.goFx.Active = false;
        Animate(choice.mValue == MercenaryThreeSkillDao.TakeNew ? "ThreeSkillSelectNew" : "ThreeSkillSelectCurr");
    }
}
