/*
 * Fills the property form with generated text, one entry for each of up to twelve enum names after
 * the first.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    const int Sources = 12;

    public void GMShowPropertyForm() => UI.ShowForm(UIFormId.GMShowPropertyForm,
        string.Concat(Enum.GetNames<HaveTempPropertySystemType>().Skip(1).Take(Sources).Select(source => $"系统ID：{source}\n属性Value：1.25e0\n")));
}
