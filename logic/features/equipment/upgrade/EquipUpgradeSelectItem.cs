namespace Tavoro.Hotfix;

/// <summary>A piece that can be chosen for an upgrade, whether it is worn or not.</summary>
sealed class EquipUpgradeSelectItem(Node node) : GearRow(node, EnumEquipInfoButtonStatus.NoBar)
{
    public override void Update()
    {
        base.Update();
        Node.SetActive("Select", Data.mSId == EquipUpgradeDao.Instance.SelectSId);
    }
}
