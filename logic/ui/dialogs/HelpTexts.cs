namespace Tavoro.Hotfix;

/// <summary>Reads the rows of the help table.</summary>
public static class HelpTexts
{
    extension(GMHelpInfo row)
    {
        /// <summary>Its text, with the line breaks that a cell can only spell.</summary>
        public string Text => row.Desc.Replace("\\n", "\n");
    }
}
