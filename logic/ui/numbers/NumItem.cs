namespace Tavoro.Hotfix;

/// <summary>One showing of a floating text. The motion "float" of its layout's repertoire moves it.</summary>
sealed class NumItem(Node node, UIItemPool pool, string layout)
{
    const float Seconds = 1;

    public void Play(Vector2 pos, string content)
    {
        node.BringToFront();
        node.WorldPosition = pos;
        node.SetText("Content/Text", content);
        node.Find("Content").GetOrAdd<Animator>().Play("float", fadeInSeconds: 0);
        Timers.After(node.Scope, Seconds, Unspawn);
    }

    void Unspawn() => pool.HideItem(layout, node);
}
