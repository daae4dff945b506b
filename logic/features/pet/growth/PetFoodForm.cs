/*
 * Lists the kinds of pet food in the player's bag, padded with empty cells so that a small stock
 * still fills the grid. OnOpen builds the list of ids, and PetFoodItem draws each one, with NoFood
 * marking a blank. The counts are read from ArticleDao and not stored here.
 */
namespace Tavoro.Hotfix;

/// <summary>The pet food that the player holds.</summary>
public sealed class PetFoodForm(Node root) : UIBaseForm
{
    /// <summary>Empty cells fill the bag up to this many.</summary>
    const int LeastCells = 12;

    const int NoFood = 0;

    readonly ItemList<int> foods = new(root.Find("Content/Scroll View"), cell => new PetFoodItem(cell))
    {
        callback = food =>
        {
            // Blank cells can be tapped too, and have nothing to tell.
            if (food != NoFood) UiManager.Instance.ShowGoodsInfoForm(food);
        },
    };

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        CloseOnClick("CommonBg1/Bg/Close");
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var held = PetRules.Foods(HotfixGameEntry.DataTable).Select(food => food.Id)
            .Where(food => Held(food) > 0).OrderDescending().ToList();
        // Five kinds bring seven blanks, and twelve or more bring none. An empty bag gets no cells
        // at all, since the Empty node takes their place.
        foods.ShowFromTop(held is [] ? [] : held.Concat(Enumerable.Repeat(NoFood, Math.Max(0, LeastCells - held.Count))));
        Node.SetActive("Content/Empty", held is []);
    }

    static double Held(int food) => ArticleDao.Instance.GetArticleCount(food);

    sealed class PetFoodItem(Node node) : ItemRender<int>(node)
    {
        public override void Update()
        {
            Node.SetActive("Vacant", Data == NoFood);
            // Both states are set on every update, so a cell can change between blank and filled.
            foreach (var part in (string[])["BG", "Icon", "Num"]) Node.SetActive(part, Data != NoFood);
            if (ArticleDao.Instance.GetArticleInfo(Data) is not { } food) return;

            Node.SetQualityBorder("BG", food.Quality);
            Node.SetImage("Icon", food.Icon);
            Node.SetText("Num", ((BigNum)Held(Data)).Show(isCurrency: true));
        }
    }
}
