using System.Text;

namespace Tavoro.Hotfix;

/// <summary>A form that writes a report on some pools anew at every step.</summary>
public abstract class PoolViewer(Node root) : UIBaseForm
{
    readonly StringBuilder content = new();

    /// <summary>The label that shows the report.</summary>
    protected Text Report { get; } = root.Find<Text>("ContentNode/Scroll View/Viewport/Content/Text");

    /// <summary>How many pools there are.</summary>
    protected abstract int PoolCount { get; }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        content.Clear();
        WriteLine($"Object Pool Count : <color=green>{PoolCount}</color>");
        ShowObjectPool();
        Report.Value = content.ToString();
    }

    /// <summary>Cells with tabs between them.</summary>
    protected static string Columns(params object[] cells) => string.Join('\t', cells);

    /// <summary>Writes all that follows the count.</summary>
    protected abstract void ShowObjectPool();

    /// <summary>Adds a line to the report.</summary>
    protected void WriteLine(string line) => content.Append(line).Append('\n');
}
