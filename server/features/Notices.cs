namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>The game's announcements.</summary>
static class Notices
{
    static readonly int[] NoticeParams = [3010, 3011, 3012, 3013];

    /// <summary>Every notice, unread and folded.</summary>
    public static GameNoticeData All(World world) => new() { mNoticeItemDatas = [.. NoticeParams.Select(id => Read(world, id))] };

    [HttpCommand(Constant.NetKey.NoticeData)]
    static GameNoticeData ForLoginScreen(Caller caller) => All(caller.World);

    static GameNoticeItemData Read(World world, int id)
    {
        var (title, content) = Tool.DeSerialize<Text>(world.Param(id))!;
        return new() { mId = $"{id}", mType = EnumNoticeType.Default, mTitle = title, mContent = content };
    }

    sealed record Text(string title, string content);
}
