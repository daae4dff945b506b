using System.Diagnostics.CodeAnalysis;
using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

// The skills that levels bring. They cost nothing, and serve the whole party.
public sealed partial class MercenaryDao
{
    /// <summary>The skill's row, or null.</summary>
    public GMMercenarySkillInfo? GetSkillInfo(int skillId) => HotfixGameEntry.DataTable.Find<GMMercenarySkillInfo>(skillId);

    /// <summary>What a skill gives, as a line of rich text; empty for one that gives nothing.</summary>
    public string GetProSkillTips(int skillId) =>
        PropertyOf(GetSkillInfo(skillId)) is { } property ? TempPropertyDao.Instance.GetProTips(property, isUp: false) : "";

    /// <summary>The skills of a mercenary that work now: those learned, as far as its level reaches.</summary>
    public IEnumerable<GMMercenarySkillInfo> WorkingSkills(MercenaryItemData data) => data.Info.Parent.Skill
        .Take(data.mSkillLevel)
        .Where((_, place) => data.mLevel >= data.Info.Parent.SkillUnlockLevel[place])
        .Select(GetSkillInfo)
        .OfType<GMMercenarySkillInfo>();

    /// <summary>Whether a mercenary has the level for its next skill, and which that is.</summary>
    public bool IsCanUpgradeSkill(int configId, [NotNullWhen(true)] out GMMercenarySkillInfo? skillInfo)
    {
        skillInfo = GetMercenary(configId) is { } hired ? GetSkillInfo(MercenaryRules.DueSkill(hired, hired.Info.Parent)) : null;
        return skillInfo != null;
    }

    /// <summary>Asks for a mercenary's next skill, if it has the level for it.</summary>
    public void ReqUpgradeSkill(int configId)
    {
        if (!IsCanUpgradeSkill(configId, out var skill)) return;

        Send(Command_MercenaryUpgradeSkill, new NetKeyValue<int, int>(configId, skill.Id));
    }

    static KeyValuePair<int, float>? PropertyOf(GMMercenarySkillInfo? skill)
    {
        KeyValuePair<int, float> property = default;
        return skill is { Property.Length: > 0 } && Tavoro.StringUtils.TryGetKeyVal(skill.Property, ref property) ? property : null;
    }

    void RecUpgradeSkill(NetKeyValue<int, int> data)
    {
        if (GetMercenary(data.mKey) is not { } mercenary) return;

        mercenary.mSkillLevel = data.mValue;
        UpdatePro();
        Push(EventId_MercenaryUpgradeSkill, userData: data.mKey);
    }

    void UpdatePro()
    {
        Dictionary<int, PropertyInfo> dicPro = [];
        foreach (var skill in Mercenaries.SelectMany(WorkingSkills))
        {
            if (PropertyOf(skill) is var (id, value)) dicPro.AddExt(new PropertyInfo(id, value));
        }
        PushProperty(dicPro);
    }
}
