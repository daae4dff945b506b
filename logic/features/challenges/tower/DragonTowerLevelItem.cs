namespace Tavoro.Hotfix;

/// <summary>A floor of the tower. The one to fight next is lit, and bears the player's head.</summary>
sealed class DragonTowerLevelItem(Node node) : ItemRender<int>(node)
{
    public override void Update()
    {
        var isCurrent = Data == DragonTowerDao.Instance.CurrLevel;
        Node.SetActive("Bg", !isCurrent);
        Node.SetActive("Select", isCurrent);
        Node.SetText("Level", $"第{Data}层");
        if (isCurrent && ParamDao.Instance.GetRoleHead(UserDao.Instance.UserData.mIconID) is [_, ..] head)
            Node.SetImage("Select/Head", head);
    }
}
