/*
 * Reads all sound recipes on a worker and hands out finished sounds by name. The constructor only
 * starts that work; whoever first needs the recipes or the version waits for it to end. The
 * indexer serves sounds for immediate use, while Short and Long return tasks that callers share.
 * Long also keeps its result in the game's storage, under file names that change with the recipes.
 */
using Kobura.Engine;

namespace Kobura.Stage.Audio;

/// <summary>All sounds of the game by name. Workers make them, so that no frame has to wait.</summary>
public sealed class GameSounds
{
    private const string Folder = "cache/sounds";
    private readonly Task<(SoundRecipes Recipes, string Version)> _loading;
    /// <summary>
    /// Weak references, so an entry doesn't keep its task and sound in memory. Short and Long both
    /// use it, so the call that starts the task for a name decides how the sound is made.
    /// </summary>
    private readonly Dictionary<string, WeakReference<Task<Sound?>>> _sharedSounds = [];

    public GameSounds(Log log) => _loading = Task.Run(() =>
    {
        Speaker.Rehearse();
        var recipes = new SoundRecipes(log);
        string all = string.Concat(BuiltIn.Files("sounds").Select(static f => BuiltIn.ReadText(f)));
        recipes.Add(all);

        // The version is 12 hex digits of a hash over the engine's module and all recipe texts. A
        // change to either gives new file names, so songs stored before it are no longer found.
        return (recipes, AllStaticMemberVariable.GetMD5Hash(typeof(Sound).Module.ModuleVersionId + all).Replace("-", "")[..12]);
    });

    public IEnumerable<string> Names => Recipes.Names;

    /// <summary>
    /// Blocks until the worker is done, and throws here if loading failed.
    /// </summary>
    private SoundRecipes Recipes => _loading.Result.Recipes;

    private string Version => _loading.Result.Version;

    /// <summary>A short sound, or null for an unknown name. On first use it may play a moment later.</summary>
    public Sound? this[string name] => Recipes.Soon(name);

    public Task Prepare() => Task.Run(() =>
    {
        // This second set only tells which names the three files contain. Make then asks the real
        // recipes for them, so that the sounds are ready there.
        var often = new SoundRecipes(new Log());
        Array.ForEach(["interface", "actions", "voices"], file => often.Add(BuiltIn.ReadText($"sounds/{file}.txt") ?? ""));
        Make(often.Names);
    });

    /// <summary>Call it on a worker.</summary>
    public void Make(IEnumerable<string> names)
    {
        foreach (string name in names)
        {
            _ = Recipes[name];
        }
    }

    /// <summary>A short sound that is rarely used. It stays in memory only while somebody holds it.</summary>
    public Task<Sound?> Short(string name) => GetShared(name, () => Recipes.Make(name));

    /// <summary>
    /// Tries the stored song first and otherwise makes and stores it. The storage is taken before
    /// the worker starts, so reading and writing use the same one even if the game's storage is
    /// replaced meanwhile.
    /// </summary>
    public Task<Sound?> Long(string name)
    {
        var storage = GameState.Storage;
        return GetShared(name, () => ReadSong(storage, name) ?? Recipes.Make(name, waves => StoreSong(storage, name, waves)));
    }

    private Task<Sound?> GetShared(string name, Func<Sound?> make)
    {
        // A new task is needed if the name is new or if its old task has been collected. The
        // dictionary has no lock, so calls must not overlap.
        if (!_sharedSounds.TryGetValue(name, out var known) || !known.TryGetTarget(out var task))
        {
            task = Task.Run(make);
            _sharedSounds[name] = new WeakReference<Task<Sound?>>(task);
        }

        return task;
    }

    /// <summary>
    /// The name is hashed too, so any characters in it give a valid file name.
    /// </summary>
    private string File(string name) => $"{Folder}/{Version}-{AllStaticMemberVariable.GetMD5Hash(name).Replace("-", "")}";

    private SoundFile? ReadSong(PrivateStorage storage, string name)
    {
        try
        {
            return storage.OpenRead(File(name)) is { } file ? SoundFile.Open(name, file) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private Sound StoreSong(PrivateStorage storage, string name, SoundWaves waves)
    {
        try
        {
            // Files of other versions can't be found any more, so they are deleted before the new
            // song is written.
            foreach (string old in storage.Files(Folder).Where(f => !f.StartsWith(Version, StringComparison.Ordinal)))
            {
                storage.Delete($"{Folder}/{old}");
            }

            storage.Write(File(name), waves, SoundFile.Write);
            // The song is read back from storage; the waves in memory serve only if that gives
            // nothing.
            return ReadSong(storage, name) ?? waves.ToSound();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            return waves.ToSound();
        }
    }
}
