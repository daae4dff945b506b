namespace Tavoro.Hotfix;

/// <summary>The parts that a hero wears: rows of the table HeroAniPartInfo, 0 where none is chosen.</summary>
public sealed class RoleAniPartData
{
    public const int PartCount = 5;

    public int mWeapon;
    public int mBody;
    public int mHead;

    /// <summary>The weapon's aura.</summary>
    public int mWeaponGas;

    /// <summary>The hero's own aura.</summary>
    public int mInbornGas;

    public RoleAniPartData()
    {
    }

    /// <summary>Reads ids such as 1|2|3 in the order of the fields; parts that the text leaves out stay 0.</summary>
    public RoleAniPartData(string parts)
    {
        foreach (var (index, id) in (Tavoro.StringUtils.GetArray<int>(parts, '|') ?? []).Index()) this[index] = id;
    }

    /// <summary>The parts in the order of the fields; any other index reads 0 and takes nothing.</summary>
    public int this[int index]
    {
        get => index switch { 0 => mWeapon, 1 => mBody, 2 => mHead, 3 => mWeaponGas, 4 => mInbornGas, _ => 0 };
        set
        {
            if (index == 0) mWeapon = value;
            else if (index == 1) mBody = value;
            else if (index == 2) mHead = value;
            else if (index == 3) mWeaponGas = value;
            else if (index == 4) mInbornGas = value;
        }
    }
}

/// <summary>The server's message that the hero wears other parts.</summary>
public sealed record RolePartData(RoleAniPartData? mRoleAniPartData);
