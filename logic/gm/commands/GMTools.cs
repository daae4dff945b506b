/*
 * Binds rows of the GM form to actions that run at once, through the table Tools. Run looks the
 * row up and does nothing if it has no entry, so the form can call it for any row. Most actions
 * open a form, raise an event or flip a switch. They all receive the text of the argument field,
 * but only ChooseBoss and OpenAnyForm read it.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The rows of the GM form that run on this side, the moment they are chosen.</summary>
static class GMTools
{
    const string EnemyHpFile = "MonsterHp.Txt";

    /// <summary>Each is given the argument that stands in the form's field.</summary>
    static readonly Dictionary<GMCommand, Action<string>> Tools = new()
    {
        [GMCommand.DumpEnemyHp] = _ => DumpEnemyHp(),
        [GMCommand.ViewModels] = _ => Open(UIFormId.OrganismForm),
        [GMCommand.AddEquip] = _ => EquipDao.Instance.ReqAddEquip(),
        [GMCommand.OpenAllFeatures] = _ => TellSwitch(SystemDao.Instance.isOpenAllSystem ^= true, "系统全开放", "系统全管理"),
        [GMCommand.ShowGiveButton] = _ => TellSwitch(ArticleDao.Instance.IsShowGiveArticle ^= true, "开启物品给予", "关闭物品给予"),
        [GMCommand.JumpLevels] = _ => Fire(BattleEventType.KillEnemy, EnemyType.JumpFloorEnemy),
        [GMCommand.ChooseBoss] = ChooseBoss,
        [GMCommand.ChangeAccount] = _ => GMNotification.Push(GMDao.Instance, EventId_Sdk, SdkChangeAccount),
        [GMCommand.FlyPig] = _ => Open(UIFormId.FlyPigForm, EnumFlyEvent.FlyPig),
        [GMCommand.FlySheep] = _ => Open(UIFormId.FlyPigForm, EnumFlyEvent.FlySheep),
        [GMCommand.RedBagFlySheep] = _ => Open(UIFormId.FlyPigForm, EnumFlyEvent.RedBagFlySheep),
        [GMCommand.OpenAnyForm] = OpenAnyForm,
        [GMCommand.ViewProperties] = _ => Open(UIFormId.GMPropertyForm),
        [GMCommand.EditRewards] = _ => UI.ShowForm(UIFormId.RewardEditorForm),
        [GMCommand.ViewObjectPools] = _ => Open(UIFormId.GMObjectPoolForm),
        [GMCommand.ViewReferencePools] = _ => Open(UIFormId.GMReferencePoolForm),
        [GMCommand.ScaleBackground] = _ => GMNotification.Push(GMDao.Instance, EventId_GameSetting, HomeScenery.GMChangeBgScale),
        [GMCommand.OpenBag] = _ => UI.ShowForm(UIFormId.BagForm),
    };

    static UiManager UI => UiManager.Instance;

    /// <summary>Runs the tool of a row, if it has one.</summary>
    public static void Run(GMCommand row, string argument) => Tools.GetValueOrDefault(row)?.Invoke(argument);

    static void Open(UIFormId form, object? data = null) => GameEntry.UI.OpenUIForm(form, data);

    static void Fire(BattleEventType type, object? data = null) => GMNotification.Fire(GMDao.Instance, BattleEventArgs.Create(type, data));

    /// <summary>
    /// The callers flip their flag with "^= true", which yields the new value, so isOn is the state
    /// after the click and the tip names what now holds.
    /// </summary>
    static void TellSwitch(bool isOn, string on, string off) =>
        UI.ShowTips(isOn ? $"<color=green>{on}</color>" : $"<color=red>{off}</color>");

    static void DumpEnemyHp()
    {
        // The query runs only when the serializer walks through it. The let clause has the HP
        // worked out once per row and used for both the normal and the boss figure.
        var records = from row in HotfixGameEntry.DataTable.All<GMMonsterHpInfo>()
                      let hp = BattleDao.Instance.ToCalEnemyHp(row.Level)
                      select new { row.Id, row.Level, Dogface = hp.Normal.SaveString(), Boss = hp.Boss.SaveString() };
        FilesDataManager.Instance.CreateFile(EnemyHpFile, System.Text.Json.JsonSerializer.Serialize(records));
        UI.ShowTips("生成数据成功!");
    }

    // Without an argument the row was chosen only to read its hint.
    static void ChooseBoss(string argument)
    {
        // The id is kept only if the table has a row for it, so GmBossId never gets an unknown id
        // from here.
        if (int.TryParse(argument, out var id) && HotfixGameEntry.DataTable.Find<GMEnemyInfo>(id) is not null)
        {
            // The id is set ahead of the event, so that whatever handles FailStage already finds
            // the chosen boss.
            BattleDao.Instance.GmBossId = id;
            Fire(BattleEventType.FailStage);
        }
        else if (argument != "") UI.ShowTips($"怪物不存在，id：{argument}");
    }

    static void OpenAnyForm(string argument)
    {
        if (argument == "") return;

        // The limit of 2 splits at the first bar only, so the data may hold bars itself:
        // "12|'a|b'" gives "12" and "'a|b'".
        var parts = argument.Split('|', 2);
        var data = parts is [_, var text] ? ValueOf(text) : null;
        // Casting a number to an enum doesn't fail for an undefined value, so AssetOf decides
        // whether the form exists. The count of parts then tells missing data from unreadable
        // data: "12" opens form 12 without data, "12|5" passes the number 5, and "12|abc" gets the
        // tip.
        if (!int.TryParse(parts[0], out var id) || UIExtension.AssetOf((UIFormId)id) is null) UI.ShowTips($"界面不存在，id：{parts[0]}");
        else if (parts.Length > 1 && data is null) UI.ShowTips(GMDao.BadArgumentTip);
        else UI.ShowForm((UIFormId)id, data);
    }

    /// <summary>
    /// Quotes mark a string, and each quote of that kind is removed, inner ones too. Otherwise the
    /// text must be a whole number. Null means neither, which includes a lone quote, as the
    /// patterns need two characters.
    /// </summary>
    static object? ValueOf(string text) => text switch
    {
        ['"', .., '"'] or ['\'', .., '\''] => text.Replace(text[..1], ""),
        _ => int.TryParse(text, out var number) ? number : null,
    };
}
