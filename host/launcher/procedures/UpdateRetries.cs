namespace Tavoro;

/// <summary>Tries a stage of the update again a few times, and then offers the player one more round or the old version.</summary>
/// <param name="playOn">Leaves the update for another start.</param>
sealed class UpdateRetries(Action playOn)
{
    const int MaxRetryTime = 3;

    int RetryTime;

    public void Reset() => RetryTime = 0;

    /// <param name="message">What the player reads when the network is to blame.</param>
    public void AfterFailure(string message, Action again, UpdateObstacle obstacle = UpdateObstacle.Network)
    {
        if (RetryTime++ < MaxRetryTime)
        {
            again();
            return;
        }

        Reset();
        var explanation = obstacle switch
        {
            UpdateObstacle.Content => $"{message}\n更新内容未通过校验",
            UpdateObstacle.Disk => "更新内容无法保存\n请检查磁盘空间和访问权限",
            _ => message,
        };
        ConfirmForm.Show(explanation, "重试", "暂不更新", retries => (retries ? again : playOn)());
    }
}
