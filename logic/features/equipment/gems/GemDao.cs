using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

/// <summary>Inlays, takes out and merges gems. They are articles until they sit in one of the five slots of their part.</summary>
public sealed partial class GemDao : BaseDao<GemDao>
{
    /// <summary>So many gems of a level make one of the next.</summary>
    public const int GemsPerMerge = 3;

    /// <summary>The part that the gem forms show.</summary>
    public EnumPart currPart { get; set; }

    /// <summary>The slot, from 0, for which a gem is being chosen.</summary>
    public int currSlot { get; set; }

    public override void InitData()
    {
        On<InlayRecData>(Command_GemInlay, RecGemInlay);
        On<NetIntValue>(Command_GemMerge, RecGemMerge);
        On<IntKeyIntValue>(Command_GemDemount, RecGemDemount);
        On<NetKeyValue<int[], int>>(Command_GemOneKeyInlay, RecGemOneKeyInlay);
    }

    /// <summary>Whether enough gems of the level below are held to make one of this level.</summary>
    public bool GemCanMergeByCount(EnumPart part, int level, bool showTips) =>
        GetConfig(part, level - 1) is { } lesser && ArticleDao.Instance.ItemIsEnough(lesser.Id, GemsPerMerge, showTips);

    /// <summary>Whether the player has come far enough to make gems of this level.</summary>
    public bool GemCanMergeLevel(EnumPart part, int level, bool showTips)
    {
        if (GetConfig(part, level - 1) is null) return false;

        var stage = ParamDao.Instance.GemOpenLevel(level);
        if (BattleDao.Instance.mBattleData.mMaxMapLevel >= stage) return true;

        if (showTips) TellStage(stage);
        return false;
    }

    /// <summary>Whether a gem is held that would fill a slot of the part or better one.</summary>
    public bool CanOneKeyInlay(EnumPart part)
    {
        var best = dicPartConfig[part].LastOrDefault(gem => ArticleDao.Instance.GetArticleCount(gem.Id) >= 1);
        return best != null && GemsOf(part).Any(gem => LevelOf(gem) < best.Level);
    }

    public void ReqGemInlay(EnumPart part, int slot, int id) =>
        Send(Command_GemInlay, new InlayReqData((int)part, slot, id));

    /// <summary>Makes one gem of a level from those below it.</summary>
    public void ReqGemMerge(EnumPart part, int level) =>
        Send(Command_GemMerge, new IntKeyIntValue((int)part, level));

    public void ReqGemDemount(EnumPart part, int slot) => Send(Command_GemDemount, new IntKeyIntValue((int)part, slot));

    /// <summary>Lets the server fill the slots of a part with the best gems.</summary>
    public void ReqGemOneKeyInlay(EnumPart part) => Send(Command_GemOneKeyInlay, new NetIntValue((int)part));

    static void TellStage(int stage) => UiManager.Instance.ShowTips($"{stage}层开启");

    void RecGemInlay(InlayRecData reply)
    {
        if (reply.mValue != 0) return;

        SetSlot(reply.mPart, reply.mSlot, reply.mId, EquipGemInlay);
        ReportLevels();
    }

    void RecGemDemount(IntKeyIntValue reply)
    {
        if (reply.mKey >= 1) SetSlot(reply.mKey, reply.mValue, 0, EquipGemDemount);
    }

    void RecGemMerge(NetIntValue reply)
    {
        if (reply.Value == 0) Push(EventId_EquipGem, EquipGemMerge);
        else TellStage(reply.Value);
    }

    void RecGemOneKeyInlay(NetKeyValue<int[], int> reply)
    {
        if (reply is not { mValue: >= 1 and var part, mKey: { } gems }) return;

        EquipDao.Instance.GetPart(part).mGems = gems;
        Push(EventId_EquipGem, EquipGemOneKeyInlay, part);
        EquipDao.Instance.UpdatePro();
        ReportLevels();
    }

    void SetSlot(int part, int slot, int gem, string key)
    {
        EquipDao.Instance.GetPart(part).mGems[slot] = gem;
        EquipDao.Instance.UpdatePro();
        Push(EventId_EquipGem, key, KeyValuePair.Create(part, slot));
    }

    void ReportLevels() => PushTaskEvent(TaskEvent.GemLevels, EquipDao.Instance.Parts.Sum(GetGemLevelByPart));

    /// <summary>The wish to put gem <paramref name="mId"/> into a slot.</summary>
    public sealed record InlayReqData(int mPart, int mSlot, int mId);

    /// <summary>The answer to it; <paramref name="mValue"/> is 0 when the gem went in.</summary>
    public sealed record InlayRecData(int mValue, int mPart, int mSlot, int mId);
}
