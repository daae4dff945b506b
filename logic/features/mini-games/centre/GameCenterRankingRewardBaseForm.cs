/*
 * Lists the prize tiers of one game and marks the one that the player has reached. The tiers come
 * from a request made at each opening, the player's standing from the menu page through
 * SetPlayerClass. Either may arrive first, so both are kept in fields and Redraw works with
 * whatever is there.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The tab with what the best so-and-so many percent of a game's ranking get; the player's tier is marked.</summary>
sealed class GameCenterRankingRewardBaseForm(Node node, int gameId) : ActivityBase(node)
{
    readonly ItemList<Tier> rewardList = new(node.Find("Scroll View"), cell => new MiniGameRankingRewardItem(cell));
    List<NetKeyValue<int, List<RewardData>>> dataList = [];
    int playerClass = GameRankingData.NoClass;
    /// <summary>
    /// Null until a standing has arrived; the title stays hidden so long.
    /// </summary>
    int? bestScore;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        GameCenterDao.Instance.CheckMiniGameRankingReward(gameId);
        Redraw();
    }

    /// <summary>Takes the player's standing, which may come before the tiers or after them.</summary>
    public void SetPlayerClass(int percent, int score)
    {
        playerClass = percent;
        bestScore = score;
        if (isOpen) Redraw();
    }

    protected override void AddEvent() =>
        Events.On<GameRankingRewards>(EventId_GameCenter, MiniGameRefreshRankingReward, reply =>
        {
            if (reply.mKey != gameId) return;
            dataList = reply.mValue ?? [];
            Redraw();
        });

    void Redraw()
    {
        // The first bound that isn't below the player's percentage wins, which relies on the tiers
        // coming best first. With bounds 1, 10 and 50, a player at 7 gets the second tier, and one
        // at 60 gets -1, so no row is marked. Without the test for a negative class, a player who
        // hasn't taken part would match the first tier.
        var classIndex = playerClass < 0 ? -1 : dataList.FindIndex(tier => tier.mKey >= playerClass);
        rewardList.Show(dataList.Select((tier, index) => new Tier(tier.mKey, tier.mValue ?? [], index == 0, index == classIndex)));
        Node.SetActive("TitleNode", bestScore != null);
        Node.SetText("TitleNode/ScoreNode/ScoreText", GameCenterRankingBaseForm.BestScore(bestScore ?? 0));
        Node.SetText("TitleNode/ClassNode/ClassText", playerClass < 0 ? "我的段位：未参与" : $"我的段位：{playerClass}%");
    }

    /// <summary>
    /// Both flags depend on the place in the whole list, so Redraw settles them and a row needs
    /// only its own Tier.
    /// </summary>
    sealed record Tier(int Percent, List<RewardData> Rewards, bool IsBest, bool IsOwn);

    sealed class MiniGameRankingRewardItem(Node node) : ItemRender<Tier>(node)
    {
        static readonly Color BestColor = new(255, 236, 106);

        readonly Text classText = node.Find<Text>("Class");
        readonly ItemList<UIGoodsData> rewards = new(node.Find("AwardScroll"), cell => new UIGoodsItem(cell));

        public override void Update()
        {
            classText.Value = $"{Data.Percent}%";
            classText.Color = Data.IsBest ? BestColor : Color.White;
            // The better the tier, the fuller the bar: 10% fills 0.9 of it. Dividing by the whole
            // number 100 would give 0 for each bound below 100.
            Node.Find<Image>("ProgressBg/Progress").Fill = 1 - Data.Percent / 100f;
            Node.SetImage("Bg", Data.IsOwn ? "MiniGame_BoxingGame/mini_dikuang_07" : "Common_9Sprite/dialog_bg_2");
            rewards.Show(Data.Rewards.Select(reward => new UIGoodsData(reward)));
            rewards.ScrollList.BackBottom();
        }
    }
}
