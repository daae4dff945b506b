/*
 * Draws the race whose id it holds as Data, looking up its row and pet in the store each time.
 * Update does the full drawing, and ShowDps alone answers a change of damage. The row last shown
 * is remembered, so that the model arrives with its animation only when the row changes. While a
 * fed pet is on show, OnUpdate watches for the end of its meal.
 */
using static Tavoro.Hotfix.Constant.Notification;

namespace Tavoro.Hotfix;

/// <summary>One race on its dais, with its level, rank, damage and skill; or, while there is no pet, the egg that waits there.</summary>
sealed class PetPanel(Node node) : ItemRender<int>(node)
{
    /// <summary>From a row of the pet table down to its row of the model table.</summary>
    const int ModelOffset = 10000;

    const int SparkleEffect = 39;
    const float ArrivalSeconds = 0.3f, ArrivalSize = 0.6f;

    readonly Node dais = node.Find("PetModelNode"), status = node.Find("PetStatus");
    readonly Organism PetModel = new(node.Find("PetModelNode/PetShow"));
    /// <summary>
    /// The row whose model stands on the dais; null while there is none.
    /// </summary>
    GMPetInfo? shown;
    FxItem? FxObj;
    bool isCountingFeedEndTime;

    static PetDao Store => PetDao.Instance;

    PetItemData? Pet => Store.GetPetItemDataByID(Data);

    public override void Update()
    {
        var (row, rank) = (Store.GetGMPetInfoByRaceID(Data), Pet?.mRank ?? 0);
        // Must be set before ShowSkill, which words the skill by it.
        isCountingFeedEndTime = Pet is { IsFed: true };
        status.Active = dais.Find("Quality").Active = row != null;
        dais.SetActive("Empty", row is null);
        dais.SetActive("RankNode", rank > 0);
        // A new rank of the same race brings another row, and so replays the arrival as well.
        if (row != shown) ShowModel(row);
        if (row is null) return;

        dais.SetQualityPlate("Quality", row.Quality);
        dais.SetText("RankNode/RankNum", $"{rank}");
        status.SetText("PetName", row.Name);
        status.SetText("PetLevel", $"LV.{Store.LevelOf(Data)}");
        ShowDps();
        ShowSkill(row, rank);
        // Started once and then kept, as later updates find FxObj filled.
        if (Store.UnlockPetNum() > 0) FxObj ??= FxDao.Instance.Play(dais.Find("EffectObj"), SparkleEffect, autoRecycle: false);
    }

    protected override void OnEnable()
    {
        Events.On(EventId_RefreshPetDps, ShowDps);
        Events.On(EventId_Pet, PetFeedRefresh, Rejoice);
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        // Update clears the flag, so the end of a meal causes one redraw and not one in every
        // frame.
        if (isCountingFeedEndTime && Pet is not { IsFed: true }) Update();
    }

    void ShowModel(GMPetInfo? row)
    {
        shown = row;
        // A row with id 10025 takes model 25; without a row the model is 0.
        PetModel.SetData(row is null ? 0 : row.Id - ModelOffset, isFront: true);
        Tween.Start(Scope, ArrivalSeconds, part => PetModel.Node.Swell = float.Lerp(ArrivalSize, 1, part)).Eased(Ease.OutBack);
    }

    void Rejoice()
    {
        if (shown != null) FxDao.Instance.PlayUpgrade(dais.Find("EffectObj"), shown.Quality, swelling: PetModel.Node);
    }

    void ShowDps() => status.SetText("PetHurtNum", Store.GetPetDps(Data).Show(isCurrency: true));

    // A pet that has no skill yet shows the one that a later rank will bring.
    void ShowSkill(GMPetInfo row, int rank)
    {
        var card = status.Find("SkillNode");
        // RankId is ordered by rank from 0, so at rank 2 the search skips two entries and starts
        // with the present one. A skill already held is therefore found before any later one.
        var skilled = Store.GetPetRaceInfoByRaceID(Data)!.RankId.Skip(rank).Select(Store.GetPetInfoByID)
            .FirstOrDefault(each => each?.SkillId > 0);
        var isLocked = row.SkillId < 1;
        card.SetActive("NoSkillNode", skilled is null);
        card.SetActive("SkillLockNode", isLocked);
        card.SetActive("SkillDesNode", !isLocked);
        if (skilled is null || Store.GetPetSkillInfoBySkillId(skilled.SkillId) is not { } skill) return;

        card.SetImage("SkillIcon", skill.SkillIcon);
        card.Find("SkillIcon").Grey = isLocked;
        card.SetText("SkillName", skill.SkillName);
        card.SetText("SkillLockNode/SkillLockText", $"{skilled.Rank}阶解锁技能");
        // The words come from the present row and not from the later one, which is enough because
        // this node is hidden while the skill is locked.
        card.SetText("SkillDesNode/SkillDes", PetTexts.Skill(row, isCountingFeedEndTime));
    }
}
