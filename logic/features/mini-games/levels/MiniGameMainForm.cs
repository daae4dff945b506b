namespace Tavoro.Hotfix;

/// <summary>The base of a game that is played level by level: its music, and the ways in which a level ends.</summary>
public abstract class MiniGameMainForm : UIBaseForm
{
    const int BgMusicId = 10;

    /// <summary>The game's form that is open now.</summary>
    public static MiniGameMainForm? MiniGameInstance { get; private set; }

    /// <summary>The level being played.</summary>
    public int levelId { get; protected set; }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        MiniGameInstance = this;
        SoundExtension.PlaySound(BgMusicId);
    }

    public override void OnClose(bool isShutdown, object? userData)
    {
        base.OnClose(isShutdown, userData);
        if (MiniGameInstance == this) MiniGameInstance = null;
        SceneMusic.Resume(isShutdown);
    }

    /// <summary>Starts the lost level again, free of charge.</summary>
    public void Revive() => ResetMap();

    /// <summary>Leaves the game, won or given up; the server hears nothing of it.</summary>
    public void Exit() => Close();

    /// <summary>Leaves a level that is not won.</summary>
    public void GiveUp() => Exit();

    /// <summary>Builds the level anew.</summary>
    public abstract void ResetMap();

    /// <summary>Ends the level with its reward, or with the offer of another try.</summary>
    public virtual void GameOver(bool succeed)
    {
        var ui = UiManager.Instance;
        if (succeed) ui.ShowUnasked(() => ui.ShowForm(UIFormId.MiniGameResultForm, levelId));
        else ui.ShowUnasked(() => ui.ShowForm(UIFormId.MiniGameReviveForm));
    }
}
