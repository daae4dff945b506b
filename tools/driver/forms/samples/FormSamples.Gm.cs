namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    public void GMShowPropertyForm() => UI.ShowForm(UIFormId.GMShowPropertyForm, "系统ID：User\n属性Value：1e0\n");
}
