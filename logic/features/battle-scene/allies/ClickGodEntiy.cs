using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The piggy bank on the field while hits are paid in gold. What comes too soon for a coin goes into the next.</summary>
public sealed class ClickGodEntiy : TargetableObject<ClickGodEntiyData>
{
    const string Appear = "appear_1", Pay = "vanish_1";
    const int Order = 40;
    const float PulseStrength = 0.12f;

    /// <summary>The least seconds between two coins.</summary>
    const float Interval = 0.2f;

    readonly Throttle interval = new(Interval);

    /// <summary>The gold that waits for the next coin.</summary>
    BigNum TempGod;

    public override void OnShow(object? userData)
    {
        base.OnShow(userData);
        TempGod = BigNum.zero;
        Node.SortingOrder = Order;
        interval.Open();
        Events.On(EventId_Battle_ClickGod, ClickGod, OnClick);
        PlayAnimation(Appear, must: false);
    }

    protected override void OnAnimationComplete(string name)
    {
        if (name == Pay) PlayAnimation(Constant.OrganismAction.Wait1, must: false);
    }

    void OnClick()
    {
        TempGod += BattleDao.Instance.Enci;
        if (!interval.TryPass()) return;

        var (coin, place) = (ReferencePool.Acquire<DropGoldData>(), Node.WorldPosition);
        coin.SetPosition(place);
        coin.Fill(
            DropGoldData.CoinType, TempGod, EnumMoneySource.EnciMoney, place, endPos: 0, DropGoldData.HomeLayId, (int)UIFormId.HomeForm);
        GameEntry.Entity.ShowDropGold(coin);
        TempGod = BigNum.zero;
        PlayAnimation(Pay, must: false);
        Node.Pulse(PulseStrength, Interval);
    }
}
