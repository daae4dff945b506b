using static Tavoro.Hotfix.Constant.Notification;
using static Tavoro.Hotfix.Constant.SocketKey;

namespace Tavoro.Hotfix;

public sealed partial class UserDao
{
    /// <summary>The parts that the hero wears, with the defaults where none is chosen.</summary>
    public RoleAniPartData Parts => UserData.mRoleAniPartData ??= new();

    /// <summary>The hero's layers from back to front.</summary>
    public int[] BodySort { get; private set; } = [];

    /// <summary>For each of the hero's layers, its place in <see cref="BodySort"/>.</summary>
    public int[] BodyPriority { get; private set; } = [];

    void ListenForAppearance() => On<RolePartData>(Command_PullHeroAniPart, message =>
    {
        UserData.mRoleAniPartData = message.mRoleAniPartData;
        RefreshAppearance();
        Push(EventId_HeroPartChange, userData: Parts);
        GMNotification.Fire(this, HeroEventArgs.Create(HeroEventType.ChangePart, Parts));
    });

    void RefreshAppearance()
    {
        ChackDefalutPart();
        CheckBodySort();
    }

    void ChackDefalutPart()
    {
        for (var part = 0; part < RoleAniPartData.PartCount; part++)
        {
            if (Parts[part] == 0) Parts[part] = ParamDao.Instance.HeroDefaultFashion[part];
        }
    }

    void CheckBodySort()
    {
        var (body, head) = (Row(Parts.mBody), Row(Parts.mHead));
        // In the order in which the parameter names their layers, which also settles equal priorities.
        int[] priorities =
        [
            Row(Parts.mWeaponGas).Priority, Row(Parts.mWeapon).Priority, body.AttachPriority, head.Priority,
            body.Priority, head.AttachPriority, Row(Parts.mInbornGas).Priority,
        ];
        var slots = ParamDao.Instance.DefaultBodySort.Index().OrderBy(slot => priorities.ElementAtOrDefault(slot.Index));
        BodySort = [.. slots.Select(slot => slot.Item)];
        BodyPriority = new int[BodySort.Length];
        foreach (var (place, layer) in BodySort.Index()) BodyPriority[layer] = place;

        static GMHeroAniPartInfo Row(int id) => HotfixGameEntry.DataTable.Row<GMHeroAniPartInfo>(id);
    }
}
