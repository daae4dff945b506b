/*
 * Writes images of four bytes a pixel into memory and checks that reading returns the same bytes.
 */
namespace Tavoro.Tests;

public class PagePixelsTests
{
    [Theory]
    [InlineData(1, 1)]
    [InlineData(1, 7)]
    [InlineData(7, 1)]
    [InlineData(33, 20)]
    public void Pixels_come_back_as_they_were(int width, int height)
    {
        var noise = new byte[4 * width * height];
        // The seed is fixed, so a failure can be repeated. Images one pixel wide or high lack
        // neighbours in one direction.
        new Random(1).NextBytes(noise);
        // Jumps between the extremes are the farthest from what any neighbour foretells.
        foreach (var pixels in (byte[][])[noise, Array.ConvertAll(noise, value => value < 128 ? byte.MinValue : byte.MaxValue)])
        {
            using var file = new MemoryStream();
            PagePixels.Write(file, pixels, width);
            file.Position = 0;
            var read = new byte[pixels.Length];
            PagePixels.Read(file, read, width);
            Assert.Equal(pixels, read);
        }
    }
}
