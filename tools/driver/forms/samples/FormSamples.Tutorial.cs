/*
 * Opens the tutorial forms on the first hero level step and the first guide window.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;

sealed partial class FormSamples
{
    public void GuideForm()
    {
        var step = GuideDao.GetGuideInfos().First(step => step.GuideType == GuideTypes.HeroLevel);
        var target = GuideDao.Instance.GetFormObj(step.RectPath, step.TriggerFormId);
        UI.OldShowForm(UIFormId.GuideForm, new GuideUIInfo(step, [step.TalkId], target));
    }

    public void GuideShowForm()
    {
        // Queued before the form opens, because the form is passed no argument that would name the
        // window.
        GuideShowDao.Instance.NeedOpenForm.Enqueue(TableSet.Shared.All<GMGuideWindowInfo>()[0]);
        UI.ShowForm(UIFormId.GuideShowForm);
    }
}
