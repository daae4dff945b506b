namespace Tavoro.Hotfix;

/// <summary>The poster of a game, or the last row, which promises more.</summary>
sealed class GameCenterMenuItem : ItemRender<GameCenterMenuItem.Entry>
{
    const int LastShownRank = 99;

    public GameCenterMenuItem(Node node) : base(node) => node.OnClick("GameNode/Mask/Bg", OnClick);

    EnumSystemId systemId => ActivityDao.Instance.ToSystenId(Data.GameId);

    public override void Update()
    {
        Node.SetActive("NoGameNode", Data.GameId < 1);
        Node.SetActive("GameNode", Data.GameId > 0);
        if (Data.GameId < 1) return;

        var feature = HotfixGameEntry.DataTable.Find<GMSystemInfo>((int)systemId);
        Node.SetText("GameNode/Word", feature?.Name ?? "");
        Node.SetImage("GameNode/Mask/Bg", feature?.Icon);
        Node.Find("GameNode/Mask").Grey = Node.Find("GameNode/Lock").Active = !SystemDao.Instance.SystemIsOpen(systemId);
        Node.SetActive("GameNode/RankNode", Data.Own != null);
        Node.SetActive("GameNode/ScoreNode", Data.Own != null);
        Node.SetText("GameNode/RankNode/Rank", Data.Own?.mRank is >= 1 and <= LastShownRank ? $"{Data.Own.mRank}" : RankPlace.Unranked);
        Node.SetText("GameNode/ScoreNode/Score", $"{Data.Own?.mScore}");
    }

    /// <summary>Opens the page from which the newest program is fetched.</summary>
    public static void GotoUpdateApp() => Entrances.Download();

    void OnClick()
    {
        if (Data.GameId == GameCenterDao.MergeFruit && !ProgramVersion.Allows(Constant.CodeVersion.MergeFruit)) return;
        UiManager.Instance.OnGotoForm((UIFormId)systemId);
    }

    /// <summary>A game with the player's row in it, once that is known; game 0 is none.</summary>
    public readonly record struct Entry(int GameId, GameRankingData? Own);
}
