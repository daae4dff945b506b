using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.DataKey;

namespace Tavoro.Hotfix;

/// <summary>Gold on the field. It jumps out, lies until a tap comes near or its time is up, is paid, and flies to the counter.</summary>
public sealed class DropGold : FieldEntity<DropGoldData>
{
    const float SelfCollectSeconds = 5;
    const int GlintOrder = 400;

    /// <summary>Gold on the home screen's ground lies before the enemy and behind the hero's head.</summary>
    const int GroundOrder = -150;

    /// <summary>World units: how far to either side of the middle it may land, and how much lower its number may stand.</summary>
    const float LandingReach = 5, NumberDrop = 0.05f;

    /// <summary>World units below a ground of its own from which amounts pile up.</summary>
    const float RoomForAmounts = 3;

    /// <summary>A tap within so many canvas units takes it.</summary>
    const float TapRadius = Canvas.Width / 5.4f;

    /// <summary>Where the gold of a kill springs from, in world units.</summary>
    static readonly Vector2 KillPoint = new(0, 2);

    CoinHandful coins = null!;

    /// <summary>It has been collected.</summary>
    bool dead;

    public override void OnInit(Tavoro.HotfixEntityLogic entityLogic, object? userData)
    {
        base.OnInit(entityLogic, userData);
        coins = Node.Add<CoinHandful>();
    }

    public override void OnShow(object? userData)
    {
        base.OnShow(userData);
        dead = false;
        Node.SortingOrder = Data.LayId;
        if (Data.StartPos == Vector2.Zero) Node.WorldPosition = KillPoint;

        var ground = Data.EndPosY != 0 ? Data.EndPosY : Field.Place(GodPos).Y;
        coins.LyingOrder = Data.EndPosY == 0 ? GroundOrder : null;
        coins.Jump(new Vector2(Chance.Within(LandingReach), ground) * Canvas.WorldUnit, EntityLogic.EntityGroup.EntityCount - 1);
        Timers.After(Node.Scope, SelfCollectSeconds, DeadMove);
        Events.On<Vector2?>(DropEventType.TouchProp, OnTouch);
        Events.On(DropEventType.Hide, HideEntity);
        Events.On(EventId_FieldDropGoldShow, DeadMove);
    }

    public override void OnHide(bool isShutdown, object? userData)
    {
        // The kill is saved already, so its gold must not go with the window.
        if (isShutdown && !dead) Pay();
        base.OnHide(isShutdown, userData);
    }

    void OnTouch(Vector2? canvasPoint)
    {
        if (coins.HasLanded && Vector2.Distance(canvasPoint ?? Input.Position, Node.Position) < TapRadius) DeadMove();
    }

    void DeadMove()
    {
        if (dead) return;

        dead = true;
        Pay();
        coins.Fly(Field.Place(MoneyEndPos) * Canvas.WorldUnit);
        Timers.After(Node.Scope, CoinHandful.FlightSeconds, Arrive);
        if (!coins.IsPlain) BattleEffects.ShowOn(EntityLogic, BattleEffects.CoinTaken, GlintOrder);
        SoundExtension.PlayBattleSound(BattleSound.CoinTaken);
    }

    void Pay()
    {
        // Gold that fell before a relive belongs to the life before.
        if (BattleDao.Instance.mBattleData.mMapLevel >= Data.Level) UserDao.Instance.AddDropMoney(Data.GoldNum, Data.uiFormId, Data.Path);

        // On a ground of its own it is taken in mid-air, where its amount would lie among the numbers of the blows.
        var place = Data.EndPosY == 0 ? Node.WorldPosition : Node.WorldPosition with { Y = Data.EndPosY - RoomForAmounts };
        place.Y -= Math.Abs(Chance.Within(NumberDrop));
        GMNotification.Push(this, EventId_Home, ShowGoldNum, new ShowGoldData(place, Data.GoldNum, Data.LayId, Data.uiFormId));
        if (Data.uiFormId == (int)UIFormId.FieldBossBattleForm) GMNotification.Push(this, EventId_FieldDropGold);
    }

    void Arrive()
    {
        HideEntity();
        GMNotification.Push(this, EventId_Home, HomeFlyGodEnd);
    }
}
