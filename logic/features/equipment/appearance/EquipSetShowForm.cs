namespace Tavoro.Hotfix;

/// <summary>Shows the hero striking in the appearances that he wears. A tap anywhere closes it.</summary>
public sealed class EquipSetShowForm(Node root) : UIBaseForm
{
    const float AttackSeconds = 0.33f;

    readonly UIHero hero = new(root.Find("bgImage/Hero"));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("Mask");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        hero.SetData(UserDao.Instance.Parts, isFront: false, Constant.OrganismAction.Wait1);
        hero.PlayAttack();
        Timers.Every(Scope, AttackSeconds, hero.PlayAttack, realTime: true);
    }
}
