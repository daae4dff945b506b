using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Tavoro.Server;

namespace Tavoro.Tests;

/// <summary>An operator: a server, a key, and a folder of changed resources to publish.</summary>
sealed class Releases : IDisposable
{
    readonly TempFolder changed = new();

    public TestServer Server { get; } = new();

    public ECDsa Key { get; init; } = ECDsa.Create(ECCurve.NamedCurves.nistP256);

    public ReleaseFolder Folder => new(Server.DataFolder);

    /// <summary>The config.json of a player who takes this operator's updates.</summary>
    public string Settings => $$"""{ "Updates": true, "ModulePublicKey": "{{Signatures.PublicKeyOf(Key)}}" }""";

    public Releases Change(string name, byte[] bytes)
    {
        SafeFile.Write(changed[name], bytes);
        return this;
    }

    public Releases Change(string name, string text) => Change(name, Encoding.UTF8.GetBytes(text));

    /// <summary>Too large to be fetched without asking, since chance doesn't compress.</summary>
    public Releases AddLargeFile() => Change("large.bin", RandomNumberGenerator.GetBytes(3 << 20));

    /// <summary>Changes a packaged file by exchanging runs of bytes for others as long.</summary>
    public Releases Patch(string name, params (byte[] From, byte[] To)[] exchanges)
    {
        var bytes = File.ReadAllBytes(ResourceFiles.Packaged.PathOf(name));
        foreach (var (from, to) in exchanges)
        {
            for (int at; (at = bytes.AsSpan().IndexOf(from)) >= 0;) to.CopyTo(bytes, at);
        }
        return Change(name, bytes);
    }

    /// <summary>Makes the page of a sprite plain green.</summary>
    public Releases Paint(string spriteName)
    {
        var page = Sprites.Find(spriteName)!.Page;
        using var file = new MemoryStream();
        using (var packer = new BrotliStream(file, CompressionLevel.Fastest))
            PagePixels.Write(packer, [.. Enumerable.Range(0, page.ByteCount).Select(at => at % 2 == 1 ? byte.MaxValue : byte.MinValue)], page.Width);
        return Change(page.File, file.ToArray());
    }

    public ReleaseList Publish() => new Publisher(Folder, Key).Publish(changed.Path);

    public string StoredPathOf(ReleaseList list, string name) =>
        Folder.PathOf(ReleaseFile.ZipNameOf(list.Files.Single(file => file.Name == name).Hash));

    public void Dispose()
    {
        Server.Dispose();
        Key.Dispose();
        changed.Dispose();
    }
}
