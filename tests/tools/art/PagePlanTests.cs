/*
 * Packs 201 rectangles through PagePlan.Arrange, with and without mipmaps, and checks the pages
 * for lost, repeated, overlapping or protruding pictures.
 */
using Tavoro.Content;

namespace Tavoro.Tests;

public class PagePlanTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_picture_gets_a_place_of_its_own_with_room_for_its_edge(bool mipmapped)
    {
        var (dice, style) = (new Random(1), new PageStyle(mipmapped, 256));
        // The first is wider than the side of 256 and so needs a page to itself. The fixed seed
        // repeats the other sizes on each run.
        List<(int Width, int Height)> sizes = [(300, 20), .. Enumerable.Range(0, 200).Select(_ => (dice.Next(1, 90), dice.Next(1, 90)))];

        var pages = PagePlan.Arrange(sizes, style);

        Assert.Equal(Enumerable.Range(0, sizes.Count), pages.SelectMany(page => page.Spots, (_, spot) => spot.Index).Order());
        Assert.Single(pages.Single(page => page.Width > style.Side).Spots);
        foreach (var page in pages)
        {
            var boxes = page.Spots.ConvertAll(spot =>
                new Rect(spot.X, spot.Y, sizes[spot.Index].Width, sizes[spot.Index].Height).Grow(new(style.Edge)));
            Assert.All(boxes, box => Assert.Equal(box, box.Intersect(new(0, 0, page.Width, page.Height))));
            // A box overlaps itself, so a single match means no neighbour reaches it.
            Assert.All(boxes, box => Assert.Single(boxes, box.Overlaps));
        }
    }
}
