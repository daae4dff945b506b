using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The end of a game: it reports the score, waits for the points, counts them up, and leads back to the menu.</summary>
sealed class GameResultPanel(Node node, GameCenterEntryBaseForm mainForm)
{
    const float SecondsBeforeWaiting = 0.5f, SecondsBeforeCounting = 0.3f, CountingSeconds = 1, FadeSeconds = 0.2f;
    const int CountingSound = 14103;

    readonly Text resultScore = node.Find<Text>("FlagContent/ResultScoreContent/ResultScore");
    readonly Text resultPoint = node.Find<Text>("FlagContent/ResultPointContent/ResultPoint");
    Phase phase;
    Voice? counting;
    int score;

    /// <summary>What the server has paid; null until it has said.</summary>
    int? getPoint;

    enum Phase { Resting, WaitingForPoints, Counting, Done }

    /// <summary>Hears the server's answers for as long as the page's subscriptions last.</summary>
    public void Listen(Subscriptions events) =>
        events.On<NetIntValue>(EventId_GameCenter, MiniGameResult, reply => getPoint = reply.Value);

    public void Hide()
    {
        node.Active = false;
        phase = Phase.Resting;
        SoundExtension.StopSound(ref counting);
    }

    /// <summary>Sends the score; the panel may be shown later.</summary>
    public void Report(int finalScore)
    {
        score = finalScore;
        getPoint = null;
        GameCenterDao.Instance.FinishGame(mainForm.GameId, score);
    }

    public void Show()
    {
        node.Active = true;
        node.Alpha = 0;
        node.FadeTo(1, FadeSeconds);
        node.Find("FlagContent").Pulse(0.08f, 2 * FadeSeconds);
        Routines.Start(node.Scope, ShowResult());
    }

    /// <summary>A tap offers to skip the wait, ends the counting, and at last leaves.</summary>
    public void Tap()
    {
        if (phase == Phase.WaitingForPoints) UiManager.Instance.ShowTipsForm("注意", "得分上传未完成\n是否跳过？", SkipWaiting);
        else if (phase == Phase.Counting) phase = Phase.Done;
        else if (phase == Phase.Done) mainForm.ToMenu();
    }

    void SkipWaiting()
    {
        if (phase == Phase.WaitingForPoints) phase = Phase.Counting;
    }

    IEnumerator<Wait> ShowResult()
    {
        Write(score, 0);
        yield return Wait.Seconds(SecondsBeforeWaiting);
        if (getPoint is null)
        {
            resultPoint.Value = "正在获取";
            phase = Phase.WaitingForPoints;
        }

        while (getPoint is null && phase == Phase.WaitingForPoints) yield return Wait.NextFrame;

        // Nobody is to be asked any longer whether to skip the wait.
        if (phase == Phase.WaitingForPoints) UiManager.Instance.CloseFormIfOpen(UIFormId.TipsForm);
        phase = Phase.Counting;
        var points = getPoint ?? 0;
        for (var part = -SecondsBeforeCounting / CountingSeconds; points > 0 && part < 1 && phase == Phase.Counting;)
        {
            if (part >= 0) counting ??= SoundExtension.PlaySound(CountingSound);
            Write(float.Lerp(score, 0, Math.Max(0, part)), points * Math.Max(0, part));
            yield return Wait.NextFrame;
            part += Time.Delta / CountingSeconds;
        }
        SoundExtension.StopSound(ref counting);
        Write(0, points);
        phase = Phase.Done;
    }

    void Write(float scoreLeft, float points)
    {
        resultScore.Value = $"{scoreLeft:0}";
        resultPoint.Value = $"{points:0}";
    }
}
