/*
 * Shows how a ParentForm with pages is put together. OnSetConfig asks for the common frame and the
 * navigation at the bottom, OnInit ties each ChildForm to its node, and OnOpen picks the page,
 * which therefore must have been handed to SetForms before.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;
using static Tavoro.Hotfix.Constant.Notification;

/// <summary>The form with pages that <c>docs/forms.md</c> shows, on the layout of the mines.</summary>
sealed class MiningExample : ParentForm
{
    protected override void OnSetConfig()
    {
        HasCommonBg = true;
        NavType = EnumNavType.Bottom;
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        SetForms(new MinePage(Node.Find("Main/Mining")), new PillagePage(Node.Find("Main/Pillage")));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Opens the mine page when userData names none.
        OpenFormBySystemId(Link.PageOf(userData, EnumSystemId.MercenaryMiningMine));
    }

    sealed class MinePage(Node node) : ChildForm(node, EnumSystemId.MercenaryMiningMine)
    {
        protected override void Init() => Node.OnClick("Mine/Exploit", Dig);

        /// <summary>
        /// The answer lifts the hold that IsCanSend took in Dig, so the next request needn't wait
        /// it out.
        /// </summary>
        protected override void AddEvent() => Events.On(EventId_Mining, CanSend);

        void Dig()
        {
            if (IsCanSend()) HotfixCommandHandler.Instance.AddCommand(Constant.SocketKey.Command_MiningOpenOrRefresh);
        }
    }

    sealed class PillagePage(Node node) : ChildForm(node, EnumSystemId.MercenaryMiningPillage);
}
