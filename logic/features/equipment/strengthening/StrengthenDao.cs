using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Prices and buys the strengthening of a part, which multiplies whatever is worn there.</summary>
public sealed class StrengthenDao : BaseDao<StrengthenDao>
{
    bool needUpdatePro;

    /// <summary>The part that is shown and strengthened.</summary>
    public EnumPart currPart { get; set; }

    /// <summary>While the page is open, a run of levels changes the power only once: when it closes.</summary>
    public bool IsPageOpen
    {
        get;
        set
        {
            field = value;
            UpdatePro();
        }
    }

    /// <summary>The strengthening of <see cref="currPart"/>.</summary>
    public int Level => EquipDao.Instance.GetPart(currPart).mStrengthen;

    public override void InitData() => On<IntKeyIntValue>(Command_Strengthen, RecStrengthen);

    public override void RstData() => needUpdatePro = false;

    /// <summary>The articles and counts for steps from a level on: stones, and at an advance advanced stones at their full price.</summary>
    public KeyValuePair<int, int>[] GetStrengthenCost(int level, bool discount, int steps = 1)
    {
        var share = discount ? (float)TempPropertyDao.Instance.GetTempPropertyValueByID(EnumPropertyType.StrengthenDiscount) : 0;
        var price = (int)MathF.Ceiling((1 - share) * StrengthenPrices.Stones(level, steps));
        KeyValuePair<int, int> stones = new((int)ArticleType.StrengthenStone, price);
        var advanced = StrengthenPrices.AdvancedStones(level, steps);
        return advanced > 0 ? [stones, new((int)ArticleType.AdvancedStone, advanced)] : [stones];
    }

    /// <summary>The levels of the larger button, which stops at an advance and at the highest level, and the stones for them.</summary>
    public int GetStrengthen10(out int num, bool discount)
    {
        var room = Math.Clamp(ParamDao.Instance.EquipStrengthenMaxLevel - Level, 0, StrengthenPrices.MostLevels);
        var steps = Enumerable.Range(Level, room).TakeWhile(from => !StrengthenPrices.IsAdvance(from)).Count();
        num = GetStrengthenCost(Level, discount, steps)[0].Value;
        return steps;
    }

    /// <summary>Buys levels for <see cref="currPart"/>, or shows where the lacking stones are got.</summary>
    public void ReqStrengthen(int level)
    {
        if (EquipDao.Instance.GetPart(currPart).mSId < 1 || !GetStrengthenCost(Level, discount: true, level).All(IsHeld)) return;
        if (WouldPassUnseenAdvance(level)) return;

        HotfixCommandHandler.Instance.AddCommand_A(new(Command_Strengthen, new NetKeyValue<EnumPart, int>(currPart, level))
        {
            AgainSend = true,
            BuysManyLevels = level > 1,
        });
    }

    // An advance takes other stones. Whoever taps on quickly must have seen that it comes next, and what it has brought.
    bool WouldPassUnseenAdvance(int levels)
    {
        var ahead = Unanswered<NetKeyValue<EnumPart, int>>(Command_Strengthen).Where(wish => wish.mKey == currPart).Sum(wish => wish.mValue);
        return ahead > 0 && StrengthenPrices.AdvancedStones(Level, ahead + levels) > 0;
    }

    static bool IsHeld(KeyValuePair<int, int> cost)
    {
        var hasOwnForm = cost.Key == (int)ArticleType.StrengthenStone;
        if (ArticleDao.Instance.ItemIsEnough(cost.Key, cost.Value, showTips: !hasOwnForm)) return true;

        if (hasOwnForm) UiManager.Instance.ShowForm(UIFormId.EquipStrengthenAdForm);
        return false;
    }

    void RecStrengthen(IntKeyIntValue reply)
    {
        if (reply.mKey < 1 || reply.mValue < 1) return;

        var part = EquipDao.Instance.GetPart(reply.mKey);
        var gained = reply.mValue - part.mStrengthen;
        part.mStrengthen = reply.mValue;
        needUpdatePro = true;
        UpdatePro();

        Push(EventId_RefreshEquipStrengthen, userData: part.Part);
        PushTaskEvent(TaskEvent.StrengthenLevels, EquipDao.Instance.GetSumStrengthenLevel());
        PushTaskEvent(TaskEvent.Strengthenings, gained);
    }

    void UpdatePro()
    {
        if (IsPageOpen || !needUpdatePro) return;

        needUpdatePro = false;
        EquipDao.Instance.UpdatePro();
    }
}
