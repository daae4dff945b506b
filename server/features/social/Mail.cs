namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The mailbox of a role: the way for goods to reach somebody who may be offline.</summary>
[Saved<MailData>("mailbox")]
static partial class Mail
{
    public const int Capacity = 100;

    const long KeptMilliseconds = 30 * TimeSpan.MillisecondsPerDay;

    /// <summary>The expiry of a mail whose owner has not been online since it came.</summary>
    const long NotStarted = 0;

    /// <summary>The saved mailbox, newest first, without what has expired.</summary>
    public static MailData Box(Player player)
    {
        var box = player.State<MailData>();
        box.mMailItemDatas.RemoveAll(mail => mail.mExpireTime != NotStarted && mail.mExpireTime <= player.Now);
        return box;
    }

    /// <summary>Sends the mail whose "title|text" is a row of the parameter table, with values for its {0} and {1}.</summary>
    public static void Send(Player player, int textParam, IEnumerable<RewardData> goods, params object[] values)
    {
        var parts = player.Params.GetStringValue(textParam).Split('|', 2);
        Send(player, string.Format(parts[0], values), string.Format(parts[1], values), goods);
    }

    /// <summary>Sends a mail; a resident gets none. It cannot carry gold, MP or the pig's attack.</summary>
    public static void Send(Player player, string title, string text, IEnumerable<RewardData> goods)
    {
        if (player.IsResident) return;

        var mail = new MailItemData
        {
            mId = $"{++player.World.Shared<Numbers>().Last}",
            mTitle = title,
            mContent = text,
            mGoodsDatas = [.. goods.Where(reward => reward.nums != 0).Select(reward => Attachment(player, reward))],
            mSendTime = player.Now,
            mExpireTime = player.IsOnline ? player.Now + KeptMilliseconds : NotStarted,
        };
        var box = Box(player);
        if (box.mMailItemDatas.Count >= Capacity) MakeRoom(player, box.mMailItemDatas);
        box.mMailItemDatas.Insert(0, mail);
        if (player.IsOnline) player.Push(Command_AllMail, box);
        player.Raise(new MailArrived());
    }

    /// <summary>What claiming a mail pays.</summary>
    public static IEnumerable<RewardData> GoodsOf(MailItemData mail) =>
        mail.GoodsDatas.Select(goods => new RewardData(0, goods.mGoodsId, goods.mCount));

    // Last, for the mails that others send at a login.
    [On(Order = int.MaxValue)]
    static void StartExpiry(Player player, LoggingIn _) => StartExpiry(player);

    [On]
    static void StartExpiry(Player player, Entered _) => StartExpiry(player);

    static void StartExpiry(Player player)
    {
        foreach (var mail in Box(player).mMailItemDatas.Where(mail => mail.mExpireTime == NotStarted))
            mail.mExpireTime = player.Now + KeptMilliseconds;
    }

    static MailGoodsData Attachment(Player player, RewardData reward)
    {
        var goods = player.Tables.Row<GMGoodsInfo>(Rewards.IdOf(reward));
        if (reward.nums < 0 || Rewards.IsCreditedByClient(goods))
            throw new ArgumentException($"A mail cannot carry {reward.nums} of goods {goods.Id}.");

        var articleId = Inventory.Keeps(player, goods.Id) ? goods.Id : 0;
        return new() { mId = articleId, mType = goods.GoodsType, mCount = reward.nums, mGoodsId = goods.Id };
    }

    // The oldest mail that holds nothing goes. When all hold goods, the oldest hands its own on to the next, so that none are lost.
    static void MakeRoom(Player player, List<MailItemData> mails)
    {
        var leaving = mails.FindLast(mail => !mail.IsClaimable);
        if (leaving is null)
        {
            leaving = mails[^1];
            var heir = mails[^2];
            heir.mGoodsDatas = [.. Merged([heir, leaving]).Select(reward => Attachment(player, reward))];
        }

        mails.Remove(leaving);
    }

    /// <summary>The goods of some mails, with one entry for each kind.</summary>
    static List<RewardData> Merged(List<MailItemData> mails) =>
    [
        .. mails.SelectMany(GoodsOf)
            .GroupBy(reward => reward.gid, (id, same) => new RewardData(0, id, int.CreateSaturating(same.Sum(one => (long)one.nums)))),
    ];

    [Saved("mail-numbers")]
    sealed class Numbers
    {
        public long Last;
    }
}

/// <summary>Raised for a role, online or not, when a mail has been put into its box.</summary>
sealed record MailArrived;
