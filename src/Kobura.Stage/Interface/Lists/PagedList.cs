using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A list of any length on the server. It fetches the pages that come into view. Call <see cref="Restart"/> to start it.</summary>
/// <param name="owner">The component whose life limits the requests.</param>
/// <param name="ask">Fetches the page with this number, from 0; null if it isn't available.</param>
/// <param name="nothing">Makes the widget for a list without entries.</param>
/// <param name="trouble">The message when the entries can't be loaded.</param>
public sealed class PagedList<T>(Component owner, int pageSize, Func<int, Task<Page<T>?>> ask, Func<T, Widget> row, Func<BlankState> nothing, string trouble) : Widget
    where T : class
{
    private readonly Dictionary<int, T> _entries = [];
    private readonly HashSet<int> _asked = [];

    // Grows whenever the list is loaded again, so that answers to earlier requests are ignored.
    private int _turn;

    public ScrollList List { get; } = new();

    public Action? Came { get; init; }

    /// <summary>The entry at this distance from another one; null beyond the ends of the list and while its page is loading.</summary>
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

    public void Reveal(T entry)
    {
        if (PlaceOf(entry) is >= 0 and var at)
        {
            List.Reveal(at);
        }
    }

    /// <summary>Loads the list from the start. Call it after a change of filter, search text or order.</summary>
    public void Restart()
    {
        _entries.Clear();
        List.ScrollToTop();
        Put(new Spinner { Anchor = Engine.Anchor.Center });
        Renew();
    }

    /// <summary>Call it after entries have changed on the server. The old entries stay visible until the new ones arrive.</summary>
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
        // Waits a frame: rows request pages during the layout, and an answer must not change the list then.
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

        // Waits while the player presses a row. If it were replaced now, the click would be lost.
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
