namespace Tavoro.Hotfix;

/// <summary>What the buttons of a <see cref="RewardEditorItem"/> ask for; each is named like its button.</summary>
enum EnumRewardEditorCommand { Add = 1, Editor = 2, Del = 3, Left = 4 }
