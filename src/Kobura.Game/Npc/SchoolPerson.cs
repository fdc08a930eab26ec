/*
 * Describes one person, parsed once from a text block whose name becomes the key. The constructor
 * reads every value, with the clothes going through Read. In puts the person's own skin and traits
 * on any outfit, and Look does so for the usual clothes.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Story;
using Kobura.Protocol.Texts;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

public sealed class SchoolPerson
{
    internal SchoolPerson(TextBlock entry)
    {
        Key = entry.Name;
        // What is worn is one list separated by semicolons, whose order Read relies on; each
        // carried thing is a value of its own.
        UsualClothes = Read(entry["wears"].Split(';', StringSplitOptions.TrimEntries), entry.All("carries"));
        // Kept as an index into Skins.All, so the order of that list matters. A colour that isn't
        // in it gives -1.
        Skin = Skins.All.ToList().IndexOf(Color.FromHex(entry["skin"]));
        Traits = entry["looks"];
        Lines = [.. entry.All("says").Select(ConditionalText.Read)];
        (SpotName, PastimeMovement, IsBoundToPlace) = (entry["spot"], entry["does"], entry["stays"].Length > 0);
        // Each value is four numbers with single spaces between them: "12 0 -3.5 90" is the point
        // (12, 0, -3.5) with a turn of 90 degrees. Fewer than four throw. The invariant culture
        // keeps the point as decimal sign on every system.
        Posts = [.. entry.All("at").Select(static at => at.Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray())
            .Select(static n => (new Vector3(n[0], n[1], n[2]), n[3]))];
        (Class, BirthPlace, Character) = (entry["class"], entry["born"], entry["character"]);
        Temper = entry["temper"] is { Length: > 0 } temper ? Temper.Find(temper) : null;
        // An empty value means no preference, but a name that isn't in Need throws.
        PreferredNeed = entry["likes"] is { Length: > 0 } need ? Enum.Parse<Need>(need) : null;
        (Hobby, FavouritePlaceText, Reputation) = (entry["hobby"], entry["place"], entry["known"]);
    }

    public string Key { get; }

    public string Name => Key.Replace('_', ' ');

    /// <summary>School class, such as "1-A"; for other people their role, such as "Shopkeeper".</summary>
    public string Class { get; }

    public string BirthPlace { get; }

    public string Character { get; }

    public Temper? Temper { get; }

    public Need? PreferredNeed { get; }

    public string Hobby { get; }

    public string FavouritePlaceText { get; }

    /// <summary>Name of the place in the map where the person usually is, or of a shopkeeper's counter; empty for any place.</summary>
    public string SpotName { get; }

    public string PastimeMovement { get; }

    /// <summary>
    /// Where the person spends time in the school town, with the direction in degrees; null for any position near <see cref="SpotName"/>.
    /// </summary>
    public (Vector3 At, float Turn)? Post => Posts.Count > 0 ? Posts[0] : null;

    public IReadOnlyList<(Vector3 At, float Turn)> Posts { get; }

    public bool IsBoundToPlace { get; }

    public string Reputation { get; }

    public IReadOnlyList<ConditionalText> Lines { get; }

    public EquippedKobura UsualClothes { get; }

    /// <summary>
    /// Goes through In again on each access, so keep the result when it is needed repeatedly.
    /// </summary>
    public EquippedKoburaTransfer Look => In(UsualClothes);

    private int Skin { get; }

    private string Traits { get; }

    public EquippedKoburaTransfer In(EquippedKobura worn)
    {
        // Skin and traits belong to the person and not to the clothes, so they are set after the
        // outfit is converted.
        var look = EquippedKoburaTransfer.Of(worn);
        (look.skin, look.traits) = (Skin, Traits);
        return look;
    }

    private static EquippedKobura Read(string[] wears, IEnumerable<string> carries)
    {
        // The order is uniform, hair, hair colour, lenses. All four must be there, or the index
        // throws.
        var worn = new EquippedKobura { uniform_KEY = wears[0], hair_KEY = wears[1], lense_KEY = wears[3] };
        worn.SetColor("HAIR", Color.FromHex(wears[2]));
        foreach (string[] thing in carries.Select(static c => c.Split(' ')))
        {
            // A key that isn't known stops the loading here with the bad word in the message,
            // rather than leaving the thing out.
            var entry = Wearables.Find(thing[0]) ?? throw new FormatException($"There is no \"{thing[0]}\" to carry");
            worn[entry.type] = entry.key;
            // A second word is the colour; without it the thing keeps the colour of its own entry.
            worn.SetColor(entry.type, Color.FromHex(thing.Length > 1 ? thing[1] : entry.color));
        }

        return worn;
    }
}
