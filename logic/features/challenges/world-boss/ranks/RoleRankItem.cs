namespace Tavoro.Hotfix;

/// <summary>A player in the world boss's ranking; a tap on a row of the list opens the profile.</summary>
sealed class RoleRankItem(Node node, bool isMy) : ItemRender<GMWorldBossData.UserData>(node)
{
    readonly WorldBossRankLine line = new(node, isMy);
    readonly PlayerLabel player = new(node);

    public override void Update()
    {
        var isOwn = Data.mRoleId == UserDao.Instance.UserData.mRoleId;
        line.Show(Data.mRank, WorldBossDao.Instance.Roles?.Length ?? 0, Data.mDamage, Data.mRewards, isOwn);
        player.Show(HeroInfo.Of(isOwn ? 0 : Data.mRoleId, Data.mRoleName, Data.mIconID, Data.mFrame, Data.mMedal));
    }

    protected override void OnClickButton()
    {
        if (!isMy) UiManager.Instance.ShowPlayerInfoForm(Data.mRoleId);
    }
}
