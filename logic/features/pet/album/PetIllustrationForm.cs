/*
 * Draws the album as nested lists: races are grouped by quality, each group fills a
 * PetIllustrationItem, and that shows a PetIconItem for each of its races. The races come from the
 * table, so unowned ones appear too, while PetDao tells what the player has. A click on an icon
 * opens PetInfoForm with the race's id.
 */
namespace Tavoro.Hotfix;

/// <summary>Every race, the best quality first, and how far the collection is from its bonus.</summary>
sealed class PetIllustrationForm(Node node, PetForm hub) : PetPage(node, hub, EnumSystemId.PetIllustrated)
{
    readonly ItemGroup<IGrouping<int, GMPetRaceInfo>> qualities =
        new(node.Find("Scroll View/Viewport/Content/PetIllustrationItem"), group => new PetIllustrationItem(group));

    public override void RefreshUI()
    {
        var (owned, needed) = (Store.UnlockPetNum(), ParamDao.Instance.GetIntValue(PetRules.CollectionParam));
        Node.SetText("CollectNode/PetTip", $"集齐{needed}只宠物，解锁获得圣物系数x2");
        // The cast keeps the fraction and Min stops the bar at full: 30 of 40 gives 0.75, 50 of 40
        // gives 1.
        Node.Find<Slider>("CollectNode/Slider").Value = Math.Min(1, (float)owned / needed);
        Node.SetText("CollectNode/Slider/Text", $"{Math.Min(owned, needed)} / {needed} {(owned < needed ? "(未激活)" : "(已激活)")}");
        qualities.Show(HotfixGameEntry.DataTable.All<GMPetRaceInfo>().GroupBy(race => race.Quality).OrderByDescending(group => group.Key));
    }

    sealed class PetIllustrationItem(Node node) : ItemRender<IGrouping<int, GMPetRaceInfo>>(node)
    {
        readonly ItemGroup<GMPetRaceInfo> icons = new(node.Find("Content/PetIconItem"), icon => new PetIconItem(icon))
        {
            callback = race => UiManager.Instance.ShowForm(UIFormId.PetInfoForm, race.Id),
        };

        public override void Update()
        {
            Node.SetQualityPlate("QualityNode/QualityIcon", Data.Key);
            icons.Show(Data);
        }
    }

    sealed class PetIconItem(Node node) : ItemRender<GMPetRaceInfo>(node)
    {
        public override void Update()
        {
            // An unowned race counts as rank 0, so its lowest row gives picture and name. Each
            // race needs such a row in the pet table.
            var row = Store.GetGMPetInfoByRaceID(Data.Id)!;
            Node.SetQualityBorder("QualityBg", Data.Quality);
            Node.SetQualityRing("Ring", Data.Quality);
            Node.SetImage("Icon", row.Icon);
            Node.Grey = Store.GetPetItemDataByID(Data.Id) is null;
            Node.SetText("TxtBg/Text", row.Name);
        }
    }
}
