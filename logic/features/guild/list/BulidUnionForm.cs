/*
 * Collects the wishes for a new guild and sends them to the server. OnOpen sets the starting
 * values and asks for a random name. The totem cells do not touch the form but push
 * EventId_UnionChangeTotem, which ChangeTotemIcon hears. BulidUnion checks the input and hands the
 * result of Wish to the store, and SBulidUnion turns the answer into a tip, a request for diamonds
 * or the guild's page.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>Founds a guild: its name, declaration, totem and join mode.</summary>
public sealed class BulidUnionForm : UIBaseForm
{
    const float PulseStrength = 0.2f, PulseSeconds = 0.3f;

    readonly InputField UnionName, UnionDescription;
    readonly ItemList<int> TotemList;
    int totem, UnionStatus;

    /// <summary>What stood in the name's field as the server was asked for a name, or came from there.</summary>
    string proposed = "";

    public BulidUnionForm(Node root)
    {
        (UnionName, UnionDescription) = (root.Find<InputField>("UnionBg/InputUnion"), root.Find<InputField>("InputCondition"));
        // The cells get a function rather than a value, so that a refresh compares with the totem
        // chosen at that moment.
        TotemList = new(root.Find("TotemImg/Scroll View"), cell => new TotemItem(cell, () => totem));
    }

    static UiManager Forms => UiManager.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
        Node.OnClick("UnionBg/BuildBtn", BulidUnion);
        Node.OnClick("RefreshUnionNameBtn", DrawName);
        Node.OnClick("FreeJoin/tickBtn", () => ShowStatus(UnionStatus == UnionData.Free ? UnionData.Restricted : UnionData.Free));
        Node.SetText("UnionBg/Price/Num", ParamDao.Instance.GetStringValue(UnionRules.FoundingPriceParam));
        TotemList.Show(HotfixGameEntry.DataTable.All<GMUnionTotemIconInfo>().Select(row => row.Id));
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        UnionDescription.Value = "自由进入";
        ShowStatus(UnionDao.Instance.mUnionData.mStatus);
        ChangeTotemIcon(UnionTotem.First);
        Events.On<int>(EventId_UnionChangeTotem, ChangeTotemIcon);
        Events.On<BackIntValue>(EventId_UnionBuild, SBulidUnion);
        Events.On<BackSvalue>(EventId_RamdomUnionName, Propose);
        Events.OnAdmitted(UIFormId.BulidUnionForm);
        DrawName();
    }

    static void SBulidUnion(BackIntValue reply)
    {
        if (reply.mValue == BackIntValue.TooFewDiamonds) Forms.ShowForm(UIFormId.RequireItemForm, ArticleType.Diamond);
        else if (reply.mValue != BackIntValue.Founded) Forms.ShowTipsForm(null, "公会名字重复请修改");
        else
        {
            Admission.EnterGuild(UIFormId.BulidUnionForm);
            // EnterGuild takes care of this form alone; the list from which it was opened has to
            // go as well.
            Forms.CloseBehind(UIFormId.UnionForm, UIFormId.UnionInfoForm);
        }
    }

    void DrawName()
    {
        // Taking over the present text lets the reply replace it, even a name that the player
        // typed before asking for another.
        proposed = UnionName.Value;
        UnionDao.Instance.RandomUnionName();
    }

    // Whoever has begun to write meanwhile wants a name of his own.
    void Propose(BackSvalue name)
    {
        // If the field was empty at the request and holds Ab when the reply comes, Ab stays. A
        // reply without a name changes nothing either.
        if (UnionName.Value == proposed && name.mValue is { } drawn) UnionName.Value = proposed = drawn;
    }

    void ShowStatus(int joinMode)
    {
        UnionStatus = joinMode;
        Node.SetActive("FreeJoin/tickBtn/Image", joinMode == UnionData.Free);
    }

    void ChangeTotemIcon(int chosen)
    {
        totem = chosen;
        Node.SetTotem("TotemImg/Icon", totem);
        Node.Find("TotemImg/Icon").Pulse(PulseStrength, PulseSeconds);
        // Comes after totem is set, so that the redrawn cells move the mark to the new choice.
        TotemList.Refresh();
    }

    /// <summary>
    /// The checks run in order, and the first that fails ends the attempt. CheckFilter is asked to
    /// show its own tip, so its branch only returns.
    /// </summary>
    void BulidUnion()
    {
        var name = UnionName.Value;
        if (totem == 0) Forms.ShowTipsForm(null, "公会图腾不能为空");
        else if (name == "") Forms.ShowTipsForm(null, "公会名字不能空");
        else if (PlayerService.Instance.CheckFilter(name, showTips: true)) return;
        else if (name.Contains(' ')) Forms.ShowTipsForm(null, "公会名字不能含有空格");
        else UnionDao.Instance.BulidUnion(Wish(name));
    }

    UnionData Wish(string name) => new()
    {
        mUnionName = name,
        mUnionDeclaration = UnionDescription.Value,
        mTotem = totem,
        mStatus = UnionStatus,
        mUnionId = 1,
        mUnionAltarLevel = 1,
        mUnionManNum = 1,
    };

    sealed class TotemItem(Node node, Func<int> chosen) : ItemRender<int>(node)
    {
        public override void Update()
        {
            Node.SetTotem("Image", Data);
            Node.SetActive("Choose", Data == chosen());
        }

        protected override void OnClickButton() => GMNotification.Push(this, EventId_UnionChangeTotem, "", Data);
    }
}
