/*
 * Derives a role's grade from one saved total of points. Payments, sign-ins, daily tasks and
 * delivered goods all end in AddPoints, which raises the total, grants what new grades bring and
 * pushes the full record. Standing turns the total into a grade whenever one is needed, and claims
 * and packs are checked against it. Packs for diamonds or gold go through Buy, those for real
 * money through Offer and CountOrder, and both paths meet in CountPurchase, which keeps the
 * limits.
 */
namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The VIP grades, which points from payments and from daily play raise for good, and the packs that each grade may buy.</summary>
static class Membership
{
    const int PointsParam = 1901, FramesParam = 3362;
    const int PointGoods = 257;
    const int GradeTooLow = 41001;

    /// <summary>A role's grade; 0 for none.</summary>
    public static int Grade(Player player) => Standing(player).Grade;

    /// <summary>Adds points. Each grade that they reach gives its badge, and some a frame.</summary>
    public static void AddPoints(Player player, long points)
    {
        var (member, former) = (player.State<Member>(), Grade(player));
        // The sum is a long and is cut at the total of all grades before the cast, so a large gain
        // cannot overflow the int. At the cap Standing returns the top grade with 0 points left.
        member.Points = (int)Math.Min(member.Points + points, Grades(player).Sum(row => row.Point));

        var frames = player.Params.GetKeyValArrayValue<int, int>(FramesParam).ToDictionary();
        // The former grade was read before the points changed. From grade 1 to 3 this is Range(2,
        // 2), so 2 and 3; without a rise it is empty. A falling grade would give a negative count,
        // which throws.
        foreach (var grade in Enumerable.Range(former + 1, Grade(player) - former))
        {
            Avatars.GrantBadge(player, grade);
            if (frames.TryGetValue(grade, out var frame)) Avatars.GrantFrame(player, frame);
        }
        PushRecord(player);
    }

    [Command(Command_VipAllData, ReadOnly = true)]
    static VipData Record(Player player)
    {
        var (member, (grade, points)) = (player.State<Member>(), Standing(player));
        return new()
        {
            mGrade = grade,
            mCurrPoint = points,
            mPointExchange = Rates(player).Yuan,
            mVipGiftBagDataList = [.. player.Tables.All<GMVipStoreInfo>().Select(row => Pack(player, row))],
            mVipGradeDataList = [.. Grades(player).Select(row => Describe(row, BoxOf(player, row.Id)))],
            mEveryDayReward = Tool.GetRewards(player.Tables.Row<GMVipSystemInfo>(Math.Max(grade, 1)).EveryDayReward),
            mIsEveryDayReward = member.PresentTakenOn != player.World.Today,
            mLastRefreshDataTimer = player.Now,
        };
    }

    [Command(Command_VipGetBoxReward)]
    static GetBoxData ClaimBox(Player player, NetIntValue grade)
    {
        var row = player.Tables.Demand<GMVipSystemInfo>(grade.Value);
        Refusal.Unless(row.Id <= Grade(player), GradeTooLow);
        // Add returns false when the grade is already in the set, so it checks and marks in one
        // step. It must follow the grade test, or a refused claim would mark the box.
        Refusal.Unless(player.State<Member>().Boxes.Add(row.Id), ErrorCode.AlreadyClaimed);

        Rewards.Give(player, row.FirstReward);
        PushRecord(player);
        return new(VipDao.Accepted, row.Id, VipGradeData.Claimed);
    }

    [Command(Command_VipGetEveryDayReward)]
    static NetIntValue ClaimPresent(Player player)
    {
        var (member, row) = (player.State<Member>(), player.Tables.Find<GMVipSystemInfo>(Grade(player)));
        // A grade without a row in the table, such as 0 for a role with too few points, ends here.
        Refusal.Unless(row != null, GradeTooLow);
        Refusal.Unless(member.PresentTakenOn != player.World.Today, ErrorCode.AlreadyClaimed);

        member.PresentTakenOn = player.World.Today;
        Rewards.Give(player, row.EveryDayReward);
        PushRecord(player);
        return new(VipDao.Accepted);
    }

    [Command(Command_VipBuyGiftBag)]
    static BuyGiftBagData Buy(Player player, NetIntValue packId)
    {
        var row = player.Tables.Find<GMVipStoreInfo>(packId.Value);
        Refusal.Unless(row is { CostType: VipDao.ForDiamonds or VipDao.ForGold }, Catalogue.NotOnSale);
        Refusal.Unless(row.Type <= Grade(player), GradeTooLow);
        Refusal.Unless(Pack(player, row).mLimitNum > 0, Catalogue.SoldOut);

        if (row.CostType == VipDao.ForGold) Heroes.PayGold(player, new(row.Cost, 0));
        else Inventory.Take(player, ArticleType.Diamond, row.Cost);
        Rewards.Give(player, row.EveryDayGift);
        CountPurchase(player, row);
        return new(VipDao.Accepted, row.Id, Pack(player, row));
    }

    [On]
    static void Offer(Player player, GoodsAsked asked)
    {
        if (PackOfOrder(player, asked.Id) is not { } row || row.Type > Grade(player)) return;

        asked.Goods = new()
        {
            mId = row.BuyId,
            mName = row.Name,
            mPrizes = Tool.GetRewards(row.EveryDayGift),
            mCostType = PrizesData.RealMoney,
            mPrice = row.Cost,
            mLimit = Pack(player, row).mLimitNum,
        };
    }

    [On]
    static void CountOrder(Player player, Sold sold)
    {
        if (PackOfOrder(player, sold.Goods.mId) is { } row) CountPurchase(player, row);
    }

    /// <summary>
    /// The cast comes before the multiplication, so the product is worked out as a long.
    /// </summary>
    [On]
    static void CreditPayment(Player player, Paid paid) => AddPoints(player, (long)paid.Yuan * Rates(player).Yuan);

    [On]
    static void CreditPlay(Player player, Progressed done)
    {
        if (done.EventId == TaskEvent.SignIns) AddPoints(player, done.Amount * Rates(player).SignIn);
        if (done.EventId == TaskEvent.DailyTasksClaimed) AddPoints(player, done.Amount * Rates(player).DailyTask);
    }

    [On]
    static void TakePoints(Player player, Delivery delivery)
    {
        if (delivery.Goods.Id != PointGoods) return;

        delivery.IsTaken = true;
        AddPoints(player, delivery.Count);
    }

    [On]
    static void CatchUp(Player player, EventsStale _) => PushRecord(player);

    static void PushRecord(Player player)
    {
        if (player.IsOnline) player.Push(Command_VipAllData, Record(player));
    }

    /// <summary>
    /// Takes the price of each grade off the total until one cannot be paid. With prices of 100,
    /// 300 and 500 and a total of 450, grade 1 leaves 350, grade 2 leaves 50 and grade 3 is out of
    /// reach, so the result is (2, 50).
    /// </summary>
    static (int Grade, int PointsInside) Standing(Player player)
    {
        var (grade, points) = (0, player.State<Member>().Points);
        // TakeWhile tests each row only when the loop asks for it and so sees the reduced points;
        // making a list first would compare each row with the full total. The rows must come in
        // rising order of grade.
        foreach (var row in Grades(player).TakeWhile(row => points >= row.Point))
        {
            grade = row.Id;
            points -= row.Point;
        }

        return (grade, points);
    }

    static int BoxOf(Player player, int grade) =>
        player.State<Member>().Boxes.Contains(grade) ? VipGradeData.Claimed : grade <= Grade(player) ? VipGradeData.Claimable : 0;

    /// <summary>
    /// EveryDayGift must be a single number in this table, or int.Parse throws; the store table has
    /// a column of the same name that is read as rewards.
    /// </summary>
    static VipGradeData Describe(GMVipSystemInfo row, int box) => new()
    {
        mId = row.Id,
        mIsBoxReward = box,
        mGiftBagId = int.Parse(row.EveryDayGift),
        mProperty = [.. Tavoro.StringUtils.GetKeyValArray<int, string>(row.VipProperty)
            .Select(bonus => new VIPPropertyData(bonus.Key, bonus.Value))],
    };

    static VipGiftBagData Pack(Player player, GMVipStoreInfo row) => new()
    {
        mId = row.Id,
        mBuyId = row.BuyId,
        mLimitType = row.LimitType,
        mTotalBuyCnt = row.Limit,
        mLimitNum = Math.Max(0, row.Limit - Bought(player, row)),
    };

    static int Bought(Player player, GMVipStoreInfo row) =>
        player.State<Member>().Purchases.GetValueOrDefault(row.Id)?.At(player.Now) ?? 0;

    /// <summary>
    /// A limit type other than Daily counts by the week. The old tally is read as of now, raised by
    /// one and stored with the end of the current period.
    /// </summary>
    static void CountPurchase(Player player, GMVipStoreInfo row)
    {
        var today = player.World.Today;
        var period = row.LimitType == VipGiftBagData.Daily ? Period.DayOf(today) : Period.WeekOf(today);
        player.State<Member>().Purchases[row.Id] = new(Bought(player, row) + 1, period.End);
        PushRecord(player);
    }

    static GMVipStoreInfo? PackOfOrder(Player player, int goodsId) =>
        player.Tables.All<GMVipStoreInfo>().FirstOrDefault(row => row.CostType == VipDao.ForYuan && row.BuyId == goodsId);

    static IReadOnlyList<GMVipSystemInfo> Grades(Player player) => player.Tables.All<GMVipSystemInfo>();

    /// <summary>
    /// The parameter needs at least three numbers, in this order.
    /// </summary>
    static (int Yuan, int SignIn, int DailyTask) Rates(Player player)
    {
        var points = player.Params.GetArrayValue<int>(PointsParam);
        return (points[0], points[1], points[2]);
    }

    [Saved("membership")]
    sealed class Member
    {
        /// <summary>All that were ever gained, up to the top grade.</summary>
        public int Points;

        /// <summary>The grades whose box is claimed.</summary>
        public HashSet<int> Boxes = [];

        /// <summary>
        /// Starts at the earliest date, so a first present is not held back.
        /// </summary>
        public DateOnly PresentTakenOn;

        /// <summary>By the pack.</summary>
        public Dictionary<int, PurchaseTally> Purchases = [];
    }
}
