/*
 * Collects the player's texts for a back-up, puts a back-up in their place, and deletes the
 * player's files. Read returns a dictionary from "folder/name" to text, and Replace and
 * HasOtherSharedFiles take the same form. The folder in such a key is KeptFiles.Name, which PathOf
 * turns into the real path, so keys don't depend on where a server's files lie. Replace writes
 * first and deletes last, and undoes its writes if the disk fails.
 */
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>The player's files besides the save game: all <see cref="KeptFiles"/>, and the list of girls.</summary>
internal static class PlayerFiles
{
    /// <summary>
    /// Only the entries with IsInBackUps reach Read and Replace; the folders of pictures, drafts
    /// and the like matter to Delete alone.
    /// </summary>
    [Listed]
    private static readonly KeptFiles[] Usual =
    [
        .. new[] { "outfits-safes", "girls-customization-safes", "storymode-safes", "poses-safes", "custom-walkmappings", "animations" }
            .Select(static folder => new KeptFiles(folder, IsInBackUps: true)),
        new("things", IsInBackUps: true, ServerFiles.Own), new("cubes", IsInBackUps: true, ServerFiles.Own),
        .. new[] { SaveGame.PhotosFolder, "outfits-pictures", "poses-pictures", "walks-pictures", "animations-pictures", "animation-drafts", "walk-now", "photo-models" }
            .Select(static folder => new KeptFiles(folder)),
    ];

    private static IEnumerable<KeptFiles> Texts => Doors.All<KeptFiles>().Where(static k => k.IsInBackUps);

    private static IEnumerable<string> AllTexts => Texts.SelectMany(static folder => GameState.Storage.Files(folder.Path).Select(name => $"{folder.Name}/{name}"));

    public static Dictionary<string, string> Read()
    {
        // The list of girls lies outside the kept folders and is added by hand. It may not exist
        // yet, hence the check in the next step.
        var files = AllTexts.Where(static file => !IsSentMark(file)).Append(AllStaticMemberVariable.PATH.getJSONQuessas());
        return files.Where(static file => GameState.Storage.Exists(PathOf(file))).ToDictionary(static file => file, static file => GameState.Storage.ReadText(PathOf(file))!);
    }

    /// <summary>Returns false, and changes nothing, if the disk refuses one of the texts.</summary>
    /// <param name="keepsShared">Whether files that all editions share stay as they are, and only missing ones are added.</param>
    public static bool Replace(Dictionary<string, string> files, bool keepsShared)
    {
        var storage = GameState.Storage;
        Dictionary<string, string> before = [];

        // Some disks ignore the case of letters in names.
        var same = StringComparer.OrdinalIgnoreCase;
        // If the disk has "animations/walk" and the back-up "animations/Walk", both can be one
        // file. Ignoring case keeps the clean-up at the end from deleting what was just written.
        HashSet<string> coming = new(files.Keys, same), here = new(same), written = new(same);
        try
        {
            // Read stands inside the try, so a text that can't be read also ends in false, before
            // anything is written.
            before = Read();
            here.UnionWith(before.Keys);
            // Unchanged texts are not written again, and names that CanBeRestored refuses are
            // skipped without an error.
            foreach (var (file, text) in files.Where(f => CanBeRestored(f.Key) && !Stays(f.Key) && before.GetValueOrDefault(f.Key) != f.Value))
            {
                storage.WriteText(PathOf(file), text);
                written.Add(file);
            }
        }
        catch (Exception e) when (IsDiskFault(e))
        {
            GameState.World.Log.Error("A back-up could not be written", e);
            // New files go first, then old texts are written back. In the reverse order, on a disk
            // that ignores case, deleting "Walk" would remove the "walk" just restored.
            foreach (string file in written.Where(f => !before.ContainsKey(f)))
            {
                TryDelete(PathOf(file));
            }

            foreach (var (file, old) in before.Where(f => written.Contains(f.Key)))
            {
                storage.TryWriteText(PathOf(file), old);
            }

            return false;
        }

        // Files are deleted only now, when the whole back-up is on the disk.
        foreach (string file in before.Keys.Where(f => !coming.Contains(f) && !Stays(f)).Concat(AllTexts.Where(IsSentMark)).ToArray())
        {
            // A file that can't be deleted is only logged, and the result is still true.
            TryDelete(PathOf(file));
        }

        return true;

        // The list of girls belongs to one edition, so it is replaced or deleted even when shared
        // files are kept.
        bool Stays(string file) => keepsShared && !IsOfOneEdition(file) && here.Contains(file);
    }

    /// <summary>
    /// Looks only at files that are here: one that the back-up lacks or has with another text
    /// counts, one that only the back-up has doesn't.
    /// </summary>
    public static bool HasOtherSharedFiles(Dictionary<string, string> files) => Read().Any(f => !IsOfOneEdition(f.Key) && files.GetValueOrDefault(f.Key) != f.Value);

    public static void Delete()
    {
        var storage = GameState.Storage;
        foreach (var kept in Doors.All<KeptFiles>())
        {
            TryDelete(kept.Path);
        }

        foreach (string file in storage.Files("", "SaveGame*").Concat(storage.Files("", "Quessas*")))
        {
            TryDelete(file);
        }
    }

    public static bool TryDelete(string path)
    {
        try
        {
            // The path may name a file or a folder, so both ways are tried.
            GameState.Storage.Delete(path);
            GameState.Storage.DeleteFolder(path);
            return true;
        }
        catch (Exception e) when (IsDiskFault(e))
        {
            GameState.World.Log.Warn($"{path} can't be deleted now: {e.Message}");
            return false;
        }
    }

    /// <summary>Where a file of a back-up lies on this machine.</summary>
    private static string PathOf(string file) =>
        file.Split('/') is [var folder, var name] && Texts.FirstOrDefault(t => t.Name == folder) is { } kept ? $"{kept.Path}/{name}" : file;

    /// <summary>
    /// UnauthorizedAccessException doesn't derive from IOException and must be named. Other
    /// exceptions pass through to the caller.
    /// </summary>
    private static bool IsDiskFault(Exception e) => e is IOException or UnauthorizedAccessException;

    private static bool IsOfOneEdition(string file) => file == AllStaticMemberVariable.PATH.getJSONQuessas();

    /// <summary>Back-ups come from outside and could name any file.</summary>
    private static bool CanBeRestored(string file) =>
        IsOfOneEdition(file)
        || (file.Split('/') is [var folder, var name] && Texts.Any(t => t.Name == folder) && PrivateStorage.IsSafeName(name) && !IsSentMark(name));

    private static bool IsSentMark(string file) => file.EndsWith(KeptFiles.SentExtension, StringComparison.Ordinal);
}
