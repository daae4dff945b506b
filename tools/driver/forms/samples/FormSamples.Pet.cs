/*
 * Opens the pet details form for one fixed pet id.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    const int Gryphon = 40026;

    public void PetInfoForm() => UI.ShowForm(UIFormId.PetInfoForm, Gryphon);
}
