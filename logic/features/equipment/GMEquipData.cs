namespace Tavoro.Hotfix;

/// <summary>A player's gear: the bag, and the parts on which it is worn. Only its fields travel, and only they serve the server.</summary>
public sealed class GMEquipData
{
    /// <summary>Every piece, the worn ones too.</summary>
    public List<EquipData> mEquipData = [];

    /// <summary>The parts that have been asked for so far.</summary>
    public List<PartData> mPosData = [];

    /// <summary>The owned piece with this server id, or null.</summary>
    public EquipData? GetEquip(int sId) => mEquipData.Find(piece => piece.mSId == sId);

    /// <summary>The record of a part; a bare one is added when there is none yet.</summary>
    public PartData GetPart(int part)
    {
        if (mPosData.Find(slot => slot.mPos == part) is { } known) return known;

        mPosData.Add(new() { mPos = part });
        return mPosData[^1];
    }

    /// <summary>Whether a piece may be sold: it is neither locked nor worn.</summary>
    public bool IsSpare(EquipData piece) => !piece.mIsLock && !mPosData.Exists(slot => slot.mSId == piece.mSId);

    /// <summary>One owned piece.</summary>
    public sealed class EquipData
    {
        /// <summary>The server's id, unique among the player's gear.</summary>
        public int mSId;

        /// <summary>The row of the table EquipInfo.</summary>
        public int mConfigId;

        public int mQuality;
        public int mLevel;

        /// <summary>A locked piece is never sold.</summary>
        public bool mIsLock;

        /// <summary>The affixes.</summary>
        public SkillData[] mSkills = [];

        double mBasicsProValue;

        /// <summary>Whether <see cref="BasicsProValue"/> is known; to be cleared when quality or level change.</summary>
        public bool BasicsProValueIsNew { get; set; }

        /// <summary>Whether the piece has yet to be seen in the list.</summary>
        public bool IsNew { get; set; }

        public GMEquipInfo EquipInfo => HotfixGameEntry.DataTable.Row<GMEquipInfo>(mConfigId);

        public GMQualityInfo QualityInfo => HotfixGameEntry.DataTable.Row<GMQualityInfo>(mQuality = Math.Max(mQuality, 1));

        public EnumPart Part => (EnumPart)EquipInfo.Part;

        /// <summary>The id of the base property.</summary>
        public int BasicsProId => (int)EquipInfo.BasicsPro[0];

        /// <summary>The value of the base property by level and quality, without anything that the part adds.</summary>
        public double BasicsProValue
        {
            get
            {
                if (!BasicsProValueIsNew)
                {
                    mBasicsProValue = EquipDao.GetBasicsProValue(this);
                    BasicsProValueIsNew = true;
                }

                return mBasicsProValue;
            }
        }

        /// <summary>The diamonds that the piece sells for.</summary>
        public RewardData SellPrice => Tool.GetRewards(QualityInfo.SellPrice)[0];

        /// <summary>The line of the base property: as it is, or after the smallest upgrade.</summary>
        public string BasicsProTips(bool isNext) =>
            TempPropertyDao.Instance.GetProTips(BasicsProId, BasicsProValue * (isNext ? EquipUpgradeDao.Instance.BasicsPower : 1), isNext);

        /// <summary>The same for each affix.</summary>
        public string[] SkillProTips(bool isNext)
        {
            var factor = isNext ? EquipUpgradeDao.Instance.SkillPower : 1;
            return [.. mSkills.Select(skill => TempPropertyDao.Instance.GetProTips(skill.mProId, skill.Value * factor, isNext))];
        }

        /// <summary>One affix.</summary>
        public sealed class SkillData
        {
            /// <summary>The row of the table EquipSkillInfo.</summary>
            public int mSkillId;

            /// <summary>The property that it raises.</summary>
            public int mProId;

            public double mValue;

            /// <summary>The value as text; where it is a number, it goes before <see cref="mValue"/>.</summary>
            public string? mValueStr;

            public GMEquipSkillInfo SkillInfo => HotfixGameEntry.DataTable.Row<GMEquipSkillInfo>(mSkillId);

            public double Value
            {
                get
                {
                    if (double.TryParse(mValueStr, out var written))
                    {
                        mValue = written;
                        mValueStr = "";
                    }

                    return mValue;
                }
            }
        }
    }

    /// <summary>One part. Strengthening and gems belong to it, and stay when other gear is put on.</summary>
    public sealed class PartData
    {
        public const int GemSlots = 5;

        public int mPos;

        /// <summary>The piece that is worn; 0 for none.</summary>
        public int mSId;

        public int mStrengthen;

        /// <summary>The article in each gem slot; 0 for none.</summary>
        public int[] mGems = new int[GemSlots];

        public EnumPart Part { get => (EnumPart)mPos; set => mPos = (int)value; }

        /// <summary>The piece that is worn, or null.</summary>
        public EquipData? EquipData => mSId < 1 ? null : EquipDao.Instance.GetEquip(mSId);
    }
}
