using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>
/// The player's photos. The save game lists their files in the form "number†caption†random number.png"; older files are named after
/// their time.
/// </summary>
public static class PhotoAlbum
{
    public const string NoSubjectCaption = "No Info";

    private const string BarredInFileNames = "?:\"*<>|/\\", WideReplacements = "？：＂＊＜＞｜／＼";

    private const int SmallSidePixels = 384, SentSidePixels = 720;

    /// <summary>The names of all photos, the newest first.</summary>
    public static IReadOnlyList<string> All => [.. SaveGame.Instance.newJSON.jsonPossession.miyanesTakenPictures.AsEnumerable().Reverse()];

    public static string CaptionOf(string photo) =>
        photo.Split('†') is [_, var caption, _] ? TranslationManager.Instance.Translate(caption == NoSubjectCaption ? "Photo" : ReplaceLetters(caption, WideReplacements, BarredInFileNames))
            : Path.GetFileNameWithoutExtension(photo);

    /// <summary>Writes a picture to the disk. The caller adds it to the save game afterwards.</summary>
    /// <returns>The picture's name and check sum. The task fails if the disk can't store the picture.</returns>
    public static async Task<(string Name, string Hash)> Keep(Picture picture, string caption, int number)
    {
        var (storage, random) = (GameState.Storage, GameState.World.Random);
        string name;
        do
        {
            name = string.Create(CultureInfo.InvariantCulture, $"{number}†{ReplaceLetters(caption, BarredInFileNames, WideReplacements)}†{random.Next(1000, 9999)}.png");
        }
        while (storage.Exists($"{SaveGame.PhotosFolder}/{name}"));

        var kept = Task.Run(() =>
        {
            byte[] file = PictureFiles.EncodePng(picture);
            storage.WriteBytes($"{SaveGame.PhotosFolder}/{name}", file);
            return (name, HashOf(file));
        });

        // If the player closes the game now, it still waits for the file. The next start adds the photo to the save game.
        Errands.Add(kept);
        return await kept.ConfigureAwait(false);
    }

    public static bool Delete(string photo)
    {
        try
        {
            GameState.Storage.Delete($"{SaveGame.PhotosFolder}/{photo}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }

        SaveGame.Instance.deleteTakenPictures(photo);
        return true;
    }

    /// <returns>The number of photos that remain, since other programs hold them open.</returns>
    public static int DeleteAll() => All.ToArray().Count(static photo => !Delete(photo));

    public static PictureSource Whole(string photo) => new("photo-" + photo, () => Task.Run(() => Read(photo))) { IsLocal = true };

    public static PictureSource Small(string photo) => new("photo-" + photo + "-small", () => Task.Run(() => Shrink(photo, SmallSidePixels)));

    /// <summary>The photo in the size for the server, and its small picture; null for a missing, changed or invalid file.</summary>
    public static Task<(byte[]? Photo, byte[]? Small)> ToSend(string photo)
    {
        string hash = SaveGame.Instance.getHashFromImage(photo);
        return Task.Run(() => hash == SaveGame.NoHash || (Read(photo) is { } file && HashOf(file) == hash)
            ? (Shrink(photo, SentSidePixels), Shrink(photo, SmallSidePixels))
            : (null, null));
    }

    private static string ReplaceLetters(string text, string from, string to) => string.Concat(text.Select(c => from.IndexOf(c) is >= 0 and var i ? to[i] : c));

    private static string HashOf(byte[] file) => AllStaticMemberVariable.GetMD5Hash(Convert.ToBase64String(file));

    private static byte[]? Read(string photo) => GameState.Storage.ReadBytes($"{SaveGame.PhotosFolder}/{photo}");

    private static byte[]? Shrink(string photo, int side) =>
        Read(photo) is { } file && PictureFiles.Decode(file) is { } picture ? PictureFiles.EncodeJpeg(PictureFiles.Fit(picture, side), 75) : null;
}
