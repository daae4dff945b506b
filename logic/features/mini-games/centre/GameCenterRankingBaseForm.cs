namespace Tavoro.Hotfix;

/// <summary>The tab with a game's ranking and the player's own place in it.</summary>
sealed class GameCenterRankingBaseForm(Node node) : ActivityBase(node)
{
    readonly ItemList<GameRankingData> rankList = new(node.Find("Scroll View"), cell => new MiniGameRankingItem(cell));
    GameFullRankingData? dataList;

    /// <summary>The line with the player's best score.</summary>
    public static string BestScore(int score) => $"最大得分：<color=#90f790>{score}</color>";

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        Redraw();
    }

    /// <summary>Takes a ranking, to be shown now or when the tab is next open.</summary>
    public void SetData(GameFullRankingData ranking)
    {
        dataList = ranking;
        if (isOpen) Redraw();
    }

    void Redraw()
    {
        rankList.Show(dataList?.mRankList ?? []);
        Node.SetActive("ScoreText", dataList != null);
        Node.SetActive("RankingContent", dataList != null);
        if (dataList?.mPlayerRankData is not { } own) return;

        Node.SetText("ScoreText", BestScore(own.mScore));
        Node.SetText("RankingContent/RankingText", $"我的排名：{(own.mScore == 0 ? RankPlace.Unranked : own.mRank)}");
    }

    sealed class MiniGameRankingItem(Node node) : RankRow<GameRankingData>(node)
    {
        public override void Update()
        {
            Place.Show(Data.mRank);
            ShowPlayer(HeroInfo.Of(Data.mRoleId, Data.mName, Data.mHeadId, Data.mFrame, Data.mMedal));
            var isOwn = Data.mRoleId == UserDao.Instance.UserData.mRoleId;
            Node.SetImage("Bg", isOwn ? "MiniGame_GameCenter/mini_paihangkuang_01" : "MiniGame_GameCenter/mini_paihangkuang_04");
            Node.SetText("Score", $"{Data.mScore}");
        }
    }
}
