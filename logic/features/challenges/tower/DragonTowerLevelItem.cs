namespace Tavoro.Hotfix;

/// <summary>A floor of the tower. The one to fight next is lit, and bears the player's head; until that is known, all are nameless.</summary>
sealed class DragonTowerLevelItem(Node node) : ItemRender<int>(node)
{
    public override void Update()
    {
        var (isKnown, isCurrent) = (DragonTowerDao.Instance.IsKnown, Data == DragonTowerDao.Instance.CurrLevel);
        Node.SetActive("Bg", isKnown && !isCurrent);
        Node.SetActive("Select", isCurrent);
        Node.SetText("Level", isKnown ? $"第{Data}层" : "");
        if (isCurrent && ParamDao.Instance.GetRoleHead(UserDao.Instance.UserData.mIconID) is [_, ..] head)
            Node.SetImage("Select/Head", head);
    }
}
