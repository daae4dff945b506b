/*
 * Lists the guild's daily tasks and lets the player claim the reward of a finished one. Opening
 * draws the list that UnionTaskDao already holds, then asks the server for a fresh one, which
 * comes back through EventId_FinshUnionTask and redraws the rows. A claim goes out through the
 * same store, and the row shows it as done before the answer arrives.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The guild's tasks of the day.</summary>
public sealed class UnionTaskForm(Node root) : UIBaseForm
{
    readonly ItemList<TaskListData> tasks = new(root.Find("TaskList"), row => new UnionTaskItem(row));

    static UnionTaskDao Store => UnionTaskDao.Instance;

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
        CloseOnClick("BackUnion");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        tasks.ShowFromTop(Store.mUnionTaskData.mTaskList);
        Events.On<UnionTaskData>(EventId_FinshUnionTask, list => tasks.Show(list.mTaskList));
        // Asked for last, so that the handler above is in place before the answer comes.
        Store.SendAllTaskData();
    }

    sealed class UnionTaskItem : ItemRender<TaskListData>
    {
        readonly Button claim;

        public UnionTaskItem(Node node) : base(node) => claim = node.OnClick("BtnList/RewBtn", FinshUnionTask);

        int TaskId => int.Parse(Data.mTaskId);

        public override void Update()
        {
            var row = HotfixGameEntry.DataTable.Row<GMUnionTaskInfo>(TaskId);
            Node.SetImage("Icon", $"Union/task_{TaskId}");
            Node.SetText("TaskName/TaskText", row.Description);
            Node.SetText("TaskAsk", row.Require);
            Node.SetText("Contribution/TaskContribution", $"公会贡献<color=#F49148>x{Tool.GetRewards(row.Reward)[0].nums}</color>");
            ShowBtn(Data.mTaskType);
        }

        /// <summary>
        /// Takes the state as an argument because a claim draws Claimed while Data still holds the
        /// old state. Waiting hides the button and shows Running, Claimable enables it, and Claimed
        /// leaves it visible but disabled.
        /// </summary>
        void ShowBtn(ClaimState state)
        {
            claim.Node.Active = state != ClaimState.Waiting;
            claim.SetDisable(state != ClaimState.Claimable);
            claim.Node.SetText("Text", state == ClaimState.Claimed ? "已完成" : "领取");
            Node.SetActive("Running", !claim.Node.Active);
        }

        void FinshUnionTask()
        {
            Store.SendUnionTask(TaskId, UnionTaskReport.Claim);
            ShowBtn(ClaimState.Claimed);
        }
    }
}
