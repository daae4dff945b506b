namespace Tavoro;

/// <summary>Tries a stage of the update again a few times, and then offers the player one more round or the old version.</summary>
/// <param name="playOn">Leaves the update for another start.</param>
sealed class UpdateRetries(Action playOn)
{
    const int MaxRetryTime = 3;

    int RetryTime;

    public void Reset() => RetryTime = 0;

    /// <param name="isRefusal">What has arrived has not passed its check, so the network is not to blame alone.</param>
    public void AfterFailure(string message, Action again, bool isRefusal = false)
    {
        if (RetryTime++ < MaxRetryTime)
        {
            again();
            return;
        }

        Reset();
        ConfirmForm.Show(isRefusal ? $"{message}\n更新内容未通过校验" : message, "重试", "暂不更新", retries => (retries ? again : playOn)());
    }
}
