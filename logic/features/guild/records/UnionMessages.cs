namespace Tavoro.Hotfix;

/// <summary>Founds a guild; only name, declaration, totem and join mode count.</summary>
public sealed record SendUnionData(UnionData? mUnionData);

/// <summary>Asks to join a guild, under the join mode that the list has shown.</summary>
public sealed record SendUnionListId(List<long>? mUnionListId, List<int>? mListStatus);

/// <summary>Makes a donation; one of gold names the price that the client will take.</summary>
public sealed record SendUnionAltar(DonationKind mType, float mNeedKey = 0, int mNeedJingDu = 0);

/// <summary>Names the kind of a shop's redraw, or of a boss.</summary>
public sealed record SendRandomId(int mType);

/// <summary>Buys from a slot of the shop, counted from 0, what the player has seen there: a row of UnionShopInfo.</summary>
public sealed record SendPosId(int mPosId, int mShopId);

/// <summary>Says something to the guild.</summary>
public sealed record SendChat(string? mChat);

/// <summary>Asks for the details of another guild.</summary>
public sealed record SendUnionId(long mUnionId);

/// <summary>Accepts an applicant.</summary>
public sealed record BackRoleId(long mRoleId);

/// <summary>Expels a member.</summary>
public sealed record BackMemberId(long mMemberId);

/// <summary>Gives a member a position.</summary>
public sealed record BackMemberPos(long mRoleId, UnionPosition mPos);

/// <summary>Replaces the announcement.</summary>
public sealed record BackAnnouncement(string? mAnnouncement);

/// <summary>Replaces the declaration.</summary>
public sealed record BackValue(string? mValueString);

/// <summary>Reports the guild's damage total after a fight.</summary>
public sealed record BackLongValue(long mValue);

/// <summary>Claims the reward of a fight.</summary>
public sealed record BackRewardData(bool mAd, int mBossId);

/// <summary>A name that the server proposes for a guild.</summary>
public sealed record BackSvalue(string? mValue);

/// <summary>The guild's recent chat, oldest first.</summary>
public sealed record ListUnionChatData(List<ChatItemData>? mUnionChatList);
