namespace Tavoro;

/// <summary>A form of the game logic, as the host drives it. The host's own step comes before each of these calls.</summary>
public interface IHotfixForm
{
    /// <summary>Called once, with the host form that stands for this object.</summary>
    void OnInit(HotfixUGuiForm uiFormLogic, object? userData);

    void OnOpen(object? userData);

    void OnClose(bool isShutdown, object? userData);

    void OnPause();

    void OnResume(object? userData);

    void OnCover(object? userData);

    void OnReveal();

    void OnRefocus(object? userData);

    void OnUpdate(float elapseSeconds, float realElapseSeconds);

    void OnDepthChanged(int uiGroupDepth, int depthInUIGroup);

    /// <summary>The player has pressed Escape, and no form above wanted it. False leaves it to those below.</summary>
    bool OnEscape();
}
