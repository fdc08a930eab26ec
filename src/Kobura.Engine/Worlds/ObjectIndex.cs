/*
 * Looks up objects by name or tag and components by type, without walking the scenes. Objects are
 * filed under their current name and tag, so they must be forgotten before either changes and
 * added again afterwards. Components are filed under their own class and each base class below
 * Component.
 */
namespace Kobura.Engine;

internal sealed class ObjectIndex
{
    private static readonly Comparer<Component> ByLiveOrder = Comparer<Component>.Create(static (a, b) => a.LiveOrder.CompareTo(b.LiveOrder));

    private readonly Dictionary<string, List<SceneObject>> _byName = [];
    private readonly Dictionary<string, List<SceneObject>> _byTag = [];

    private readonly Dictionary<Type, List<Component>> _byType = [];
    private long _lastLiveOrder;

    public void Add(SceneObject o)
    {
        ListOf(_byName, o.Name).Add(o);
        ListOf(_byTag, o.Tag).Add(o);
    }

    public void Forget(SceneObject o)
    {
        Remove(_byName, o.Name, o);
        Remove(_byTag, o.Tag, o);
    }

    public void Add(Component c)
    {
        // The rising number keeps each type's list sorted, since new components go to the end.
        // Forget relies on this for its binary search, so the number must not change while the
        // component is listed.
        c.LiveOrder = ++_lastLiveOrder;
        for (var t = c.GetType(); t is not null && t != typeof(Component); t = t.BaseType)
        {
            ListOf(_byType, t).Add(c);
        }
    }

    public void Forget(Component c)
    {
        for (var t = c.GetType(); t is not null && t != typeof(Component); t = t.BaseType)
        {
            if (_byType.TryGetValue(t, out var list) && list.BinarySearch(c, ByLiveOrder) is >= 0 and var place)
            {
                list.RemoveAt(place);
            }
        }
    }

    public List<SceneObject> Named(string name) => _byName.TryGetValue(name, out var list) ? list : [];

    public List<SceneObject> Tagged(string tag) => _byTag.TryGetValue(tag, out var list) ? list : [];

    /// <summary>
    /// This is the index's own list, not a copy, so it changes as components come and go.
    /// </summary>
    public IReadOnlyList<Component> OfType(Type type) => _byType.TryGetValue(type, out var list) ? list : [];

    private static List<TItem> ListOf<TKey, TItem>(Dictionary<TKey, List<TItem>> map, TKey key)
        where TKey : notnull
    {
        if (!map.TryGetValue(key, out var list))
        {
            map[key] = list = [];
        }

        return list;
    }

    private static void Remove<TKey, TItem>(Dictionary<TKey, List<TItem>> map, TKey key, TItem item)
        where TKey : notnull
    {
        if (map.TryGetValue(key, out var list) && list.Remove(item) && list.Count == 0)
        {
            map.Remove(key);
        }
    }
}
