/*
 * Opens the mini game ticket form for the boxing ticket.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    public void MiniGameTicketForm() => UI.ShowForm(UIFormId.MiniGameTicketForm, ArticleType.BoxingTicket);
}
