namespace Tavoro.Hotfix;

/// <summary>The steps of the way into the game and out of it.</summary>
public enum LoginEventType
{
    InitResourceEnd,
    LoginIn,
    LoginOut,
    InitGameEnd,
    ReLogin,
    ChooseArea,
    EntryGameEnd,
    HideLoading,
    WeixinLogin,
    LoginSuc,
    LoginGetAllData,
    Reconnected,
    ShowHome,
}

/// <summary>The login channel of the bus.</summary>
public sealed class LoginEventArgs : ChannelEventArgs<LoginEventArgs, LoginEventType>;
