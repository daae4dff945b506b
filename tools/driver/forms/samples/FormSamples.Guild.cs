/*
 * Opens the guild forms, both those for choosing a guild and those for members. The member forms
 * go through ShowAsMember, which joins a guild if needed.
 */
namespace Tavoro.Driver;

using Tavoro.Hotfix;
using Tavoro.Server;

sealed partial class FormSamples
{
    public void UnionForm()
    {
        UnionListDao.Instance.SendUnionListData();
        UI.ShowForm(UIFormId.UnionForm);
    }

    public void UnionInfoShowForm()
    {
        var list = UnionListDao.Instance;
        list.SendUnionListData();
        // The second request takes its id from the list that the first one fetches, so the list
        // must have arrived by here.
        Game.Settle();
        list.SendOtherUnionListData(list.mAllUnionList[0].mUnionId);
        Game.Settle();
        UI.ShowForm(UIFormId.UnionInfoShowForm, list.CurUnionId);
    }

    public void UnionInfoForm() => ShowAsMember(UIFormId.UnionInfoForm);

    public void UnionManForm() => ShowAsMember(UIFormId.UnionManForm);

    public void UnionTransferForm() => ShowAsMember(UIFormId.UnionTransferForm);

    public void UnionAltarForm() => ShowAsMember(UIFormId.UnionAltarForm);

    public void UnionShopForm() => ShowAsMember(UIFormId.UnionShopForm);

    public void UnionBossShowForm() => ShowAsMember(UIFormId.UnionBossShowForm);

    public void UnionBossForm() => ShowAsMember(UIFormId.UnionBossForm, UnionRules.OrdinaryBoss);

    void ShowAsMember(UIFormId form, object? data = null)
    {
        Game.OnServer(player =>
        {
            // An existing membership is kept; otherwise the player enters the area's first guild,
            // so the area must have at least one.
            if (Guilds.Of(player) is null) Guilds.Admit(player, Guilds.InArea(player.World, player.Role.AreaId)[0]);
        });
        Game.Settle();
        UI.ShowForm(form, data);
    }
}
