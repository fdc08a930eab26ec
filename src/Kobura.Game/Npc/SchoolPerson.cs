using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Story;
using Kobura.Protocol.Texts;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>Somebody of the school, as the game comes with them.</summary>
public sealed class SchoolPerson
{
    internal SchoolPerson(TextBlock entry)
    {
        Key = entry.Name;
        Usual = Read(entry["wears"].Split(';', StringSplitOptions.TrimEntries), entry.All("carries"));
        Skin = Skins.All.ToList().IndexOf(Color.FromHex(entry["skin"]));
        Traits = entry["looks"];
        Lines = [.. entry.All("says").Select(ConditionalText.Read)];
        (Spot, Does, Stays) = (entry["spot"], entry["does"], entry["stays"].Length > 0);
        Posts = [.. entry.All("at").Select(static at => at.Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray())
            .Select(static n => (new Vector3(n[0], n[1], n[2]), n[3]))];
        (Class, Born, Character) = (entry["class"], entry["born"], entry["character"]);
        Temper = entry["temper"] is { Length: > 0 } temper ? Temper.Find(temper) : null;
        Likes = entry["likes"] is { Length: > 0 } need ? Enum.Parse<Need>(need) : null;
        (Hobby, Place, Known) = (entry["hobby"], entry["place"], entry["known"]);
    }

    /// <summary>Given name and family name, joined by "_".</summary>
    public string Key { get; }

    public string Name => Key.Replace('_', ' ');

    /// <summary>Such as "1-A"; for others what they are, such as "Shopkeeper".</summary>
    public string Class { get; }

    public string Born { get; }

    public string Character { get; }

    /// <summary>How they meet others; null for grown-ups.</summary>
    public Temper? Temper { get; }

    /// <summary>What they look after with more pleasure than others do.</summary>
    public Need? Likes { get; }

    public string Hobby { get; }

    /// <summary>Where they like to be.</summary>
    public string Place { get; }

    /// <summary>Name of the map's place nearest to that; empty for any.</summary>
    public string Spot { get; }

    /// <summary>How they pass their time there: the name of a movement, or empty.</summary>
    public string Does { get; }

    /// <summary>Where in the school town that is done, and to which side they look; null for anywhere near the spot.</summary>
    public (Vector3 At, float Turn)? Post => Posts.Count > 0 ? Posts[0] : null;

    /// <summary>All such places, between which they go to and fro.</summary>
    public IReadOnlyList<(Vector3 At, float Turn)> Posts { get; }

    /// <summary>She never goes far from there.</summary>
    public bool Stays { get; }

    /// <summary>What others tell about them.</summary>
    public string Known { get; }

    /// <summary>What they say when the player comes near.</summary>
    public IReadOnlyList<ConditionalText> Lines { get; }

    /// <summary>What they wear until the player dresses them.</summary>
    public EquippedKobura Usual { get; }

    public EquippedKoburaTransfer Look => In(Usual);

    private int Skin { get; }

    private string Traits { get; }

    /// <summary>The same person in other clothes.</summary>
    public EquippedKoburaTransfer In(EquippedKobura worn)
    {
        var look = EquippedKoburaTransfer.Of(worn);
        (look.skin, look.traits) = (Skin, Traits);
        return look;
    }

    private static EquippedKobura Read(string[] wears, IEnumerable<string> carries)
    {
        var worn = new EquippedKobura { uniform_KEY = wears[0], hair_KEY = wears[1], lense_KEY = wears[3] };
        worn.SetColor("HAIR", Color.FromHex(wears[2]));
        foreach (string[] thing in carries.Select(static c => c.Split(' ')))
        {
            var entry = Wearables.Find(thing[0]) ?? throw new FormatException($"There is no \"{thing[0]}\" to carry");
            worn[entry.type] = entry.key;
            worn.SetColor(entry.type, Color.FromHex(thing.Length > 1 ? thing[1] : entry.color));
        }

        return worn;
    }
}
