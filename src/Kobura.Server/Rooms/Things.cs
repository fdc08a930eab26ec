using Kobura.Protocol.Looks;

namespace Kobura.Server.Rooms;

/// <summary>The networked objects of a room. Its indexes keep requests short in a full room, where all players wait for one lock.</summary>
internal sealed class Things
{
    private readonly Dictionary<int, Thing> _all = [];
    private readonly Dictionary<int, Thing> _avatars = [];

    // Arrays are replaced, never changed: code can remove objects while it loops over them.
    private readonly Dictionary<int, Thing[]> _byOwner = [];
    private readonly Dictionary<(string Template, string MapName), Thing[]> _byMapName = [];

    public IReadOnlyCollection<Thing> All => _all.Values;

    public Thing? this[int id] => _all.GetValueOrDefault(id);

    /// <param name="owner">Number of a player; 0 for the room itself.</param>
    public Thing[] OwnedBy(int owner) => _byOwner.GetValueOrDefault(owner, []);

    public Thing? AvatarOf(int player) => _avatars.GetValueOrDefault(player);

    /// <summary>All objects that stand for the same thing or student of the map; empty if <paramref name="thing"/> isn't from the map.</summary>
    public Thing[] WithMapNameOf(Thing thing) => thing.MapName is { } name ? _byMapName.GetValueOrDefault((thing.Template, name), []) : [];

    public void Add(Thing thing)
    {
        _all.Add(thing.Id, thing);
        _byOwner[thing.Owner] = [.. OwnedBy(thing.Owner), thing];
        if (thing.MapName is { } name)
        {
            _byMapName[(thing.Template, name)] = [.. WithMapNameOf(thing), thing];
        }
        else if (thing.Template == LookRecord.Avatar)
        {
            _avatars[thing.Owner] = thing;
        }
    }

    public void Remove(Thing thing)
    {
        _all.Remove(thing.Id);
        Remove(_byOwner, thing.Owner, thing);
        if (thing.MapName is { } name)
        {
            Remove(_byMapName, (thing.Template, name), thing);
        }
        else if (thing.Template == LookRecord.Avatar)
        {
            _avatars.Remove(thing.Owner);
        }
    }

    private static void Remove<T>(Dictionary<T, Thing[]> lists, T key, Thing thing)
        where T : notnull
    {
        var left = Array.FindAll(lists[key], t => t != thing);
        if (left.Length > 0)
        {
            lists[key] = left;
        }
        else
        {
            lists.Remove(key);
        }
    }
}
