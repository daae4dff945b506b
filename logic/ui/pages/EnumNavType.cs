namespace Tavoro.Hotfix;

/// <summary>The tab bar of a <see cref="ParentForm"/>.</summary>
public enum EnumNavType { Nothing, Top, Bottom, Top2 }
