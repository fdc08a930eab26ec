using System.Collections;
using System.Text;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Builder;

/// <summary>
/// All that stands on one ground, in the order in which it was placed: one document that is a file, can be uploaded, and is the
/// state of a room. As text it has a head and a line for each thing.
/// </summary>
public sealed class PlacedThings : IReadOnlyCollection<PlacedThing>
{
    /// <summary>Things that one ground holds.</summary>
    public static int Most => DocumentKind.Things.Most;

    private const string Head = "kobura things 2";

    /// <summary>The fields of its lines had no names.</summary>
    private const string OldHead = "kobura things 1";

    private const int LongestLine = 400;

    private readonly OrderedDictionary<string, PlacedThing> _things = [];

    public int Count => _things.Count;

    /// <summary>Lines that can only be kept: they name things of later games, or there is no room for what they name.</summary>
    public IReadOnlyList<string> Later { get; private set; } = [];

    public PlacedThing? this[string id] => _things.GetValueOrDefault(id);

    /// <summary>Null if the text is no such document. Invalid lines are left out, and so are those beyond the limit.</summary>
    public static PlacedThings? Read(string text)
    {
        var lines = text.AsSpan().EnumerateLines();
        if (!lines.MoveNext() || !(lines.Current.SequenceEqual(Head) || lines.Current.SequenceEqual(OldHead)))
        {
            return null;
        }

        var (things, later) = (new PlacedThings(), new List<string>());
        while (things.Count + later.Count < 2 * Most && lines.MoveNext())
        {
            if (lines.Current.Length >= LongestLine)
            {
                continue;
            }

            string line = lines.Current.ToString();
            if (PlacedThing.Read(line) is { } thing ? !things.Put(thing) : PlacedThing.IsOfLater(line))
            {
                later.Add(line);
            }
        }

        things.Later = later;
        return things;
    }

    public string ToText() => ToText(this);

    public static string ToText(IEnumerable<PlacedThing> things)
    {
        var text = new StringBuilder(Head).Append('\n');
        foreach (var thing in things)
        {
            text.Append(thing.ToText()).Append('\n');
        }

        return text.ToString();
    }

    /// <summary>Adds a thing, or puts it in the place of the one with its number; false if there is no room for one more.</summary>
    public bool Put(PlacedThing thing)
    {
        if (_things.Count >= Most && !_things.ContainsKey(thing.Id))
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
