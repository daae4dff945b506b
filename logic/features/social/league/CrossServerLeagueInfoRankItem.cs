/*
 * Draws one entry of the ranking: a place, or for null Data the gap that CrossServerLeagueDao
 * inserts when the player ranks below the first ten. Update sets the look for both cases first, so
 * a row can change from one to the other.
 */
namespace Tavoro.Hotfix;

/// <summary>A place in the league, or without data the gap between the first five and the player's neighbours.</summary>
sealed class CrossServerLeagueInfoRankItem(Node node) : RankRow<CrossServerLeagueRankData?>(node)
{
    /// <summary>
    /// Kept from construction, because Update halves Node.Height for a gap and needs the full value
    /// to restore it.
    /// </summary>
    readonly float fullHeight = node.Height;

    public override void Update()
    {
        // For a gap only the child named "Null" is active; for a place, all the others are.
        foreach (var part in Node.Children) part.Active = part.Name == "Null" == (Data is null);
        (Node.Height, Node.Find<Image>("").Enabled) = Data is null ? (fullHeight / 2, false) : (fullHeight, true);
        if (Data is null) return;

        var player = Data.ToHeroInfo();
        var isOwn = player.mRoleId == UserDao.Instance.UserData.mRoleId;
        // Only the HeroInfo loses its id, after isOwn has been worked out from it; Data keeps the
        // id that OnClickButton tests.
        if (isOwn) player.mRoleId = 0;
        ShowPlayer(player);
        Place.Show(Data.mIndex);
        if (ParamDao.Instance.CrossServerLeagueRankIconPaths.ElementAtOrDefault(Data.mIndex - 1) is { } wreath)
            Node.SetImage("ImgRank", wreath);
        Node.SetImage("", RankPlace.RowSprite(Data.mIndex, isOwn));
        Node.SetActive("Me", isOwn);
        Node.SetText("Server", Data.mSreverName);
        Node.SetText("Level", $"{Data.mLevel}");
    }

    protected override void OnClickButton()
    {
        if (Data is { mRoleId: > 0 and var roleId } && roleId != UserDao.Instance.UserData.mRoleId)
            UiManager.Instance.ShowPlayerInfoForm(roleId);
    }
}
