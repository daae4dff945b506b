using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;

namespace Tavoro;

/// <summary>Shows pictures from the web. Each is fetched once and then kept in the profile for good.</summary>
public sealed class AsyncImageDownload : ServiceInstance<AsyncImageDownload>
{
    const string Placeholder = "Piece/cell_empty";

    readonly Dictionary<string, Sprite> sprites = [];
    readonly ConditionalWeakTable<Image, string> wantedUrls = [];

    /// <summary>Shows the placeholder until the picture is there, if it ever is. A later call for the image overtakes this one.</summary>
    public void SetAsyncImage(string url, Image image)
    {
        image.Load(Placeholder);
        wantedUrls.AddOrUpdate(image, url);
        Load(url, sprite =>
        {
            if (wantedUrls.TryGetValue(image, out var wanted) && wanted == url) image.Sprite = sprite;
        });
    }

    /// <summary>Fetches a picture ahead of its use.</summary>
    public void DownloadImage(string url) => Load(url, onLoaded: null);

    static string CacheFile(string url) =>
        $"{FileUtils.GetReadWritePath("ImageCache")}{BitConverter.ToUInt64(SHA256.HashData(Encoding.UTF8.GetBytes(url)))}.png";

    void Load(string url, Action<Sprite>? onLoaded)
    {
        var file = CacheFile(url);
        if ((sprites.GetValueOrDefault(url) ?? ReadCache(url, file)) is { } known)
        {
            onLoaded?.Invoke(known);
            return;
        }

        GMDebug.Log($"downloading new image :{file}");
        GameEntryBase.WebRequest.AddWebRequest(new(url), reply =>
        {
            if (Decode(url, reply.Bytes) is not { } sprite) return;

            onLoaded?.Invoke(sprite);
            SafeFile.Write(file, reply.Bytes);
        });
    }

    Sprite? ReadCache(string url, string file)
    {
        if (!File.Exists(file)) return null;

        GMDebug.Log($"getting local image: {new Uri(file)}");
        return Decode(url, File.ReadAllBytes(file));
    }

    Sprite? Decode(string url, byte[] bytes)
    {
        if (ImageFile.Decode(url, bytes) is { } sprite) return sprites[url] = sprite;

        GMDebug.LogWarning($"There is no picture at {url}");
        return null;
    }
}
