namespace Tavoro;

/// <summary>Shows a damage that is given as a big number, and tells the enemies' channel of it.</summary>
public sealed class HpTxtShow : Component
{
    public void SetData(BindBigNum HurtNum)
    {
        GameEntry.BloodNum.ShowBloodNum(HurtNum.Show(isCurrency: true, isArticle: false), crit: false, Layers.BossNumbers);
        GameEntryBase.Event.Fire(this, new EnemyEventArgs(EnemyEventType.UnattackUI, HurtNum));
    }
}
