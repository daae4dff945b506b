/*
 * Draws one applicant's row and, on a tap of its button, pushes the row's Data as an event that
 * UnionManForm turns into an approval.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>An application with its place in the list.</summary>
public sealed record RebackMemberData(UnionApplicationList mMemberData, int mindex);

/// <summary>Somebody who wants to join.</summary>
sealed class MemberItem : ItemRender<RebackMemberData>
{
    readonly PlayerLabel label;

    public MemberItem(Node node) : base(node)
    {
        label = new(node);
        // Data is read when the tap comes, not when the handler is made, so a reused row accepts
        // the applicant it holds then.
        node.OnClick("AcceptBtn", () => GMNotification.PushNow(this, EventId_UnionAcceptMember, "", Data));
    }

    public override void Update()
    {
        var applicant = Data.mMemberData;
        label.Show(HeroInfo.Of(roleId: 0, applicant.mPlayName, applicant.mIconID, applicant.mFrame, applicant.mMedal));
        Node.SetText("LayerNum/Text", $"{applicant.mLayerNum}");
        Node.SetText("Online", UnionDao.AbsenceText(applicant.mOutTime));
    }
}
