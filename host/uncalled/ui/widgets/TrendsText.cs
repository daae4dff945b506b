namespace Tavoro;

/// <summary>Types a text into the label of its node, letter by letter. A scroll view around the label follows the last line.</summary>
public sealed class TrendsText : Component
{
    const char WideSpace = '\u3000';

    string text = "";
    float progress;
    bool isTyping, suspend;
    Voice? voice;

    /// <summary>Raised when the last letter stands and the voice has ended.</summary>
    public event Action? Finished;

    /// <summary>The wide spaces before each paragraph.</summary>
    public int TextIndent { get; set; }

    /// <summary>Letters a second.</summary>
    public float ShowSpeed { get; set; } = 1;

    /// <summary>Starts typing; with a voice, at the speed that ends with it.</summary>
    public void Play(string content, Voice? audio = null)
    {
        var indent = new string(WideSpace, TextIndent);
        text = indent + content.Replace(' ', WideSpace).Replace("\n", "\n" + indent);
        progress = 0;
        isTyping = true;
        suspend = false;
        voice = audio;
        if (audio != null) ShowSpeed = text.Length / audio.Length;
        Node.Find<Text>("").Value = "";
    }

    public void Pause() => suspend = true;

    public void Recovery() => suspend = false;

    /// <summary>Leaves the label as it is, without a report.</summary>
    public void Stop() => isTyping = false;

    protected override void Update()
    {
        if (!isTyping || suspend) return;
        progress += Time.Delta * ShowSpeed;
        while (progress + 1 < text.Length && char.IsWhiteSpace(text[(int)progress + 1])) progress++;
        Node.Find<Text>("").Value = text[..Math.Min((int)progress + 1, text.Length)];
        FollowLastLine();

        if (progress < text.Length || voice is { IsPlaying: true }) return;
        isTyping = false;
        Guard.Call(Finished);
    }

    void FollowLastLine()
    {
        if (Node.GetInParents<ScrollView>() is not { } scroll) return;
        scroll.Content.Height = Node.Find<Text>("").PreferredHeight;
        scroll.Progress = Vector2.One;
    }
}
