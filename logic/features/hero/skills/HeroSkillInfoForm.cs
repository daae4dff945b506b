/*
 * Compares an active skill's effect at its present level with the next one. HeroSkillItem opens it
 * with the skill's id; OnOpen turns that into skillInfo, which the other methods and the help
 * button read, so it has to be set before they run. The talent button leads on to TalentForm and
 * is disabled until that system is open.
 */
namespace Tavoro.Hotfix;

/// <summary>What an active skill does now and at its next level, and the way to the talents that improve it. Its data is the id.</summary>
public sealed class HeroSkillInfoForm : UIBaseForm
{
    readonly Node head, body;
    readonly Button GoTalentButton;
    GMHeroSkillInfo skillInfo = null!;

    public HeroSkillInfoForm(Node node)
    {
        (head, body) = (node.Find("ContentNode/TopNode/TopImage/Node1"), node.Find("ContentNode/MiddleNode"));
        GoTalentButton = body.Find<Button>("Node2/Button");
    }

    static BattleDao Battle => BattleDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        body.OnClick("Node2/Button", OnTalent);
        head.OnClick("BtnHelp", () => UiManager.Instance.ShowForm(UIFormId.Help, skillInfo.HelpId));
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        skillInfo = Battle.GetSkillInfoByID(Link.DataOf<int>(userData));
        // A skill without a record counts as level 0, so the next level shown is 1.
        var level = Battle.GetHeroSkillData(skillInfo.Id)?.mLevel ?? 0;
        ShowHead(level);

        // At SkillMaxLevel the MaxLevel node takes the place of the next level's text.
        var hasNext = level < ParamDao.Instance.SkillMaxLevel;
        body.SetText("CurrentLevel/SkillDesc", EffectAt(level));
        body.SetText("NextLevel/SkillDesc", EffectAt(level + 1));
        body.SetActive("NextLevel", hasNext);
        body.SetActive("MaxLevel", !hasNext);

        body.SetImage("Node2/TalentIconBg/Mask/TalentIcon", skillInfo.TalentIcon);
        body.SetText("Node2/TalentDesc", $"{skillInfo.Name}可以在天赋中升级");
        GoTalentButton.SetDisable(!SystemDao.Instance.SystemIsOpen(EnumSystemId.Talent));
    }

    void ShowHead(int level)
    {
        var launch = Battle.GetSkillLaunchData(skillInfo.Id);
        head.SetImage("IconBg/MaskImage/Icon", skillInfo.Icon);
        head.SetText("NameText", skillInfo.Name);
        head.SetText("LevelText", $"Lv.{level}");
        head.SetText("CostText", $"消耗:{launch.MPCost}");
        // The format drops trailing zeros: 2.50 shows as 2.5, and 3 as 3.
        head.SetText("HoldText", $"持续时间:{launch.HoldTime:0.##}秒");
        head.SetText("Content", skillInfo.Content);
        head.SetActive("BtnHelp", skillInfo.HelpId > 0);
    }

    /// <summary>
    /// Breaks the description at each full-width comma, so that every clause gets its own line;
    /// HeroSkillItem shows the same text unbroken.
    /// </summary>
    string EffectAt(int level) => Battle.GetSkillDesc(level, skillInfo.Id, isBtn: false).Replace('，', '\n');

    void OnTalent()
    {
        UiManager.Instance.ShowForm(UIFormId.TalentForm, (EnumSystemId)skillInfo.TalentId);
        CloseBehind(UIFormId.TalentForm);
    }
}
