/*
 * Ties six skill buttons and their sockets to the ids 20001 to 20006, and shows one of each pair.
 * OnOpen sets up the pairs from the skill table, and a skill that reaches level 1 is set up again
 * by itself. A tap on a socket asks for the hero form with that skill's id.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The six active skills: a button for each that is learned, and for each of the others a socket that leads to its row.</summary>
sealed class HomeSkillBar : HomeDisplay
{
    const int SkillCount = 6;
    const int SkillIdBase = 20000;

    readonly Dictionary<int, (HeroSkillItemForm Button, Node Socket)> skills = [];

    public HomeSkillBar(Node node)
    {
        // Counts from 1 because nodes and ids share the number: SkillItemForm3 and Socket3 belong
        // to 20003.
        for (var number = 1; number <= SkillCount; number++)
        {
            var button = new HeroSkillItemForm(node.Find($"SkillItemForm{number}"), SkillIdBase + number);
            var socket = node.Find($"Socket{number}");
            socket.OnClick("", () => ShowInPanel(button.SkillId));
            skills[button.SkillId] = (button, socket);
        }
    }

    public override void OnOpen(Subscriptions events)
    {
        events.On<HeroSkillUpgradeData>(EventId_Home, HeroSkillUpgradeHome, OnSkillUpgrade);
        events.On<int>(EventId_Home, HomePointAtSkill, PointAt);
        foreach (var row in HotfixGameEntry.DataTable.All<GMHeroSkillInfo>()) InitSkillForm(row);
    }

    /// <summary>Shows the player where the skill is that he looks for, or says what it waits for.</summary>
    void PointAt(int skillId)
    {
        // A button is active only for a learned skill, so the others are never pointed at.
        var meant = skills.Values.Select(skill => skill.Button)
            .Where(button => button.Node.Active && (skillId == TaskLists.AnySkill || button.SkillId == skillId)).ToList();
        // When none is ready, a button that isn't busy can lack only MP, which picks the first
        // tip.
        if (meant.Find(button => button.IsReady) is { } ready) ready.PointAt();
        else UiManager.Instance.ShowTips(meant.Exists(button => !button.IsBusy) ? "能量不够，让它自己涨一会儿" : "还在冷却，先喝口水");
    }

    void OnSkillUpgrade(HeroSkillUpgradeData upgrade)
    {
        // Only the first level swaps the socket for the button. Doing this at later levels would
        // interrupt a skill at work, since Init cancels its sequence.
        if (upgrade.Level == 1) InitSkillForm(HotfixGameEntry.DataTable.Row<GMHeroSkillInfo>(upgrade.Id));
    }

    void InitSkillForm(GMHeroSkillInfo row)
    {
        // The table may hold skills that have no button here.
        if (!skills.TryGetValue(row.Id, out var skill)) return;

        skill.Button.Init();
        // Read after Init, which sets the button's visibility from the skill's level.
        skill.Socket.Active = !skill.Button.Node.Active;
        skill.Socket.SetText("Name", row.Name);
        UIUtils.ReplaceImageInAtlas(skill.Socket.Find("Icon"), row.Icon);
    }

    void ShowInPanel(int skillId) => GMNotification.Push(this, EventId_Home, HomeOpenForm, new Link(UIFormId.HeroForm, data: skillId));
}
