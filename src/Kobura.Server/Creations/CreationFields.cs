using System.Globalization;
using Kobura.Server.Social;
using Kobura.Server.Web;

namespace Kobura.Server.Creations;

/// <summary>Fields that actions on creations have in common.</summary>
public static class CreationFields
{
    /// <summary>Whose list has what all editions share.</summary>
    internal const string FirstEdition = "QZ";

    /// <summary>The edition whose creations are meant. Two editions dress the same avatar and share them; some kinds are everybody's.</summary>
    public static string SharedEdition(this Ask ask, CreationKind kind) => kind.IsForAllEditions || ask.Edition == "KX" ? FirstEdition : ask.Edition;

    /// <summary>The kind that the field "kind" names.</summary>
    public static CreationKind Kind(this Ask ask) => CreationKind.Find(ask.Text("kind")) ?? throw new Refusal("There is no such kind");

    /// <summary>A name for lists and messages, on one line. Refuses bad words, for others may read it one day.</summary>
    public static string CreationName(this Ask ask, string field, Wording wording)
    {
        string name = wording.Clean(ask.Text(field, 60), static _ => false);
        return name.Length == 0 ? throw new Refusal("The name can't be empty")
            : wording.WhyNoName(name) is { } why ? throw new Refusal(why)
            : name;
    }

    /// <summary>Refuses bad words in what others may read one day.</summary>
    public static void CheckTexts(this CreationKind kind, string data, Wording wording)
    {
        if (kind.Texts(data).Select(wording.WhyNoName).OfType<string>().FirstOrDefault() is { } why)
        {
            throw new Refusal(why);
        }
    }

    /// <summary>Words for some of the kind's facets, as "time=night&amp;place=Head" in the field "facets".</summary>
    public static IReadOnlyCollection<(string Name, string Word)> Facets(this Ask ask, CreationKind kind) =>
    [
        .. ask.Optional("facets").Split('&', StringSplitOptions.RemoveEmptyEntries).Select(static f => f.Split('=', 2))
            .Select(f => f.Length == 2 && kind.Facets.Contains(f[0]) ? (f[0], f[1]) : throw new Refusal("Nothing can be found by this")),
    ];

    /// <summary>A creation's number; 0, which none has, for a text that is no number.</summary>
    public static long CreationId(this Ask ask, string field = "id") =>
        long.TryParse(ask.Text(field), NumberStyles.None, CultureInfo.InvariantCulture, out long id) ? id : 0;
}
