using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

/// <summary>Stores finished pictures in the game's folder. Pictures from another build of the game are ignored.</summary>
internal static class PictureShelf
{
    private const int JpegQuality = 92;

    private static readonly byte[] Build = typeof(PictureShelf).Module.ModuleVersionId.ToByteArray();

    public static Picture? Find(string name, PrivateStorage storage) => Read(name, storage) is { } kept ? PictureFiles.Decode(kept) : null;

    public static bool Has(string name, PrivateStorage storage) => Read(name, storage) is not null;

    private static byte[]? Read(string name, PrivateStorage storage)
    {
        try
        {
            return storage.ReadBytes(File(name)) is { } kept && kept.AsSpan().EndsWith(Build) ? kept : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            return null;
        }
    }

    public static void Keep(string name, Picture picture, PrivateStorage storage)
    {
        try
        {
            // The build's ID follows the JPEG data. Image decoders ignore it there.
            storage.WriteBytes(File(name), [.. PictureFiles.EncodeJpeg(picture, JpegQuality), .. Build]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // The picture will be taken again next time.
        }
    }

    private static string File(string name) => $"cache/places/{string.Concat(name.Where(char.IsLetterOrDigit))}.jpg";
}
