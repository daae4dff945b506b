using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>
/// What is seen on the field for as long as a skill, a super skill or the pig is at work, and the burst at a super skill's use.
/// The layout names each of these nodes after its skill's id.
/// </summary>
sealed class HomeSkillEffects(Node node) : HomeDisplay
{
    readonly (int SkillId, Node Look)[] looks = [.. node.Find("Running").Children.Select(look => (int.Parse(look.Name), look))];
    readonly Node pig = node.Find("Pig"), bursts = node.Find("Used");

    public override void OnOpen(Subscriptions events) => events.On<int>(EventId_User, HeroUseSSkill, Burst);

    public override void OnUpdate(float elapseSeconds)
    {
        var battle = BattleDao.Instance;
        foreach (var (id, look) in looks) look.Active = battle.GetHeroSkillState(id) || battle.CheckSSkillWork(id);
        pig.Active = battle.IsPigAttacking;
    }

    void Burst(int skillId)
    {
        if (bursts.TryFind($"{skillId}") is not { } burst) return;

        burst.Active = true;
        burst.PlayFx(order: 1, autoHide: true);
    }
}
