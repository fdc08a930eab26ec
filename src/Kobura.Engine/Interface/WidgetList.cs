/*
 * Holds the children of one owner and keeps their Parent in step with the list. Add, Set and Clear
 * go through Insert and Remove, which ask the owner for a new layout.
 */
using System.Collections;

namespace Kobura.Engine;

/// <summary>A widget's children in drawing order: the last one lies on top.</summary>
public sealed class WidgetList(Widget owner) : IReadOnlyList<Widget>
{
    private readonly List<Widget> _items = [];

    public int Count => _items.Count;

    public Widget this[int index] => _items[index];

    public void Add(Widget? child) => Insert(_items.Count, child);

    public void Add(IEnumerable<Widget?> children)
    {
        foreach (var child in children)
        {
            Add(child);
        }
    }

    public void Insert(int index, Widget? child)
    {
        if (child is null)
        {
            return;
        }

        // Taking the child out of this same list shifts what follows it. In A, B, C, inserting A
        // at 2 removes it first, so the index becomes 1 and the result is B, A, C.
        int at = child.Parent == owner ? _items.IndexOf(child) : -1;
        child.Parent?.Children.Remove(child);
        _items.Insert(at >= 0 && at < index ? index - 1 : index, child);
        child.Parent = owner;
        owner.InvalidateLayout();
    }

    public bool Remove(Widget child)
    {
        if (!_items.Remove(child))
        {
            return false;
        }

        owner.Interface?.Forget(child);
        child.Parent = null;
        owner.InvalidateLayout();
        return true;
    }

    public void Clear()
    {
        // Runs backwards because each Remove shortens the list.
        for (int i = _items.Count - 1; i >= 0; i--)
        {
            Remove(_items[i]);
        }
    }

    /// <summary>Inserts a child without a new layout. For lists that make rows during the layout.</summary>
    internal void InsertQuietly(int index, Widget child)
    {
        // Doesn't detach the child from a former parent, so pass one that has none. Too large an
        // index appends.
        _items.Insert(Math.Min(index, _items.Count), child);
        child.Parent = owner;
    }

    internal void RemoveQuietly(Widget child)
    {
        _items.Remove(child);
        owner.Interface?.Forget(child);
        child.Parent = null;
    }

    public void Set(IEnumerable<Widget?> children)
    {
        // Copied before Clear, since the sequence may read from this very list.
        var fresh = children.ToArray();
        Clear();
        Add(fresh);
    }

    public List<Widget>.Enumerator GetEnumerator() => _items.GetEnumerator();

    IEnumerator<Widget> IEnumerable<Widget>.GetEnumerator() => _items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => _items.GetEnumerator();
}
