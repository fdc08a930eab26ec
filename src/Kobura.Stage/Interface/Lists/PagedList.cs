using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A list of any length on the server. It fetches the pages that come into view. Call <see cref="Restart"/> to start it.</summary>
/// <param name="ask">Fetches the page with this number, from 0; null if it isn't available.</param>
public sealed class PagedList<T>(Component owner, int pageSize, Func<int, Task<Page<T>?>> ask, Func<T, Widget> row, Func<BlankState> nothing, string trouble) : Widget
    where T : class
{
    private readonly Dictionary<int, T> _entries = [];
    private readonly HashSet<int> _requestedPages = [];

    private int _loadNumber;

    public ScrollList List { get; } = new();

    public Action? PageArrived { get; init; }

    /// <summary>The entry at this distance from another one; null beyond the ends of the list and while its page is loading.</summary>
    public T? Neighbour(T entry, int by)
    {
        int at = IndexOf(entry) + by;
        if (at < 0 || at >= List.Count)
        {
            return null;
        }

        RequestPage(at / pageSize);
        return _entries.GetValueOrDefault(at);
    }

    public void Reveal(T entry)
    {
        if (IndexOf(entry) is >= 0 and var at)
        {
            List.Reveal(at);
        }
    }

    /// <summary>Loads the list from the start. Call it after a change of filter, search text or order.</summary>
    public void Restart()
    {
        _entries.Clear();
        List.ScrollToTop();
        ShowOnly(new Spinner { Anchor = Engine.Anchor.Center });
        Reload();
    }

    /// <summary>Call it after entries have changed on the server. The old entries stay visible until the new ones arrive.</summary>
    public void Reload()
    {
        _loadNumber++;
        _requestedPages.Clear();
        RequestPage(0);
    }

    private int IndexOf(T entry) => _entries.Where(e => e.Value.Equals(entry)).Select(static e => e.Key).DefaultIfEmpty(-1).First();

    private void RetryPage(int page)
    {
        ShowOnly(new Spinner { Anchor = Engine.Anchor.Center });
        RequestPage(page);
    }

    private void RequestPage(int page)
    {
        if (_requestedPages.Add(page))
        {
            owner.StartRoutine(Fetch(page, _loadNumber));
        }
    }

    private IEnumerable<Wait> Fetch(int page, int turn)
    {
        // Waits a frame: rows request pages during the layout, and an answer must not change the list then.
        yield return Wait.Frame;
        if (turn != _loadNumber)
        {
            yield break;
        }

        var asked = ask(page);
        yield return Wait.For(asked);
        if (turn != _loadNumber)
        {
            yield break;
        }

        if (!asked.IsCompletedSuccessfully || asked.Result is not { } got)
        {
            _requestedPages.Remove(page);
            ShowOnly(BlankState.Failed(trouble, () => RetryPage(page)));
            yield break;
        }

        // Waits while the player presses a row. If it were replaced now, the click would be lost.
        yield return Wait.Until(() => Interface?.IsHeld(List) != true);
        if (turn != _loadNumber)
        {
            yield break;
        }

        for (int i = 0; i < got.Entries.Count; i++)
        {
            _entries[(page * pageSize) + i] = got.Entries[i];
        }

        List.MakeRow = Row;
        List.Refresh(got.Total);
        PageArrived?.Invoke();
        ShowOnly(got.Total == 0 ? nothing() : List);
    }

    private Widget Row(int index)
    {
        RequestPage(index / pageSize);
        return _entries.TryGetValue(index, out var entry) ? row(entry) : new Widget { Children = { new Spinner { Anchor = Engine.Anchor.Center } } };
    }

    private void ShowOnly(Widget shown)
    {
        if (!Children.Contains(shown))
        {
            Children.Clear();
            Children.Add(shown);
        }
    }
}
