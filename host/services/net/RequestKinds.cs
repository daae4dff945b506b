namespace Tavoro;

/// <summary>The channel by which a request travels.</summary>
public enum ERequestConnectType { RCT_NONE, RCT_Http, RCT_SocketIO, RCT_WSocket }

/// <summary>What a request carries.</summary>
public enum ERequestStatus { RS_NONE, RS_MYDATA, RS_URL, RS_END }
