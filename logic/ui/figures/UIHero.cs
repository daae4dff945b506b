namespace Tavoro.Hotfix;

/// <summary>A hero in a form: five model slots and two auras, dressed by a <see cref="RoleAniPartData"/>.</summary>
public sealed class UIHero
{
    /// <summary>The height of the hero for whom the auras were drawn.</summary>
    const float AuraHeight = 470;

    /// <summary>Weapons are painted pointing to the upper right.</summary>
    const float PaintedAngle = 45;

    /// <summary>The weapon on his back: its square's side and its middle, from his feet, in parts of his height; and its turn.</summary>
    const float WeaponSide = 0.6f, WeaponTurn = -90;

    static readonly Vector2 WeaponMiddle = new(-0.085f, 0.616f);

    /// <summary>The light along the weapon, across and along it, in parts of its square.</summary>
    static readonly Vector2 LightScale = new(0.42f, 1.3f);

    readonly Organism head, headAdd, body, bodyAdd, weapon;
    readonly Organism[] organisms;
    readonly Node tfWeaponGas;
    readonly Effect inbornGas, weaponGas;
    readonly Animator animWeaponGas;
    readonly Image weaponLight;
    readonly Bone strap;
    readonly RoleAniPartData partData = new();
    double clickInterval;

    public UIHero(Node node)
    {
        Node = node;
        (head, headAdd, body, bodyAdd, weapon) = (Slot("Head"), Slot("HeadAdd"), Slot("Body"), Slot("BodyAdd"), Slot("Weapon"));
        organisms = [head, headAdd, body, bodyAdd, weapon];
        tfWeaponGas = node.Find("WeaponGas");
        (inbornGas, weaponGas) = (AddAura(node.Find("InbornGas")), AddAura(tfWeaponGas));
        animWeaponGas = weaponGas.Node.Add<Animator>();
        weapon.Node.AnchorMin = Feet;
        weapon.Node.AnchorMax = Feet;
        strap = body.Carry(weapon.Node);
        weaponLight = AddLight(weapon.Node);

        Organism Slot(string name) => new(node.Find(name));
    }

    public Node Node { get; }

    static Vector2 Feet => new(0.5f, 0);

    /// <summary>Shows a look; parts that it leaves open are those of a new hero.</summary>
    public void SetData(RoleAniPartData? data, bool isFront, string action = Constant.OrganismAction.Wait1)
    {
        for (var part = 0; part < RoleAniPartData.PartCount; part++)
            partData[part] = data?[part] is > 0 and var chosen ? chosen : ParamDao.Instance.HeroDefaultFashion[part];

        var bodyRow = HotfixGameEntry.DataTable.Find<GMModelInfo>(partData.mBody);
        SetSort(isFront, bodyRow?.IsFrontHead ?? false);
        ShowAura(inbornGas, partData.mInbornGas);
        ShowAura(weaponGas, partData.mWeaponGas);
        weapon.Node.Size = new(Node.Height * WeaponSide);
        weaponLight.Color = GearLight.Of(partData.mWeapon);

        head.SetData(partData.mHead, isFront, action);
        headAdd.SetAddData(bodyRow is { IsNotShowBand: true } ? 0 : partData.mHead, isFront, action);
        body.SetData(partData.mBody, isFront, action);
        body.Place(strap, WeaponMiddle * Node.Height, WeaponTurn);
        bodyAdd.SetAddData(partData.mBody, isFront, action);
        weapon.SetData(partData.mWeapon, isFront, action);
    }

    /// <inheritdoc cref="Organism.PlayWait"/>
    public void PlayWait(int index) => Array.ForEach(organisms, slot => slot.PlayWait(index));

    /// <summary>Strikes with a sound, but no faster than the hero does in battle.</summary>
    public void PlayAttack()
    {
        if (clickInterval > Time.Now) return;

        clickInterval = Time.Now + ParamDao.Instance.HeroAttackAnimInterval;
        foreach (var slot in organisms) slot.PlayAttack(defaultAttack: false, must: true);
        if (weapon.Animation is { } stroke) animWeaponGas.Play(stroke.Current);

        var sounds = ParamDao.Instance.HeroClickSounds;
        SoundExtension.PlaySound(sounds[Tool.SameProbability(sounds.Count)]);
    }

    /// <inheritdoc cref="Organism.PlayBeHurt"/>
    public void PlayBeHurt() => Array.ForEach(organisms, slot => slot.PlayBeHurt());

    /// <inheritdoc cref="Organism.PlayDead"/>
    public void PlayDead() => Array.ForEach(organisms, slot => slot.PlayDead());

    /// <summary>Hides the hero's own aura until the next <see cref="SetData"/>.</summary>
    public void HideInbornGas() => inbornGas.Node.Active = false;

    static Effect AddAura(Node holder) => new Node("Aura", holder) { AnchorMin = Feet, AnchorMax = Feet }.Add<Effect>();

    static Image AddLight(Node slot)
    {
        var light = new Node("Light", slot) { Scale = LightScale, Rotation = -PaintedAngle, SiblingIndex = 0 }
            .Add(new Image { Additive = true });
        light.Node.Stretch();
        light.Load("Piece/glow");
        return light;
    }

    static string GetAssetName(int id) => HotfixGameEntry.DataTable.Find<GMEntityInfo>(id)?.AssetName ?? "";

    void SetSort(bool isFront, bool bodyCoversHead)
    {
        Organism[] backToFront = isFront ? [weapon, headAdd, body, head, bodyAdd]
            : bodyCoversHead ? [weapon, bodyAdd, head, body, headAdd]
            : [weapon, bodyAdd, body, head, headAdd];
        foreach (var slot in backToFront) slot.Node.BringToFront();
        tfWeaponGas.BringToFront();
    }

    void ShowAura(Effect aura, int partId)
    {
        var name = GetAssetName(partId);
        aura.Node.Active = EffectRecipe.Find(name) != null;
        if (!aura.Node.Active) return;

        aura.Load(name);
        aura.Color = GearLight.Of(partId);
        aura.Node.Scale = new(Node.Height / AuraHeight);
    }
}
