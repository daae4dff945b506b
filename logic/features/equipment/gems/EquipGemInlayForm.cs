/*
 * Lists the gems that fit GemDao.currPart, one EquipGemInlayItem for each level. The caller must
 * set the part and slot in GemDao first; gem events then redraw the rows.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The choice of a gem for the slot that <see cref="GemDao"/> names, with one row for each level.</summary>
public sealed class EquipGemInlayForm : UIBaseForm
{
    readonly ScrollView view;
    readonly ItemGroup<GMGemInfo> rows;

    public EquipGemInlayForm(Node node)
    {
        view = node.Find<ScrollView>("Main/Scroll View");
        rows = new(view.Content.Find("EquipGemInlayItem"), row => new EquipGemInlayItem(row));
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Events.On(EventId_EquipGem, rows.Refresh);

        var gems = GemDao.Instance;
        // A level that this part lacks gives null, which OfType drops: with levels 1, 2 and 4 out
        // of four, three rows appear.
        rows.Show(Enumerable.Range(1, GemDao.GemMaxLevel()).Select(level => gems.GetConfig(gems.currPart, level)).OfType<GMGemInfo>());
        view.JumpTo(Vector2.Zero);
    }
}
