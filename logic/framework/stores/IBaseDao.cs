namespace Tavoro.Hotfix;

/// <summary>A data store as the reset registry sees it.</summary>
public interface IBaseDao
{
    /// <summary>Returns the model to its state before a login. Subscriptions stay.</summary>
    void RstData();

    /// <summary>Sets the store up, once, on its first use.</summary>
    void InitData();
}
