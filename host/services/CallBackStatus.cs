namespace Tavoro;

/// <summary>The outcome that an asynchronous callback reports. The numbers travel in the platform's replies.</summary>
public enum CallBackStatus
{
    CALL_SUCCESS = 1,
    CALL_FALIED,
    CALL_SURE,
    CALL_CANCEL,
    CALL_GO,
    CALL_LOADFALIED,
    CALL_ERROR,
    CALL_AD_SHOW,
    CALL_AD_CLICK,
    CALL_AD_LOADED,
    CALL_START,
    CALL_UPDATE,
    CALL_INVALID,
    CALL_SKIPPED,
    CALL_CLOSE,
}
