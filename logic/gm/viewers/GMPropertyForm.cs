/*
 * Lists the properties whose id is below FirstUnlistedId, each with its total from
 * TempPropertyDao. The list is filled on opening, and each cell works out its own text in Update.
 * A click gathers the parts behind the total into one text and hands it to GMShowPropertyForm.
 */
namespace Tavoro.Hotfix;

/// <summary>For developers: the total of each of the player's properties. A click on one shows where it comes from.</summary>
public sealed class GMPropertyForm(Node root) : UIBaseForm
{
    const int FirstUnlistedId = 1000;

    readonly ItemList<GMPropertyInfo> scrollList = new(root.Find("ContentNode/Scroll View"), cell => new GMPropertyItem(cell));

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        scrollList.ShowFromTop(HotfixGameEntry.DataTable.All<GMPropertyInfo>().Where(row => row.Id < FirstUnlistedId));
    }

    sealed class GMPropertyItem : ItemRender<GMPropertyInfo>
    {
        const int PercentType = 2, Hundred = 100;
        const string White = "FFFFFF";

        public GMPropertyItem(Node node) : base(node) => node.OnClick("Button", OnClick);

        static TempPropertyDao Power => TempPropertyDao.Instance;

        public override void Update()
        {
            var total = Power.GetTempPropertyValueByID(Data.Id);
            // Totals of the percent type are held as fractions, so 0.25 is passed on as 25.
            Node.SetText("Button/Text", Power.GetProTips(Data.Id, Data.ProType == PercentType ? total * Hundred : total, White, White));
        }

        void OnClick()
        {
            // Each source gives a line with its id, then one line per part: a source with two
            // parts makes three lines.
            var lines = Power.GetAllSystemProperty(Data.Id)
                .SelectMany(source => source.Value.Select(part => $"属性Value：{part.Value.SaveString()}\n").Prepend($"系统ID：{source.Key}\n"));
            UiManager.Instance.ShowForm(UIFormId.GMShowPropertyForm, string.Concat(lines));
        }
    }
}
