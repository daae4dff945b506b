/*
 * Opens the hero skill and flying sheep reward forms with fixed arguments, changing no player
 * data.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    public void HeroSkillInfoForm() => UI.ShowForm(UIFormId.HeroSkillInfoForm, HeroSkillType.HeroSkill2);

    public void FlySheepRewardForm() => UI.ShowForm(UIFormId.FlySheepRewardForm, """[{"gid":1,"nums":50}]""");
}
