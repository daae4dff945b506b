/*
 * Tests how a source file is found when a package comes from another release, and how a WAVE file
 * is brought to plain 16-bit samples.
 */
using Tavoro.Content;

namespace Tavoro.Tests;

public class SourceTests
{
    [Fact]
    public void Only_another_release_may_have_a_file_elsewhere_in_another_format()
    {
        using var folder = new TempFolder();
        Directory.CreateDirectory(folder["pack/units/bats"]);
        foreach (var file in new[] { "pack/units/bat.ogg", "pack/units/bats/bat.webp", "pack/bat.png" })
            File.WriteAllText(folder[file], "");
        FileInfo Find() => new SourcePackages(folder.Path).Find(new("units.tsv", 2, "bat"), "pack", "units/undead/bat.png");
        Assert.Throws<RecipeException>(Find);

        File.WriteAllText(folder["pack/.other-release"], "");
        Assert.Equal(folder["pack/units/bats/bat.webp"], Find().FullName);
    }

    [Fact]
    public void A_sound_of_eight_bits_becomes_one_of_sixteen()
    {
        // Little-endian: 0x2b11 is 11025 samples a second. With two bytes a sample, the byte rate
        // below doubles to 0x5622, or 22050.
        byte[] mono11025 = [1, 0, 1, 0, 0x11, 0x2b, 0, 0, 0x11, 0x2b, 0, 0, 1, 0, 8, 0];
        byte[] file = [.. "RIFF\0\0\0\0WAVEJUNK\x01\0\0\0?\0fmt \x10\0\0\0"u8, .. mono11025, .. "data\x03\0\0\0"u8, 0, 128, 255];

        var plain = Wave.ToPlain16Bit(file);

        Assert.Equal([1, 0, 1, 0, 0x11, 0x2b, 0, 0, 0x22, 0x56, 0, 0, 2, 0, 16, 0], plain[20..36]);
        // Silence moves from 128 to 0, then scales by 256: 0 becomes -32768, 255 becomes 32512.
        Assert.Equal([.. "data\x06\0\0\0"u8, 0, 0x80, 0, 0, 0, 0x7f], plain[36..]);
    }
}
