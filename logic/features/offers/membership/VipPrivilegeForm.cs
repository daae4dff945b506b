/*
 * Shows the player's own grade with its progress, and beside it the grade in mShowGrade with its
 * privileges, box and pack. Opening and EventId_VIPAllData both run UpdateData, which redraws the
 * two parts; arrows and dots go through TurnTo, which redraws the browsed part alone. Claiming a
 * box only sends a request: the page changes once VipDao has stored the next record and raised
 * EventId_VIPAllData.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>The player's grade and progress, and for any grade that is browsed its privileges, box and pack.</summary>
sealed class VipPrivilegeForm(Node node) : ActivityBase(node)
{
    const float BrowseSeconds = 0.3f;
    const string OldColor = "FFFFFF", NewColor = "FFCC34";
    const int Below = 1, Above = 2;

    readonly Node progress = node.Find("ContentNode/TitleNode"), view = node.Find("ContentNode/TitleBg");
    readonly Node left = node.Find("ContentNode/BottomNode/Button_Left"), right = node.Find("ContentNode/BottomNode/Button_Right");
    readonly Figure figure = node.Find<Figure>("ContentNode/TitleBg/Stage/Image_VIPGradeInfo");
    readonly VIPGiftBagItem mFreeGiftBag = new(node.Find("GiftNode/FreeGiftBag/VIPGiftItem"));
    readonly VIPGiftBagItem mEvetyDayGiftBag = new(node.Find("GiftNode/EvetyDayGiftBag/VIPGiftItem"));
    readonly Throttle arrows = new(BrowseSeconds);
    readonly ItemGroup<int> mVIPInfoPointList =
        new(node.Find("ContentNode/BottomNode/Bg/Image_TipPointBg/Image_PointBg"), cell => new VIPPointItem(cell));

    /// <summary>The grade that is browsed.</summary>
    int mShowGrade;

    static VipDao Vip => VipDao.Instance;

    public override void OpenForm(object? userData)
    {
        base.OpenForm(userData);
        // A player without a grade (0) starts at grade 1. Clamp throws if its upper bound is below
        // the lower; GetMaxGrade prevents that by returning at least 1, even before the first
        // record.
        mShowGrade = Math.Clamp(Vip.VIPGrade, 1, Vip.GetMaxGrade());
        arrows.Open();
        UpdateData();
    }

    protected override void Init()
    {
        progress.OnClick("BtnNode", OnGoMallForm);
        view.OnClick("Button_Box", OnGetBoxBtn).Node.Find("Anim").GetOrAdd<Animator>().Play("beckon");
        left.OnClick("", () => Browse(-1));
        right.OnClick("", () => Browse(1));
    }

    protected override void AddEvent()
    {
        Events.On(EventId_VIPAllData, UpdateData);
        // Dots count from 0 and grades from 1, so dot 2 turns to grade 3.
        Events.On<int>(EventId_VIPSelectPoint, point => TurnTo(point + 1));
    }

    static string Privileges(VipGradeData grade)
    {
        var inherited = Vip.GetLastInfoLength(grade.mId);
        var lines = grade.mProperty.Select((bonus, place) =>
        {
            var color = place < inherited ? OldColor : NewColor;
            return $"{place + 1}.{TempPropertyDao.Instance.GetProTips(bonus.pid, bonus.GetValues(), color, NewColor)}".WrapColor(color);
        });
        // The badge line is in no record; it takes the number after the last bonus, 6 where there
        // are 5.
        return string.Join('\n', lines.Append($"{grade.mProperty.Count + 1}.VIP等级专属徽章与头像框".WrapColor(NewColor)));
    }

    void UpdateData()
    {
        // The dots have to stand before ChangeView runs, because its last step marks one of them.
        mVIPInfoPointList.Show(Enumerable.Range(0, Vip.Grades.Count));
        mFreeGiftBag.SetData(new(VIPGiftBagData.Present));
        ShowProgress();
        ChangeView();
    }

    // The text counts inside the grade, the bar the whole way from nothing.
    void ShowProgress()
    {
        var (grade, points) = (Vip.VIPGrade, Vip.VipData?.mCurrPoint ?? 0);
        progress.SetText("VipNode/Text_Title", $"{grade}级");
        // Point is the step from the grade below up to the row's own. At the top grade, Min stays
        // on the last row instead of seeking one beyond it. Without a row the slider and its texts
        // stay as they were.
        if (Vip.GetVIPSystemInfo(Math.Min(Vip.Grades.Count, grade + 1)) is not { Point: var span }) return;

        var isTop = grade >= Vip.Grades.Count;
        progress.SetText("SliderNode/Text_SliderTitle",
            isTop ? "您的VIP特权等级已满" : $"再获得{Math.Max(0, span - points)}VIP点数即可提升至<color=#FFE972>VIP{grade + 1}</color>");
        progress.SetText("SliderNode/Image_SliderBg/Text_SliderText", $"{(isTop ? span : Math.Min(points, span))}/{span}");
        // With steps of 100, 200 and 300, grade 2 and 150 points give (300 + 150) / 600 = 0.75,
        // while the text reads 150/300. The cast keeps the division from being cut to a whole
        // number.
        progress.Find<Image>("SliderNode/Image_SliderBg/Image_Slider").Fill =
            isTop ? 1 : (float)(Vip.GetAllPoint(grade) + points) / Vip.GetAllPoint(grade + 1);
    }

    void ChangeView()
    {
        // Needs both the record and the row; if either is missing, the page keeps what it showed,
        // arrows and dots included.
        if (Vip.GetVIPSystemData(mShowGrade) is not ({ } grade, { } row)) return;

        view.SetText("TitleNode/Text_VipInfoTitle", $"VIP{mShowGrade}-{row.VipName}");
        view.SetText("mScrollText/Viewport/Content/Text_VIPInfo", Privileges(grade));
        figure.Load($"Activity_VIPSystem/VIP_zhanshitu_0{mShowGrade}");
        view.SetImage("Badge", HotfixGameEntry.DataTable.Row<GMBadgeInfo>(mShowGrade).Resource);
        view.SetText("BadgeName", row.VipName);
        // The box goes once it is claimed. Before that it stays in view even when it can't be
        // claimed, so that a tap can preview it.
        view.SetActive("Button_Box", grade.mIsBoxReward < VipGradeData.Claimed);
        view.SetActive("Button_Box/Anim", Vip.VIPGrade >= mShowGrade);
        view.SetActive("Button_Box/Bg", Vip.VIPGrade < mShowGrade);
        mEvetyDayGiftBag.SetData(new(VIPGiftBagData.Pack, grade.mGiftBagId));

        left.Grey = mShowGrade <= 1;
        right.Grey = mShowGrade >= Vip.GetMaxGrade();
        left.SetActive("Image_RedPoint", Vip.GetBtnRedPointStatus(Below, mShowGrade));
        right.SetActive("Image_RedPoint", Vip.GetBtnRedPointStatus(Above, mShowGrade));
        foreach (var point in mVIPInfoPointList.Items.Cast<VIPPointItem>()) point.Select(mShowGrade - 1);
    }

    void Browse(int step)
    {
        // At either end the clamp returns the grade in view, and TurnTo then does nothing.
        if (arrows.TryPass()) TurnTo(Math.Clamp(mShowGrade + step, 1, Vip.GetMaxGrade()));
    }

    void TurnTo(int grade)
    {
        // Choosing the dot of the grade in view must not replay the figure's entrance.
        if (grade == mShowGrade) return;

        mShowGrade = grade;
        ChangeView();
        figure.Animator.Play("offer/step_in");
    }

    void OnGetBoxBtn()
    {
        if (Vip.GetVIPSystemData(mShowGrade) is not ({ } grade, { } row)) return;

        // Only a claimable box sends a request; any other shows the contents from the row's
        // FirstReward and leaves the record alone.
        if (grade.mIsBoxReward == VipGradeData.Claimable) Vip.SendData(VipDao.ClaimBox, grade.mId);
        else PreviewBox(row.FirstReward);
    }

    static void PreviewBox(string rewards)
    {
        GMDebug.Log("展示宝箱奖励");
        UiManager.Instance.ShowRewardGoodsForm(Tool.GetRewards(rewards));
    }

    void OnGoMallForm()
    {
        GMDebug.Log("跳转到商城页面");
        GMNotification.Push(this, EventId_VIPGoMallForm, "");
    }

    /// <summary>The dot of one grade, counted from 0.</summary>
    sealed class VIPPointItem(Node node) : ItemRender<int>(node)
    {
        /// <summary>
        /// Data is the dot's own index, hence the caller passes mShowGrade - 1.
        /// </summary>
        public void Select(int index) => Node.SetActive("Image_Point", index == Data);

        protected override void OnClickButton() => GMNotification.Push(this, EventId_VIPSelectPoint, "", Data);
    }
}
