using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Stage.People;

/// <summary>The recipe of a hair style, as <c>content/tables/hair.txt</c> explains it.</summary>
internal sealed record HairStyle(string Key, HairPart Form, IReadOnlyList<HairPart> Parts)
{
    public float this[string name, float usual] => Form[name, usual];

    /// <summary>
    /// The same style under a hat: high tails and braids move below the brim, and whatever else would poke through the hat is left out.
    /// </summary>
    public HairStyle UnderHat()
    {
        // Heights in metres: of the brim, and of the hair that hangs out below it.
        const float Brim = 1.30f, Below = 1.24f;
        return new HairStyle(
            Key + "^",
            Form with { Numbers = new Dictionary<string, float>(Form.Numbers) { ["high"] = -0.012f, ["full"] = -0.004f } },
            [
                .. Parts.Select(static p => p.Kind is "tail" or "braid" && p["height", Brim] >= Brim
                    ? p with { Numbers = new Dictionary<string, float>(p.Numbers) { ["height"] = Below } } : p)
                    .Where(static p => p.Kind != "sprig" && (p.Kind == "locks" || p["height", Brim] < Brim)),
            ]);
    }

    public static HairStyle Read(TextBlock block)
    {
        var lines = block.Lines.ToLookup(static l => l.Field == "form", static l => new HairPart(l.Field, Numbers(l.Value)));
        return new HairStyle(block.Name, lines[true].FirstOrDefault() ?? new HairPart("form", Numbers("")), [.. lines[false]]);
    }

    private static Dictionary<string, float> Numbers(string words) =>
        words.Split(' ', StringSplitOptions.RemoveEmptyEntries).Chunk(2).ToDictionary(static w => w[0], static w => float.Parse(w[1], CultureInfo.InvariantCulture));
}
