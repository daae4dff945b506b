namespace Tavoro.Hotfix;

/// <summary>A chest, made by the layouts' template of that name.</summary>
public sealed class ChestModel
{
    readonly Animator animator;

    public ChestModel(Node node)
    {
        Node = node;
        animator = node.Find<Animator>("");
        animator.FrameEvent += _ => SetLid(isOpen: true);
    }

    public Node Node { get; }

    public void Rest() => Play("wait");

    public void Hop() => Play("jump");

    /// <summary>Lets the lid fly open; it stays so until the chest does something else.</summary>
    public void Burst() => Play("open");

    void Play(string motion)
    {
        SetLid(isOpen: false);
        animator.Play(motion);
    }

    void SetLid(bool isOpen)
    {
        Node.SetActive("Shut", !isOpen);
        Node.SetActive("Open", isOpen);
    }
}
