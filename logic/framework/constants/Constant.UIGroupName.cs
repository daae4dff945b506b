namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>The layers of forms, from below to above.</summary>
    public static class UIGroupName
    {
        public const string Default = nameof(Default);
        public const string Middle = nameof(Middle);
        public const string Top = nameof(Top);
        public const string TopTop = nameof(TopTop);
    }
}
