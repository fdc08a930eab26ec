using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>
/// The photos that the player has taken. The save game lists their files, "number†caption†chance.png"; older ones are called after
/// their time.
/// </summary>
public static class PhotoAlbum
{
    /// <summary>Stands in the names of photos for which the phone had nothing in focus.</summary>
    public const string NoFocus = "No Info";

    /// <summary>Windows takes no file whose name has one of these, such as a photo of "What is this?"; their wide sisters stand for them.</summary>
    private const string Barred = "?:\"*<>|/\\", Instead = "？：＂＊＜＞｜／＼";

    /// <summary>Size of pictures in lists, and the longer side of what is sent.</summary>
    private const int SmallSide = 384, SentSide = 720;

    /// <summary>The newest first.</summary>
    public static IReadOnlyList<string> All => [.. SaveGame.Instance.newJSON.jsonPossession.miyanesTakenPictures.AsEnumerable().Reverse()];

    /// <summary>What the photo shows, in the player's language, or when it was taken.</summary>
    public static string CaptionOf(string photo) =>
        photo.Split('†') is [_, var caption, _] ? TranslationManager.Instance.Say(caption == NoFocus ? "Photo" : Change(caption, Instead, Barred))
            : Path.GetFileNameWithoutExtension(photo);

    /// <summary>Writes a picture. List it once it is on the disk.</summary>
    /// <returns>Its name and check sum; the task fails if the disk doesn't take it.</returns>
    public static async Task<(string Name, string Hash)> Keep(Picture picture, string caption, int number)
    {
        var (storage, random) = (GameState.Storage, GameState.World.Random);
        string name;
        do
        {
            name = string.Create(CultureInfo.InvariantCulture, $"{number}†{Change(caption, Barred, Instead)}†{random.Next(1000, 9999)}.png");
        }
        while (storage.Exists($"{SaveGame.Photos}/{name}"));

        var kept = Task.Run(() =>
        {
            byte[] file = PictureFiles.EncodePng(picture);
            storage.WriteBytes($"{SaveGame.Photos}/{name}", file);
            return (name, HashOf(file));
        });

        // A click right before the window closes counts, too: the next start lists it.
        Errands.Add(kept);
        return await kept.ConfigureAwait(false);
    }

    /// <summary>False if another program holds the photo open; then it stays.</summary>
    public static bool Delete(string photo)
    {
        try
        {
            GameState.Storage.Delete($"{SaveGame.Photos}/{photo}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }

        SaveGame.Instance.deleteTakenPictures(photo);
        return true;
    }

    /// <returns>How many stayed, since another program holds them open.</returns>
    public static int DeleteAll() => All.ToArray().Count(static photo => !Delete(photo));

    /// <summary>The whole photo.</summary>
    public static PictureSource Whole(string photo) => new("photo-" + photo, () => Task.Run(() => Read(photo))) { IsLocal = true };

    /// <summary>A small picture of it for lists.</summary>
    public static PictureSource Small(string photo) => new("photo-" + photo + "-small", () => Task.Run(() => Shrink(photo, SmallSide)));

    /// <summary>The photo as it goes to the server, and its small picture; null for both if the file is gone or isn't what the game took.</summary>
    public static Task<(byte[]? Photo, byte[]? Small)> ToSend(string photo)
    {
        string hash = SaveGame.Instance.getHashFromImage(photo);
        return Task.Run(() => hash == SaveGame.NoHash || (Read(photo) is { } file && HashOf(file) == hash)
            ? (Shrink(photo, SentSide), Shrink(photo, SmallSide))
            : (null, null));
    }

    private static string Change(string text, string from, string to) => string.Concat(text.Select(c => from.IndexOf(c) is >= 0 and var i ? to[i] : c));

    private static string HashOf(byte[] file) => AllStaticMemberVariable.GetMD5Hash(Convert.ToBase64String(file));

    private static byte[]? Read(string photo) => GameState.Storage.ReadBytes($"{SaveGame.Photos}/{photo}");

    private static byte[]? Shrink(string photo, int side) =>
        Read(photo) is { } file && PictureFiles.Decode(file) is { } picture ? PictureFiles.EncodeJpeg(PictureFiles.Fit(picture, side), 75) : null;
}
