/*
 * Sends the player's requests about divine pieces, and turns the answers into changed records,
 * fresh totals and events for the forms. InitData binds a handler to each command. An answered dig
 * or upgrade is written into the record, and RefreshOwn then works out levels and totals before
 * the events go out, since their listeners read them. A smash or recast changes no state here:
 * that comes with the whole record.
 */
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The server sends the whole record ahead of each answer, and again after a reconnect.
public sealed partial class GodEquipDao
{
    const int DigType = 1;

    /// <summary>
    /// Binds the handlers; the overload with the snapshot fills GodData, which must have happened
    /// before a record comes, as RefreshOwn drops records of ids that it lacks.
    /// </summary>
    public override void InitData()
    {
        On<GodEquipData>(Command_GodEquipData, RecAllData);
        On<RebackSmash>(Command_GainGodEquip, RecGain);
        On<BackStringValue>(Command_SmashGodEquip, RecSmash);
        On<RebackUpgrade>(Command_UpgradeGodEquip, RecUpgrade);
        On(Command_RebackFurnaceGodEquip, RecRecast);
        On<BackStringValue>(Command_GetGodStoneNum, yield => Push(EventId_RackGodStoneNum, userData: yield));
        OnError(Command_GainGodEquip, () => Push(EventId_GainCallBack));
        // A failed smash is passed on as a refused one, with the id from its request, so that the
        // form can free its button. For piece 30028 that is an answer of "0" about 30028.
        OnError(Command_SmashGodEquip, reply =>
            RecSmash(new(BackStringValue.Refused, reply.Request is GodEquipSendData wish ? wish.mId : 0)));
    }

    /// <summary>Asks for the whole record.</summary>
    public void BackAllGodData() => Query(Command_GodEquipData);

    /// <summary>Digs for a piece that has not been found yet, unless another dig is unanswered.</summary>
    public void GainGodEquip()
    {
        if (!IsUnanswered(Command_GainGodEquip)) Send(Command_GainGodEquip, new GodEquipSendData(0, DigType));
    }

    /// <summary>Breaks a piece for a part of the relic stone that went into it.</summary>
    public void SmashGodEquip(int id) => Send(Command_SmashGodEquip, new GodEquipSendData(id));

    public void UpgradeGodEquip(int id, double addLevel, double costNum)
    {
        var wish = new GodEquipSendData(id, 0, $"{addLevel}", addLevel, Math.Floor(costNum));
        HotfixCommandHandler.Instance.AddCommand_A(new(Command_UpgradeGodEquip, wish) { AgainSend = true, BuysManyLevels = addLevel > 1 });
    }

    /// <summary>Recasts a smashed piece.</summary>
    public void GodBackFurnace(int id) => Send(Command_RebackFurnaceGodEquip, new GodEquipSendData(id));

    /// <summary>Asks what smashing a piece would yield.</summary>
    public void GetGodStoneNum(int id) => Query(Command_GetGodStoneNum, new GodEquipSendData(id));

    void RecAllData(GodEquipData record)
    {
        // A record without a list is dropped, and the one before it stays.
        if (record.mGodEquipItemDataList is null) return;

        mGodEquipData = record;
        RefreshOwn();
        Push(EventId_SetGodRandomData, userData: record);
    }

    void RecGain(RebackSmash reply)
    {
        if (reply.mValue != RebackSmash.Failed && GetGodEquipItemDataByID(reply.mId) is { } found)
        {
            found.mCurType = GodEquipState.Owned;
            RefreshOwn();
            PushTaskEvent(TaskEvent.GodEquipGained, 1);
            Push(EventId_GainGod, userData: reply.mId);
        }
        // Goes out after a failed dig too, so whoever waits for the end of one hears of it.
        Push(EventId_GainCallBack);
    }

    void RecUpgrade(RebackUpgrade reply)
    {
        if (reply.mGodEquipItemData is not { } raised || GetGodEquipItemDataByID(raised.mID) is not { } record) return;

        // The new level comes from the answer itself; of the piece in it only the id is used.
        record.mLevelString = reply.mLevelString;
        RefreshOwn();
        PushTaskEvent(TaskEvent.GodEquipUpgrades, 1);
        TaskNotification.Push(this, TaskEvent.HighestGodEquipLevel, new((BigNum)record.Level));
        Push(EventId_UpgradeGodEquip, userData: record.mID);
        SoundExtension.PlaySound(UiSound.Upgrade);
    }

    void RecSmash(BackStringValue reply)
    {
        if (reply.mValueString != BackStringValue.Refused) PushTaskEvent(TaskEvent.GodEquipSmashed, 1);
        Push(EventId_RebackBoolSmash, userData: reply);
    }

    void RecRecast()
    {
        PushTaskEvent(TaskEvent.GodEquipSmashed, 1);
        Push(EventId_GodBack);
    }
}
