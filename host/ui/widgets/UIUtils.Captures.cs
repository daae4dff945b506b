using QRCoder;

namespace Tavoro;

public static partial class UIUtils
{
    const int ShortestQrText = 2;

    /// <summary>Saves a part of the screen as "CacheImage/NAME.png" in the profile. Null, and no file, where nothing is drawn.</summary>
    /// <param name="rect">In screen points; the picture has the window's pixels.</param>
    /// <param name="name">A plain file name.</param>
    public static Picture? CaptureScreenShot(Rect rect, string name) => Capture(rect, name, "截屏了一张图片: ");

    /// <inheritdoc cref="CaptureScreenShot(Rect, string)"/>
    public static Picture? CaptureCamera(Rect rect, string name) => Capture(rect, name, "截屏了一张照片: ");

    /// <summary>A routine that saves what a node covers at the end of this step, if it is still there.</summary>
    public static IEnumerator<Wait> CaptureScreenShot(Node rectT, string name)
    {
        yield return Wait.EndOfFrame;
        if (!rectT.IsDestroyed) CaptureScreenShot(rectT.ScreenRect, name);
    }

    /// <summary>A text as a QR code, black on white, with its clear margin.</summary>
    public static Picture QrEncode(string textForEncoding, int width, int height)
    {
        using var code = QRCodeGenerator.GenerateQrCode(textForEncoding, QRCodeGenerator.ECCLevel.M);
        var modules = code.ModuleMatrix;
        return new(width, height, (x, y) => modules[y * modules.Count / height][x * modules.Count / width] ? Color.Black : Color.White);
    }

    /// <summary>A QR code to show on an image; null for a text of one letter or none.</summary>
    public static Sprite? CreateQr(string url, int width, int height) =>
        url.Length < ShortestQrText ? null : QrEncode(url, width, height).ToSprite(url);

    static Picture? Capture(Rect rect, string name, string logLine)
    {
        if (Path.GetFileName(name) != name) throw new ArgumentException($"'{name}' is no plain file name", nameof(name));
        if (Util.CaptureCamera(rect) is not { } picture) return null;

        var path = $"{FileUtils.GetReadWritePath("CacheImage")}{name}.png";
        SafeFile.Write(path, picture.ToPng());
        GMDebug.Log(logLine + path);
        return picture;
    }
}
