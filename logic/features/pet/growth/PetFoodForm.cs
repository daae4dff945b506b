namespace Tavoro.Hotfix;

/// <summary>The pet food that the player holds.</summary>
public sealed class PetFoodForm(Node root) : UIBaseForm
{
    readonly ItemList<GMArticleInfo> foods = new(root.Find("Content/Scroll View"), cell => new PetFoodItem(cell))
    {
        callback = food => UiManager.Instance.ShowGoodsInfoForm(food.Id),
    };

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        foods.ShowFromTop(PetRules.Foods(HotfixGameEntry.DataTable).Where(food => Held(food) > 0).OrderByDescending(food => food.Id));
        Node.SetActive("Content/Empty", foods.Entries.Count == 0);
    }

    static double Held(GMArticleInfo food) => ArticleDao.Instance.GetArticleCount(food.Id);

    sealed class PetFoodItem(Node node) : ItemRender<GMArticleInfo>(node)
    {
        public override void Update()
        {
            Node.SetImage("Icon", Data.Icon);
            Node.SetText("Num", ((BigNum)Held(Data)).Show(isCurrency: true));
        }
    }
}
