using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>
/// All sounds of the game by name. Short ones are made when first asked for; songs are made on a worker and kept on the
/// disk, so that the next start has them at once.
/// </summary>
public sealed class GameSounds
{
    private const string Folder = "cache/sounds";
    private readonly SoundRecipes _recipes;
    private readonly Dictionary<string, Task<Sound?>> _long = [];
    private readonly string _version;

    public GameSounds(Log log)
    {
        _recipes = new SoundRecipes(log);
        string all = string.Concat(BuiltIn.Files("sounds").Select(static f => BuiltIn.ReadText(f)));
        _recipes.Add(all);
        _version = AllStaticMemberVariable.GetMD5Hash("1" + all).Replace("-", "")[..12];
    }

    public IEnumerable<string> Names => _recipes.Names;

    /// <summary>A short sound, or null if there is none of that name.</summary>
    public Sound? this[string name] => _recipes[name];

    /// <summary>A song or an ambience; the task ends when it can be played.</summary>
    public Task<Sound?> Long(string name)
    {
        if (!_long.TryGetValue(name, out var task))
        {
            var storage = GameState.Storage;
            _long[name] = task = Task.Run(() => Read(storage, name) ?? Make(storage, name));
        }

        return task;
    }

    private string File(string name) => $"{Folder}/{_version}-{AllStaticMemberVariable.GetMD5Hash(name).Replace("-", "")}";

    private Sound? Read(PrivateStorage storage, string name)
    {
        byte[]? bytes = storage.ReadBytes(File(name));
        if (bytes is null || bytes.Length < 4 || bytes.Length % 2 != 0)
        {
            return null;
        }

        float[] samples = new float[bytes.Length / 2];
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] = BinaryPrimitives.ReadInt16LittleEndian(bytes.AsSpan(i * 2)) / 32767f;
        }

        return new Sound(name, samples);
    }

    private Sound? Make(PrivateStorage storage, string name)
    {
        if (_recipes[name] is not { } sound)
        {
            return null;
        }

        short[] samples = [.. sound.Samples.Select(static s => (short)(Math.Clamp(s, -1f, 1f) * 32767f))];
        try
        {
            foreach (string old in storage.Files(Folder).Where(f => !f.StartsWith(_version, StringComparison.Ordinal)))
            {
                storage.Delete($"{Folder}/{old}");
            }

            storage.WriteBytes(File(name), MemoryMarshal.AsBytes(samples.AsSpan()));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // Without the copy the song is made again next time.
        }

        return sound;
    }
}
