using Kobura.Engine;

namespace Kobura.Stage.Audio;

/// <summary>
/// All sounds of the game by name. Short ones are made when first asked for; songs are made on a worker and kept on the
/// disk, so that the next start has them at once.
/// </summary>
public sealed class GameSounds
{
    private const string Folder = "cache/sounds";
    private readonly SoundRecipes _recipes;
    private readonly Dictionary<string, WeakReference<Task<Sound?>>> _lent = [];
    private readonly string _version;

    public GameSounds(Log log)
    {
        _recipes = new SoundRecipes(log);
        string all = string.Concat(BuiltIn.Files("sounds").Select(static f => BuiltIn.ReadText(f)));
        _recipes.Add(all);

        // Another recipe or another instrument makes another sound.
        _version = AllStaticMemberVariable.GetMD5Hash(typeof(Sound).Module.ModuleVersionId + all).Replace("-", "")[..12];
    }

    public IEnumerable<string> Names => _recipes.Names;

    /// <summary>A short sound, or null if there is none of that name.</summary>
    public Sound? this[string name] => _recipes[name];

    /// <summary>Makes the sounds of menus, steps, doors and voices ahead, so that the first click holds up no frame.</summary>
    public Task Prepare() => Task.Run(() =>
    {
        var often = new SoundRecipes(new Log());
        Array.ForEach(["interface", "actions", "voices"], file => often.Add(BuiltIn.ReadText($"sounds/{file}.txt") ?? ""));
        foreach (string name in often.Names)
        {
            _ = _recipes[name];
        }
    });

    /// <summary>Makes all short sounds with this in their names, before anything plays them. For workers.</summary>
    public void MakeAhead(string part)
    {
        foreach (string name in Names.Where(n => n.Contains(part, StringComparison.Ordinal)))
        {
            _ = _recipes[name];
        }
    }

    /// <summary>A short sound that may come a little late: a worker makes it. Who plays it keeps it; then its memory is free again.</summary>
    public Task<Sound?> Soon(string name) => Lend(name, () => _recipes.Make(name));

    /// <summary>A song or an ambience; the task ends when it can be played. It, too, stays with who plays it.</summary>
    public Task<Sound?> Long(string name)
    {
        var storage = GameState.Storage;
        return Lend(name, () => Read(storage, name) ?? _recipes.Make(name, waves => Keep(storage, name, waves)));
    }

    private Task<Sound?> Lend(string name, Func<Sound?> make)
    {
        if (!_lent.TryGetValue(name, out var known) || !known.TryGetTarget(out var task))
        {
            task = Task.Run(make);
            _lent[name] = new WeakReference<Task<Sound?>>(task);
        }

        return task;
    }

    private string File(string name) => $"{Folder}/{_version}-{AllStaticMemberVariable.GetMD5Hash(name).Replace("-", "")}";

    /// <summary>A kept sound; null if there is none, or if it isn't whole.</summary>
    private SoundFile? Read(PrivateStorage storage, string name)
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

    private Sound Keep(PrivateStorage storage, string name, SoundWaves waves)
    {
        try
        {
            foreach (string old in storage.Files(Folder).Where(f => !f.StartsWith(_version, StringComparison.Ordinal)))
            {
                storage.Delete($"{Folder}/{old}");
            }

            storage.Write(File(name), waves, SoundFile.Write);
            return Read(storage, name) ?? waves.ToSound();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // Without the copy the song stays in memory and is made again next time.
            return waves.ToSound();
        }
    }
}
