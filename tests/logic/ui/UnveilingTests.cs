/*
 * Unveils each pet of rank 0 and compares where its picture ends with the top of the name plate.
 */
namespace Tavoro.Tests;

using Tavoro.Hotfix;

public sealed class UnveilingTests
{
    [Fact]
    public void A_pet_that_is_painted_without_its_feet_rises_from_behind_its_name_and_any_other_stands_above()
    {
        using var logic = new StagedLogic();
        var node = Layouts.Instantiate("GodEquip/GodEquipGetFrom", Stage.Root).Find("Unveiling");
        var (unveiling, picture, plate) = (new Unveiling(node), node.Find<Image>("Thing/Picture"), node.Find("Title"));

        var misplaced = TableSet.Shared.All<GMPetInfo>().Where(pet => pet.Rank == 0).Where(pet =>
        {
            unveiling.Start(new(pet.Name, pet.AssetsPath, pet.Quality) { IsHatched = true }, stays: true, () => { });
            logic.Wait(3);
            // True for a misplaced pet: a whole one that reaches behind the plate, or a cut one
            // that does not.
            return IsBehindPlate() == picture.Sprite!.Stance!.IsWhole;
        });
        Assert.Empty(misplaced.Select(pet => pet.Name));

        bool IsBehindPlate()
        {
            var (box, size) = (picture.Node.ScreenRect, picture.Sprite!.Size);
            // The picture is fitted into its box and centred: 50 by 50 in a box of 100 by 200 is
            // drawn 100 high.
            var height = size.Y * Math.Min(box.Width / size.X, box.Height / size.Y);
            return box.Center.Y + height / 2 > plate.ScreenRect.Min.Y;
        }
    }
}
