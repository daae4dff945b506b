/*
 * Checks pets from race to rank to skill. A race lists its ranks as ids of PetInfo, and each pet
 * then has its model, properties, food, price and skill checked row by row. ExpectValues does the
 * last step for both parameter lists of a pet, the normal one and the one for feeding.
 * EveryRowIsUsed looks the other way, for pets and skills that nothing names.
 */
namespace Tavoro.Content;

/// <summary>Pets: their ids tell race and rank, and their skills find their values.</summary>
sealed class PetRules : RuleSet
{
    /// <summary>
    /// A pet's id lies ModelOffset above its model's: pet 10101 needs model 101.
    /// </summary>
    const int ModelOffset = 10000, Upgradable = 2;

    SourceTable Races => Tables["PetRaceInfo"];

    [Rule("PetRaceInfo")]
    void ARaceListsItsRanks(SourceRow race)
    {
        var ranks = race["RankId"].Pieces;
        ranks[0].ExpectInt(race.Id, "the race itself first");
        foreach (var (rank, id) in ranks.Index())
        {
            // The position counts from 0 and must equal the Rank of the pet. For race 10101, the
            // list 10101, 10201, 10301 has ranks 0, 1 and 2, and all its ids end in 01.
            id.Expect(id.Int % 100 == race.Id % 100, "an id with the last two digits of the race");
            id.RowIn(Tables["PetInfo"])["Rank"].ExpectInt(rank, "its place in the RankId of its race");
        }
    }

    [Rule]
    void EveryRowIsUsed()
    {
        ExpectAllNamed("PetInfo", Races.Cells("RankId"), "a race");
        ExpectAllNamed("PetSkillInfo", Tables["PetInfo"].Cells("SkillId"), "a pet");
        Races.Expect(Races.Where("Flag", Upgradable).Count > 0, "Flag", $"{Upgradable} for one race or more");
    }

    [Rule("PetInfo")]
    void APetCanFight(SourceRow pet)
    {
        var (properties, values) = (pet["Affix"].Pieces, pet["Para"].Pieces);
        pet["Id"].Expect(Tables["ModelInfo"].Has(pet.Id - ModelOffset), $"a model {pet.Id - ModelOffset} in ModelInfo");
        foreach (var cell in new[] { pet["Attack"], pet["Speed"] }) cell.Expect(cell.Number > 0, "more than 0");
        pet["Affix"].Expect(properties.Length >= values.Length, "a property for each value of Para");
        // Zip stops at the shorter list, so properties without a value are allowed and are not
        // tested as grants.
        foreach (var (property, value) in properties.Zip(values)) Tables.ExpectGrant(property, value);
    }

    [Rule("PetInfo")]
    void APetCanBeFedAndAdvanced(SourceRow pet)
    {
        pet["Food"].Expect(pet["Food"].Rewards is [_, ..] meal && meal.All(IsFood), $"articles of kind {GoodsRules.PetFood}");
        // Rank 0 is the race itself, so it needs neither a price nor a level.
        if (pet["Rank"].Int == 0) return;
        pet["UnlockCost"].Expect(pet["UnlockCost"].Rewards.Count > 0, "the price of this rank");
        pet["UnlockLevel"].Expect(pet["UnlockLevel"].Int > 0, "the level that this rank needs");

        // Has is asked before Row, so an id without an article simply counts as no food.
        bool IsFood(Reward food) => Articles.Has(food.Goods) && Articles.Row(food.Goods)["MainType"].Int == GoodsRules.PetFood;
    }

    [Rule("PetInfo")]
    void ASkillFindsItsValues(SourceRow pet)
    {
        if (pet["SkillId"].Int == 0) return;
        var skill = pet["SkillId"].RowIn(Tables["PetSkillInfo"]);
        pet["FeedDuration"].Expect(pet["FeedDuration"].Int > 0, "more than 0 seconds");
        ExpectValues(skill, pet["SkillParam"]);
        ExpectValues(skill, pet["FeedSkillParam"]);
    }

    void ExpectValues(SourceRow skill, Cell list)
    {
        var values = list.Pieces;
        var holes = TextChecks.Placeholder.Matches(skill["SkillDes"].Text);
        // Placeholders count from 0, so the highest one plus 1 is the number needed: {0} and {2}
        // need three values. A text without any still needs one, as DefaultIfEmpty supplies a 0.
        var shown = holes.Select(hole => int.Parse(hole.Groups[1].Value)).DefaultIfEmpty().Max() + 1;
        list.Expect(values.Length >= shown, $"{shown} values for the text of skill {skill.Id}");
        // A skill with a property grants its first value, and its SkillType is not looked at.
        if (skill["ProPertyId"].Int >= 1)
        {
            Tables.ExpectGrant(skill["ProPertyId"], values[0]);
            return;
        }

        // Type 1 needs five values, types 2 and 3 need three, and any other type stops the check.
        // The length is tested before the second value is read.
        var needed = skill["SkillType"].Int switch { 1 => 5, 2 or 3 => 3, _ => throw skill["SkillType"].Stop("1, 2 or 3, or a property") };
        list.Expect(values.Length >= needed && values[1].Number is > 0 and <= 100, $"{needed} values, the second a chance in percent");
    }
}
