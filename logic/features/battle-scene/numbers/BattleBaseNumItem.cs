namespace Tavoro.Hotfix;

/// <summary>A floating number, on the root of its layout. A motion moves the layout's "Content"; after a second it switches off.</summary>
abstract class BattleBaseNumItem : Component
{
    const float Seconds = 1, Slack = 1e-4f;

    double shownAt;

    /// <summary>Raised when its second is over.</summary>
    public event Action? Ended;

    /// <summary>Spends the rest of its second unseen.</summary>
    public void GiveWay() => Node.TryFind("Content")?.Active = false;

    protected void Show(Vector2 canvasPoint, string motion, string textPath, string text)
    {
        Node.Active = true;
        Node.Position = canvasPoint;
        shownAt = Time.Now;
        Node.BringToFront();
        Node.Find<Text>(textPath).Value = text;

        var content = Node.Find("Content");
        content.Active = true;
        content.GetOrAdd<Animator>().Play(motion, fadeInSeconds: 0);
    }

    protected override void Update()
    {
        if (Time.Now - shownAt + Slack < Seconds) return;

        Node.Active = false;
        Ended?.Invoke();
    }
}

/// <summary>The damage of a blow, plain or critical.</summary>
sealed class HotfixDamageNumItem : BattleBaseNumItem
{
    const string PlainText = "Content/Text", CritText = "Content/CritText";

    public void Init(Vector2 canvasPoint, string num, bool crit, int sort)
    {
        Node.SortingOrder = sort;
        Node.SetActive(PlainText, !crit);
        Node.SetActive(CritText, crit);
        Show(canvasPoint, crit ? "crit" : "normal", crit ? CritText : PlainText, num);
    }
}

/// <summary>The damage of a hard blow on a boss that fills the screen.</summary>
sealed class HotfixHardBlowNumItem : BattleBaseNumItem
{
    const float HardestScale = 1.5f;

    public void Init(Vector2 canvasPoint, string num, bool isHardest, int sort)
    {
        Node.SortingOrder = sort;
        Node.Scale = new(isHardest ? HardestScale : 1);
        Show(canvasPoint, "normal", "Content/Text", num);
    }
}

/// <summary>The damage of a critical blow in critical time.</summary>
sealed class HotfixCritNumItem : BattleBaseNumItem
{
    public void Init(Vector2 canvasPoint, string num) => Show(canvasPoint, "crit", "Content/Text", num);
}

/// <summary>The damage of a blow of the shadow.</summary>
sealed class HotfixShadowNumItem : BattleBaseNumItem
{
    public void Init(Vector2 canvasPoint, string num) => Show(canvasPoint, "normal", "Content/Text", num);
}

/// <summary>The count of taps in a row.</summary>
sealed class HotfixDoubleHitNumItem : BattleBaseNumItem
{
    public void Init(Vector2 canvasPoint, int num) => Show(canvasPoint, "combo", "Content/Text", $"连击 {num}");
}
