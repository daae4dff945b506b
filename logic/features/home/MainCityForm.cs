namespace Tavoro.Hotfix;

/// <summary>The city, whose places lead to the features.</summary>
public sealed class MainCityForm : UIBaseForm;
