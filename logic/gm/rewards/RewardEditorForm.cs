/*
 * Edits a list of rewards, kept in datas, which the row of cells and the JSON field both mirror.
 * Build reads the field into the list. The cells report their buttons to OnClickItem, which opens
 * the panel for an entry or deletes or moves one, and ShowChange then redraws the row and rewrites
 * the text. The panel works on tempData: each field stores its number when its edit ends, and
 * Enter checks the entry and puts a new one into the list. OnInit must run before OnOpen, as it
 * creates items.
 */
using System.Text.Json;
using static Tavoro.Hotfix.RewardEditorItem;

namespace Tavoro.Hotfix;

/// <summary>For designers: turns the reward text of a table's cell into a row of icons, and every edit of the row back into text.</summary>
public sealed class RewardEditorForm(Node root) : UIBaseForm
{
    readonly InputField json = root.Find<InputField>("Main/RewardView/Json");
    readonly InputField gid = root.Find<InputField>("Main/RewardAdd/Gid"), nums = root.Find<InputField>("Main/RewardAdd/Nums");
    readonly Node addPanel = root.Find("Main/RewardAdd");
    readonly UIGoodsItem preview = new(root.Find("Main/RewardAdd/UIGoodsItem"));

    ItemGroup<RewardEditorItemData> items = null!;
    List<RewardData> datas = [];

    /// <summary>The entry in the panel. One of the list is changed in place.</summary>
    RewardEditorItemData? tempData;

    static UiManager UI => UiManager.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        var template = Node.Find("Main/RewardView/ItemList/Viewport/Content/RewardEditorItem");
        items = new(template, cell => new RewardEditorItem(cell, OnClickItem));
        gid.EditEnded += text => OnEndEdit(text, "gid 错误", (reward, number) => reward.gid = number);
        nums.EditEnded += text => OnEndEdit(text, "nums 错误", (reward, number) => reward.nums = number);
        CloseOnClick("CommonBg/Bg/Close");
        Node.OnClick("Main/RewardView/Build", OnClickBuild);
        addPanel.OnClick("Enter", OnClickEnterAdd);
        addPanel.OnClick("CommonBg1/Bg/Close", OnClickCancelAdd);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Edit(null);
        UpdateInfo();
    }

    static bool IsSound(RewardData? reward) => reward is { gid: > 0, nums: > 0 };

    /// <summary>
    /// Null entries are dropped, and text that isn't valid JSON gives an empty list, so the caller
    /// has one case to test for both.
    /// </summary>
    static List<RewardData> Read(string text)
    {
        try { return Tool.GetRewards(text).FindAll(reward => reward is not null); }
        catch (JsonException) { return []; }
    }

    /// <summary>
    /// Each cell carries the index of its entry, which deleting and moving rely on. So every change
    /// to the order or length of datas must be followed by this, or the cells would point at the
    /// wrong entries.
    /// </summary>
    void UpdateInfo() =>
        items.Show([.. datas.Select((reward, index) => new RewardEditorItemData(index, reward)), RewardEditorItemData.AddCell]);

    void UpdateJson()
    {
        // Entries whose gid or nums is below 1 can come in through Build. They show in the row but
        // are left out of the text: 5 with 10 and 0 with 3 give [{"gid":5,"nums":10}].
        var entries = string.Join(',', datas.Where(IsSound).Select(reward => $$"""{"gid":{{reward.gid}},"nums":{{reward.nums}}}"""));
        json.Value = entries == "" ? "" : $"[{entries}]";
    }

    void ShowChange()
    {
        UpdateInfo();
        UpdateJson();
    }

    void OnClickBuild()
    {
        if (json.Value == "") return;

        // Only a list with at least one entry replaces the old one, so a typing mistake doesn't
        // lose the row.
        if (Read(json.Value) is [_, ..] rewards) datas = rewards;
        else UI.ShowTips("""输入的Json有误 格式：[{ "gid": 0,"nums":0}]""");
        UpdateInfo();
    }

    void OnClickItem(EnumRewardEditorCommand command, RewardEditorItemData item)
    {
        switch (command)
        {
            case EnumRewardEditorCommand.Add:
                // The index one past the end marks an entry as new: with three entries it is 3.
                // OnClickEnterAdd tells it from an existing one by that.
                Edit(new(datas.Count, new()));
                break;
            case EnumRewardEditorCommand.Editor when item.rewardData is null:
                UI.ShowTips("所选择的数据有误");
                break;
            case EnumRewardEditorCommand.Editor:
                Edit(item);
                break;
            case EnumRewardEditorCommand.Del:
                datas.RemoveAt(item.index);
                ShowChange();
                break;
            case EnumRewardEditorCommand.Left:
                // Reversing two entries swaps this one with its left neighbour: index 2 swaps 1
                // and 2. The index must be above 0, which holds because the cell shows its Left
                // button only then.
                datas.Reverse(item.index - 1, 2);
                ShowChange();
                break;
        }
    }

    void Edit(RewardEditorItemData? entry)
    {
        tempData = entry;
        addPanel.Active = entry is not null;
        UpdateAdd();
    }

    void UpdateAdd()
    {
        var reward = tempData?.rewardData;
        gid.Value = $"{reward?.gid}";
        nums.Value = $"{reward?.nums}";
        if (IsSound(reward)) preview.SetData(new(reward!) { ShowName = true });
        else preview.Hide();
    }

    /// <summary>
    /// Text that isn't a whole number is stored as 0, so that IsSound refuses the entry on Enter.
    /// The fields and the preview are refreshed only after a valid number. Nothing happens if the
    /// panel holds no entry.
    /// </summary>
    void OnEndEdit(string text, string tip, Action<RewardData, int> store)
    {
        if (text == "" || tempData?.rewardData is not { } reward) return;

        var number = int.TryParse(text, out var typed) ? typed : 0;
        store(reward, number);
        if (number < 1) UI.ShowTips(tip);
        else UpdateAdd();
    }

    void OnClickEnterAdd()
    {
        // The pattern also fails when there is no entry or it has no reward, so the tip covers
        // those cases too.
        if (tempData is not (var index, { } reward) || !IsSound(reward))
        {
            UI.ShowTips("gid 或 nums 错误");
            return;
        }

        // An existing entry is already in the list and was changed there, so only a new one is
        // added.
        if (index == datas.Count) datas.Add(reward);
        ShowChange();
        Edit(null);
    }

    void OnClickCancelAdd() => Edit(null);
}
