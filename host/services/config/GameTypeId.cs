namespace Tavoro;

/// <summary>Which package of the game this is. Requests carry the number.</summary>
public enum GameTypeId
{
    Quorvane_AS = 1001,
    Peltriske_AS = 1002,
    Brastel_AS_Morlet = 1003,
    Sarvik_AS = 1101,
    Halvenor_AS = 1201,
    Trusqen_AS = 1301,
    Velkarn_AS = 1601,
    Orvanto_AS = 1701,
    Kolvane_IOS = 2001,
    Brastel_IOS = 2002,
    ALT_none_logo_AS = 10001,
    Fenwarde_AS = 10002,
    Ystrelon_AS = 10003,
}
