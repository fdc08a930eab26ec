using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Stage.Saves;

/// <summary>
/// Knows the names of the game's own resources. Other code asks by group and key, such as "AIRings" and "RING_BFF". A missing resource gives null or
/// an empty value, and a line in the log.
/// </summary>
public sealed class ResourceContainer : WorldSystem
{
    private const string Backgrounds = "UIBackgrounds";

    private readonly Dictionary<(string Group, string Key), ResourceEntry> _entries =
        ResourceTable.Read().ToDictionary(static e => (e.Group, e.Key));

    private readonly Dictionary<ResourceEntry, int> _lastTurns = new(ReferenceEqualityComparer.Instance);

    public static ResourceContainer Instance => GameState.World.Get<ResourceContainer>();

    public IReadOnlyCollection<ResourceEntry> Entries => _entries.Values;

    public ResourceEntry? Find(string group, string key)
    {
        if (_entries.TryGetValue((group, key), out var entry))
        {
            return entry;
        }

        World.Log.WarnOnce($"The registry has no \"{key}\" in {group}");
        return null;
    }

    public SceneObject? Make(string group, string key, Vector3 position = default, Transform? parent = null) =>
        Find(group, key, ResourceKind.Template) is { } entry ? World.Spawn(NextPath(entry), position, parent: parent) : null;

    /// <summary>A shared texture. Don't change it.</summary>
    public Texture? Texture(string group, string key) =>
        Find(group, key, ResourceKind.Texture) is { } entry ? World.Catalogue.Asset<Texture>(NextPath(entry)) : null;

    /// <summary>The picture behind a screen, such as "BG_FOR_QZ".</summary>
    public Texture? magicResourceSprite(string background) =>
        Texture(Backgrounds, _entries.ContainsKey((Backgrounds, background)) ? background : "BG_TOKZE_DREAMVILAGGE");

    /// <summary>A shared material. Copy it before you change it.</summary>
    public Material? Material(string group, string key) =>
        Find(group, key, ResourceKind.Material) is { } entry ? World.Catalogue.Asset<Material>(entry.Path) : null;

    /// <summary>A short sound. The call waits until it is made; use <see cref="GameSounds.Long"/> for songs.</summary>
    public Sound? Sound(string group, string key) =>
        Find(group, key, ResourceKind.Sound) is { } entry ? AudioManagerArchive.Instance.Sounds.Short(NextPath(entry)).Result : null;

    public string Text(string group, string key) =>
        Find(group, key, ResourceKind.Text) is { } entry ? BuiltIn.ReadText(entry.Path + ".txt") ?? "" : "";

    public List<T> Rows<T>(string group, string key)
        where T : class, new() =>
        Find(group, key, ResourceKind.Text) is { } entry ? RecordTable.Read<T>(TextTable.Read(entry.Path, "")) : [];

    /// <summary>A shared movement. Don't change it.</summary>
    public Clip? Movement(string group, string key) => Find(group, key, ResourceKind.Movement) is { } entry ? Movements.Get(entry.Path) : null;

    private string NextPath(ResourceEntry entry)
    {
        if (entry.Paths.Count == 1)
        {
            return entry.Path;
        }

        int turn = _lastTurns.TryGetValue(entry, out int last) ? last + 1 : World.Random.Next(entry.Paths.Count);
        _lastTurns[entry] = turn % entry.Paths.Count;
        return entry.Paths[_lastTurns[entry]];
    }

    private ResourceEntry? Find(string group, string key, ResourceKind kind)
    {
        var entry = Find(group, key);
        if (entry is null || entry.Kind == kind)
        {
            return entry;
        }

        World.Log.WarnOnce($"\"{key}\" in {group} is a {entry.Kind}, not a {kind}");
        return null;
    }
}
