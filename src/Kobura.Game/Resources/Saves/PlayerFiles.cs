using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Resources.Saves;

/// <summary>What belongs to the player beside the save game: files that back-ups take along and that go with the account.</summary>
internal static class PlayerFiles
{
    /// <summary>Folders of texts: kept looks, the girls' kept looks, moments of the story, poses, walks, animations, and what stands in maps.</summary>
    private static readonly string[] Texts = ["outfits-safes", "girls-customization-safes", "storymode-safes", "poses-safes", "custom-walkmappings", "animations", "things", "cubes"];

    /// <summary>Folders of pictures, too large for back-ups: photos, paintings, and those of kept things.</summary>
    private static readonly string[] Pictures = ["pictures", "paintings", "outfits-pictures", "poses-pictures", "walks-pictures", "animations-pictures"];

    /// <summary>The texts by their paths, for a back-up of the running edition.</summary>
    public static Dictionary<string, string> Read()
    {
        var files = Texts.SelectMany(static folder => GameState.Storage.Files(folder).Select(name => $"{folder}/{name}"))
            .Append(AllStaticMemberVariable.PATH.getJSONQuessas());
        return files.Where(GameState.Storage.Exists).ToDictionary(static file => file, static file => GameState.Storage.ReadText(file)!);
    }

    /// <summary>Puts the texts of a back-up in the place of the present ones.</summary>
    public static void Replace(Dictionary<string, string> files)
    {
        DeleteTexts();
        foreach (var (file, text) in files.Where(static f => IsOurs(f.Key)))
        {
            GameState.Storage.TryWriteText(file, text);
        }
    }

    /// <summary>Deletes all that any edition has kept.</summary>
    public static void Delete()
    {
        DeleteTexts();
        Array.ForEach(Pictures, GameState.Storage.DeleteFolder);
        foreach (string file in GameState.Storage.Files("", "SaveGame*").Concat(GameState.Storage.Files("", "Quessas*")))
        {
            GameState.Storage.Delete(file);
        }
    }

    private static void DeleteTexts() => Array.ForEach(Texts, GameState.Storage.DeleteFolder);

    /// <summary>Back-ups come from outside: they decide about no other file.</summary>
    private static bool IsOurs(string file) =>
        file == AllStaticMemberVariable.PATH.getJSONQuessas() || (file.Split('/') is [var folder, var name] && Texts.Contains(folder) && PrivateStorage.IsSafeName(name));
}
