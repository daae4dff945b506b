/*
 * Draws one tab of the gift packs and, on a click, pushes the pack's id as an event, which
 * PushGiftbagForm answers by selecting that pack.
 */
namespace Tavoro.Hotfix;

/// <summary>A pack, and the id of the one that is chosen.</summary>
readonly record struct PushGiftbagTitleItemFormInfo(GiftbagInfo Data, int SelectIndex);

/// <summary>The tab of a gift pack.</summary>
sealed class PushGiftbagTitleItemForm(Node node) : ItemRender<PushGiftbagTitleItemFormInfo>(node)
{
    bool IsSelected => Data.Data.mId == Data.SelectIndex;

    public override void Update()
    {
        var row = PushGiftbagContentItemForm.RowOf(Data.Data);
        // Zip pairs by position and stops at the shorter side: "a|b" puts a on SelectImage and b
        // on Bg.
        foreach (var (look, picture) in ((string[])["SelectImage", "Bg"]).Zip(row.BtnIcon.Split('|')))
        {
            Node.SetImage(look, $"{PushGiftbagContentItemForm.Atlas}/{picture}");
            Node.SetText($"{look}/Name", StringUtils.ConvertPlaceholderN(row.BtnName));
        }
        Node.SetActive("SelectImage", IsSelected);
    }

    protected override void OnClickButton()
    {
        if (!IsSelected) GMNotification.Push(this, Constant.Notification.EventId_PushGiftbagSelect, "", Data.Data.mId);
    }
}
