/*
 * Draws one day's gift and status, and picks what a tap does from that same status. Update runs at
 * each redraw, so every part of the look is set both ways, on and off.
 */
namespace Tavoro.Hotfix;

/// <summary>The card of a day. A tap signs today, offers to make up for a missed day, and tells of any other day's gift.</summary>
public sealed class WelfareSigninItem(Node node) : ItemRender<SigninDao.SigninInfoData>(node)
{
    const int TodayEffect = 205;

    static readonly string[] Grounds = ["blue", "blue", "blue", "violet", "gold", "gold"];

    readonly Node body = node.Find("BgImage"), effect = node.Find("Effect");
    FxItem? sparkle;

    public override void Update()
    {
        var gift = Data.Gift;
        body.SetImage("Icon", gift?.Icon ?? "");
        // Quality is clamped to 0 to 5 and picks the ground: 3 gives violet, 9 gives gold, and a
        // day without a gift counts as 0, which is blue.
        Node.SetImage("BgImage", $"Piece/card_{Grounds[Math.Clamp(gift?.Quality ?? 0, 0, Grounds.Length - 1)]}");
        body.SetText("NumberBg/Number", gift?.StringNum ?? "");
        UpdateStatus();
    }

    protected override void OnClickButton()
    {
        // Unknown and Signedin days pass both checks and only open the gift's details, if there is
        // a gift.
        if (Data.status == EnumSigninStatus.AdSignin) UiManager.Instance.ShowForm(UIFormId.WelfareSigninAdForm, Data.info.Id);
        else if (Data.status == EnumSigninStatus.NotSignin) SigninDao.Instance.ReqEnter(Data.info.Id);
        else if (Data.Gift is { } gift) UiManager.Instance.ShowGoodsInfoForm(gift.Gid);
    }

    void UpdateStatus()
    {
        var status = Data.status;
        body.SetText("Day", status == EnumSigninStatus.AdSignin ? "待补签" : $"第{Data.info.Id}天");
        body.SetActive("Select2", status == EnumSigninStatus.AdSignin);
        body.SetActive("Select", status == EnumSigninStatus.NotSignin);
        Node.SetActive("Mask", status == EnumSigninStatus.Signedin);
        // The mask is looked up from the card's root and not from body, which alone is greyed.
        UIUtils.SetGray(body, status == EnumSigninStatus.Signedin);

        effect.Active = status == EnumSigninStatus.NotSignin;
        // The effect is started when first needed and then kept, so redraws do not stack new ones;
        // later only its node is switched on or off.
        if (effect.Active) sparkle ??= FxDao.Instance.Play(effect, TodayEffect, autoRecycle: false);
    }
}
