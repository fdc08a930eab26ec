using System.Globalization;
using Kobura.Server.Social;
using Kobura.Server.Web;

namespace Kobura.Server.Creations;

public static class CreationFields
{
    /// <summary>The edition whose list has the creations that all editions share.</summary>
    internal const string FirstEdition = "QZ";

    /// <summary>Editions QZ and KX share their creations, as they have the same avatar.</summary>
    public static string SharedEdition(this Ask ask, CreationKind kind) => kind.IsForAllEditions || ask.Edition == "KX" ? FirstEdition : ask.Edition;

    public static CreationKind Kind(this Ask ask) => CreationKind.Find(ask.Text("kind")) ?? throw new Refusal("There is no such kind");

    public static string CreationName(this Ask ask, string field, Wording wording)
    {
        string name = wording.Clean(ask.Text(field, 60), static _ => false);
        return name.Length == 0 ? throw new Refusal("The name can't be empty")
            : wording.ReasonToRefuseName(name) is { } why ? throw new Refusal(why)
            : name;
    }

    public static void CheckTexts(this CreationKind kind, string data, Wording wording)
    {
        if (kind.Texts(data).Select(wording.ReasonToRefuseName).OfType<string>().FirstOrDefault() is { } why)
        {
            throw new Refusal(why);
        }
    }

    /// <summary>Words for some of the kind's facets, such as "time=night&amp;place=Head" in the field "facets".</summary>
    public static IReadOnlyCollection<(string Name, string Word)> Facets(this Ask ask, CreationKind kind) =>
    [
        .. ask.Optional("facets").Split('&', StringSplitOptions.RemoveEmptyEntries).Select(static f => f.Split('=', 2))
            .Select(f => f.Length == 2 && kind.Facets.Contains(f[0]) ? (f[0], f[1]) : throw new Refusal("Nothing can be found by this")),
    ];

    /// <summary>An invalid text gives 0, which no creation has.</summary>
    public static long CreationId(this Ask ask, string field = "id") =>
        long.TryParse(ask.Text(field), NumberStyles.None, CultureInfo.InvariantCulture, out long id) ? id : 0;
}
