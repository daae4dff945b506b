using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;
using Svg.Skia;

namespace Tavoro.Content;

/// <summary>Baked sheets, each in a folder named by the hash of all that went into it. All working copies of a user share them.</summary>
sealed class BakeCache(string root)
{
    static readonly TimeSpan KeptUnused = TimeSpan.FromDays(7);

    /// <summary>The project file hashes the code that paints, so that no other change of this tool costs a bake.</summary>
    static readonly string Bakers = string.Join(' ',
        typeof(BakeCache).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(entry => entry.Key == "Bakers").Value,
        typeof(SKCanvas).Module.ModuleVersionId,
        typeof(SKSvg).Module.ModuleVersionId);

    public static BakeCache OfUser() => new(Path.Combine(SourcePackages.UserCache, "bakes"));

    /// <summary>The folder of a sheet as its inputs are now. It exists only when it is complete.</summary>
    public string FolderOf(Sheet sheet)
    {
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', sheet.Inputs().Prepend(Bakers))));
        return Path.Combine(root, $"{sheet.Name}.{Convert.ToHexStringLower(hash, 0, 10)}");
    }

    /// <summary>Whether a sheet is baked; asking keeps it from being thrown away as unused.</summary>
    public static bool Holds(string folder)
    {
        if (!Directory.Exists(folder)) return false;
        Directory.SetLastWriteTimeUtc(folder, DateTime.UtcNow);
        return true;
    }

    /// <summary>Only the holder may bake: a second build waits, and then finds the work done.</summary>
    public IDisposable WaitForTurn() =>
        Engine.LockFile.Take(Path.Combine(Directory.CreateDirectory(root).FullName, ".lock"), TimeSpan.MaxValue);

    public static void Bake(Sheet sheet, string folder)
    {
        var part = Directory.CreateDirectory($"{folder}.part").FullName;
        var writer = new SheetWriter(sheet.Name, part);
        sheet.Bake(writer);
        File.WriteAllBytes(Path.Combine(part, Engine.SpriteCatalog.FileName), writer.Catalog.ToBytes());
        Directory.Move(part, folder);
    }

    /// <summary>Deletes what no build has asked for lately, and what a failed or interrupted one left.</summary>
    public void Tidy()
    {
        foreach (var folder in new DirectoryInfo(root).GetDirectories())
            if (folder.Extension == ".part" || DateTime.UtcNow - folder.LastWriteTimeUtc > KeptUnused)
                folder.Delete(recursive: true);
    }
}
