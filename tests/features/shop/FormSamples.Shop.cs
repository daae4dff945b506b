/*
 * Opens the payment question as a sample whose confirmation does nothing.
 */
namespace Tavoro.Tests;

sealed partial class FormSamples
{
    public void PaymentForm() => UI.ShowPaymentForm(new("开通月卡", "确定现在开通吗？", () => { }));
}
