/*
 * Forwards the framework's calls on one form to the module object given at construction, which
 * gets this form in OnInit. The base step runs first in each override but OnEscape, so the module
 * acts on a form that the host has already dealt with.
 */
namespace Tavoro;

/// <summary>The one host form behind all forms of the game logic: it hands every call on to an object of the module.</summary>
public sealed class HotfixUGuiForm(IHotfixForm hotfixForm) : UGuiForm
{
    /// <summary>
    /// The module's answer alone decides whether the key is used up; the base class is not asked.
    /// </summary>
    public override bool OnEscape() => hotfixForm.OnEscape();

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        hotfixForm.OnInit(this, userData);
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Of the calls handed on here, only this one goes through Input.ApartFromClick; the base
        // step stays outside it.
        Input.ApartFromClick(() => hotfixForm.OnOpen(userData));
    }

    protected override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        hotfixForm.OnClose(isShutdown, userData);
    }

    protected override void OnPause()
    {
        base.OnPause();
        hotfixForm.OnPause();
    }

    protected override void OnResume()
    {
        base.OnResume();
        // The host's resume carries no data, so a module form gets null here and can't count on
        // what it was opened with. The same holds for OnCover.
        hotfixForm.OnResume(null);
    }

    protected override void OnCover()
    {
        base.OnCover();
        hotfixForm.OnCover(null);
    }

    protected override void OnReveal()
    {
        base.OnReveal();
        hotfixForm.OnReveal();
    }

    protected override void OnRefocus(object? userData)
    {
        base.OnRefocus(userData);
        hotfixForm.OnRefocus(userData);
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        base.OnUpdate(elapseSeconds, realElapseSeconds);
        hotfixForm.OnUpdate(elapseSeconds, realElapseSeconds);
    }

    protected override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup)
    {
        base.OnDepthChanged(uiGroupDepth, depthInUIGroup);
        hotfixForm.OnDepthChanged(uiGroupDepth, depthInUIGroup);
    }
}
