namespace Tavoro.Hotfix;

/// <summary>The root of the hero or of its shadow. Each part of the look is an entity of its own, to be swapped alone.</summary>
public sealed class HeroEntiy : FieldEntity<HeroEntiyData>
{
    /// <summary>The shadow stands further back than the hero, and must not blot out the enemy.</summary>
    const float ShadowScale = 0.74f;

    /// <summary>Until the first mercenary of his first life stands beside him, the hero fills more of the field.</summary>
    const float AloneScale = 1.3f, AloneRise = 28, MakeRoomSeconds = 0.5f;

    /// <summary>Each part's node below the root, and its place in <see cref="UserDao.BodyPriority"/>.</summary>
    static readonly Dictionary<HeroPart, (string Path, int Slot)> Sockets = new()
    {
        [HeroPart.Weapon] = ("Control/Wuqi", 0),
        [HeroPart.Body] = ("Control/Shenti", 1),
        [HeroPart.Head] = ("Control/Tou", 2),
        [HeroPart.WeaponGas] = ("Control/Jianqi", 3),
        [HeroPart.InbornGas] = ("Control/Zhenqi", 4),
        [HeroPart.Pendant] = ("Control/Piaodai", 5),
        [HeroPart.Hand] = ("Control/Hand", 6),
    };

    /// <summary>The newest entity of each part, with what it was shown as.</summary>
    readonly Dictionary<HeroPart, (int SerialId, int TypeId, int Sorting)> parts = [];

    static bool IsAlone =>
        BattleDao.Instance.mBattleData.mReliveNum == 0 && !MercenaryDao.Instance.Mercenaries.Any(mercenary => mercenary.mLevel > 0);

    public override void OnShow(object? userData)
    {
        base.OnShow(userData);
        parts.Clear();
        Node.Scale = new(Data.IsShadow ? ShadowScale : 1);
        Node.SetActive("Dais", false);
        Node.SetActive("Light", !Data.IsShadow);
        Node.SetActive("Gloom", Data.IsShadow);
        if (Data.IsShadow) Node.SendToBack();
        Events.On<RoleAniPartData>(HeroEventType.ChangePart, Wear);
        Events.On<bool?>(HeroEventType.HideHero, shadow =>
        {
            if (shadow is null || shadow == Data.IsShadow) HideEntity();
        });

        if (!Data.IsShadow && IsAlone) StandAlone();
        Wear(UserDao.Instance.Parts);
        if (!Data.IsShadow) GMNotification.Fire(this, BattleEventArgs.Create(BattleEventType.CreateHeroSuccess));
    }

    /// <summary>The id of the entity that shows a part now, or will when it has loaded; 0 for a part that is not worn.</summary>
    public int GetPartSerId(HeroPart part) => parts.GetValueOrDefault(part).SerialId;

    /// <summary>Tells every entity of a part to hide, but for the newest.</summary>
    public void RetireOlder(HeroPart part) =>
        GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.HidePart, new HidePartData(part, Data.IsShadow, 0)));

    static int SortingOf(HeroPart part) => UserDao.Instance.BodyPriority[Sockets[part].Slot];

    /// <summary>The hand of a body or the pendant of a head; 0 for none.</summary>
    static int AddedTo(int partId) => HotfixGameEntry.DataTable.Find<GMHeroAniPartInfo>(partId)?.AddEntityId ?? 0;

    void StandAlone()
    {
        var (place, isAlone) = (Node.LocalPosition, true);
        Node.SetActive("Dais", true);
        Fill(1);
        Events.On<int>(BattleEventType.UpgradeMercenary, _ =>
        {
            if (isAlone) Tween.Start(Node.Scope, MakeRoomSeconds, part => Fill(1 - part)).Then(() => Node.SetActive("Dais", false));
            isAlone = false;
        });

        void Fill(float part)
        {
            Node.Scale = new(float.Lerp(1, AloneScale, part));
            Node.LocalPosition = place + new Vector2(0, AloneRise * part);
        }
    }

    void Wear(RoleAniPartData look)
    {
        var pendantIsSeen = SortingOf(HeroPart.Body) < SortingOf(HeroPart.Pendant);
        ShowPart(HeroPart.Weapon, look.mWeapon);
        ShowPart(HeroPart.Body, look.mBody);
        ShowPart(HeroPart.Hand, AddedTo(look.mBody));
        ShowPart(HeroPart.Head, look.mHead);
        ShowPart(HeroPart.Pendant, pendantIsSeen ? AddedTo(look.mHead) : 0);
        ShowPart(HeroPart.WeaponGas, look.mWeaponGas);
        if (!Data.IsShadow) ShowPart(HeroPart.InbornGas, look.mInbornGas);
    }

    /// <summary>Shows a part anew if its look or its layer has changed. The old entity stays until the new one has loaded.</summary>
    void ShowPart(HeroPart part, int typeId)
    {
        var (worn, sorting) = (parts.GetValueOrDefault(part), SortingOf(part));
        if (typeId < 1)
        {
            if (parts.Remove(part)) RetireOlder(part);
            return;
        }
        if (worn.TypeId == typeId && worn.Sorting == sorting) return;

        var data = ReferencePool.Acquire<HeroEntiyData>().Fill(typeId, Data.Id, part, Sockets[part].Path, sorting, Data.IsShadow);
        parts[part] = (data.Id, typeId, sorting);
        if (part != HeroPart.Body) GameEntry.Entity.ShowHeroPart(data);
        else if (Data.IsShadow) GameEntry.Entity.ShowShadowHeroBody(data);
        else GameEntry.Entity.ShowHeroBody(data);
    }
}
