using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// A list of any length that the server keeps. It asks for the pages that come into view, shows that it waits, that there is
/// nothing or that it went wrong, and ignores answers to what is no longer asked. It starts with <see cref="Restart"/>.
/// </summary>
/// <param name="owner">The list asks as long as this component lives.</param>
/// <param name="pageSize">Number of entries on a page.</param>
/// <param name="ask">Gives the page of that number, from 0, or null if it can't be had.</param>
/// <param name="row">Makes the row or card of an entry.</param>
/// <param name="nothing">What to show if there are no entries.</param>
/// <param name="trouble">Says that the entries can't be had.</param>
public sealed class PagedList<T>(Component owner, int pageSize, Func<int, Task<Page<T>?>> ask, Func<T, Widget> row, Func<BlankState> nothing, string trouble) : Widget
    where T : class
{
    private readonly Dictionary<int, T> _entries = [];
    private readonly HashSet<int> _asked = [];
    private int _turn;

    public ScrollList List { get; } = new();

    /// <summary>Told of each page that came.</summary>
    public Action? Came { get; init; }

    /// <summary>The entry so many places after one, or before it; null where the list ends, and while its page isn't there yet.</summary>
    public T? Beside(T entry, int by)
    {
        int at = PlaceOf(entry) + by;
        if (at < 0)
        {
            return null;
        }

        Want(at / pageSize);
        return _entries.GetValueOrDefault(at);
    }

    /// <summary>Scrolls so that this entry is in view.</summary>
    public void Reveal(T entry)
    {
        if (PlaceOf(entry) is >= 0 and var at)
        {
            List.Reveal(at);
        }
    }

    /// <summary>Call it when a filter, a search text or the order changed.</summary>
    public void Restart()
    {
        _entries.Clear();
        List.ScrollToTop();
        Put(new Spinner { Anchor = Engine.Anchor.Center });
        Renew();
    }

    /// <summary>Call it when entries changed on the server: the list stays where it is, and shows the old ones until the new come.</summary>
    public void Renew()
    {
        _turn++;
        _asked.Clear();
        Want(0);
    }

    private int PlaceOf(T entry) => _entries.Where(e => e.Value.Equals(entry)).Select(static e => e.Key).DefaultIfEmpty(-1).First();

    private void Again(int page)
    {
        Put(new Spinner { Anchor = Engine.Anchor.Center });
        Want(page);
    }

    private void Want(int page)
    {
        if (_asked.Add(page))
        {
            owner.StartRoutine(Fetch(page, _turn));
        }
    }

    private IEnumerable<Wait> Fetch(int page, int turn)
    {
        // Rows ask while the list is laid out, which an answer must not disturb.
        yield return Wait.Frame;
        if (turn != _turn)
        {
            yield break;
        }

        var asked = ask(page);
        yield return Wait.For(asked);
        if (turn != _turn)
        {
            yield break;
        }

        if (!asked.IsCompletedSuccessfully || asked.Result is not { } got)
        {
            _asked.Remove(page);
            Put(BlankState.Failed(trouble, () => Again(page)));
            yield break;
        }

        // Rows that go while they are pressed would never be clicked.
        yield return Wait.Until(() => Interface?.IsHeld(List) != true);
        if (turn != _turn)
        {
            yield break;
        }

        for (int i = 0; i < got.Entries.Count; i++)
        {
            _entries[(page * pageSize) + i] = got.Entries[i];
        }

        List.MakeRow = Row;
        List.Refresh(got.Total);
        Came?.Invoke();
        Put(got.Total == 0 ? nothing() : List);
    }

    private Widget Row(int index)
    {
        Want(index / pageSize);
        return _entries.TryGetValue(index, out var entry) ? row(entry) : new Widget { Children = { new Spinner { Anchor = Engine.Anchor.Center } } };
    }

    private void Put(Widget shown)
    {
        if (!Children.Contains(shown))
        {
            Children.Clear();
            Children.Add(shown);
        }
    }
}
