namespace Tavoro.Hotfix;

/// <summary>What the screens of the treasury say of a treasure.</summary>
static class ArtifactLook
{
    extension(ArtifactData treasure)
    {
        /// <summary>The price of the next level; empty at the highest.</summary>
        public List<RewardData> NextPrice => ArtifactLevels.PriceAbove(HotfixGameEntry.DataTable, treasure.mId, treasure.mLevel);

        /// <summary>A level, followed by the extra levels that go with it.</summary>
        public string LevelText(int level) =>
            ArtifactDao.Instance.ExtraLevels(level, treasure.mQuality) is > 0 and var extra ? $"{level} (+{extra})" : $"{level}";

        /// <summary>One line for each property at a level. At level 0 they are those of the first, without any effect.</summary>
        public string PropertyLines(int level)
        {
            var key = level > 0
                ? ArtifactDao.Instance.ToLevelInfoId(treasure.mId, level, treasure.mQuality)
                : ArtifactLevels.KeyOf(treasure.mId, 1);
            return string.Concat(ArtifactLevels.PropertiesOf(HotfixGameEntry.DataTable.Find<GMArtifactInfo>(key)).Select(LineOf));

            string LineOf((int Id, BigNum Value) property)
            {
                var value = level > 0 ? property.Value : new PropertyInfo(property.Id, BigNum.zero).Value;
                return $"{TempPropertyDao.Instance.GetProTips(property.Id, value, isUp: false)}\n";
            }
        }
    }

    /// <summary>Icon, name and the plate of the quality; a treasure that this client doesn't know has no picture and no name.</summary>
    public static void ShowTreasure(this Node node, ArtifactData treasure, string icon, string name, string plate)
    {
        var article = ArticleDao.Instance.GetArticleInfo(treasure.mId);
        node.SetImage(icon, article?.Icon ?? "");
        node.SetQualityName(name, article?.Name ?? "", article?.Quality ?? 1);
        node.SetQualityPlate(plate, article?.Quality ?? 1);
    }
}
