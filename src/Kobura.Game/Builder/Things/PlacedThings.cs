/*
 * Keeps placed things by id, in order, and turns them into text and back: a header line, then one
 * line for each thing. Read accepts either header, while ToText writes only the newer one. Read
 * adds through Put, so the cap of MostThings holds for loaded documents too, and readable lines
 * that find no room land in UnshownLines.
 */
using System.Collections;
using System.Text;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Builder;

/// <summary>All things on one ground, in the order in which they were placed.</summary>
public sealed class PlacedThings : IReadOnlyCollection<PlacedThing>
{
    public static int MostThings => DocumentKind.Things.MostEntries;

    private const string Header = "kobura things 2";

    private const string OldHeader = "kobura things 1";

    private const int LineLetterLimit = 400;

    private readonly OrderedDictionary<string, PlacedThing> _things = [];

    public int Count => _things.Count;

    public IReadOnlyList<string> UnshownLines { get; private set; } = [];

    public PlacedThing? this[string id] => _things.GetValueOrDefault(id);

    /// <summary>Reads a document; null if the text isn't one. Invalid lines are left out.</summary>
    public static PlacedThings? Read(string text)
    {
        var lines = text.AsSpan().EnumerateLines();
        if (!lines.MoveNext() || !(lines.Current.SequenceEqual(Header) || lines.Current.SequenceEqual(OldHeader)))
        {
            return null;
        }

        var (things, later) = (new PlacedThings(), new List<string>());
        // Left-out lines don't count towards this bound, so they can't crowd out valid lines
        // further down.
        while (things.Count + later.Count < 2 * MostThings && lines.MoveNext())
        {
            // Checked before ToString, so an overlong line costs no string.
            if (lines.Current.Length >= LineLetterLimit)
            {
                continue;
            }

            string line = lines.Current.ToString();
            // A readable line is kept aside only when Put refuses it for lack of room, an
            // unreadable one only when it is of a later version.
            if (PlacedThing.Read(line) is { } thing ? !things.Put(thing) : PlacedThing.IsOfLaterVersion(line))
            {
                later.Add(line);
            }
        }

        things.UnshownLines = later;
        return things;
    }

    public string ToText() => ToText(this);

    public static string ToText(IEnumerable<PlacedThing> things)
    {
        var text = new StringBuilder(Header).Append('\n');
        foreach (var thing in things)
        {
            text.Append(thing.ToText()).Append('\n');
        }

        return text.ToString();
    }

    public bool Put(PlacedThing thing)
    {
        // A known id is replaced even at the cap, as the count doesn't grow, and it keeps its old
        // position.
        if (_things.Count >= MostThings && !_things.ContainsKey(thing.Id))
        {
            return false;
        }

        _things[thing.Id] = thing;
        return true;
    }

    public bool Take(string id) => _things.Remove(id);

    public IEnumerator<PlacedThing> GetEnumerator() => _things.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
