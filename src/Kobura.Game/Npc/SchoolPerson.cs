using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Npc;

/// <summary>Somebody of the school, as the game comes with them.</summary>
public sealed class SchoolPerson
{
    internal SchoolPerson(TextBlock entry)
    {
        string[] worn = entry["wears"].Split(';', StringSplitOptions.TrimEntries);
        Key = entry.Name;
        Usual = new SchoolLook(worn[0], worn[1], Color.FromHex(worn[2]), worn[3]);
        Skin = Color.FromHex(entry["skin"]);
        Traits = entry["looks"];
        Carries = [.. entry.All("carries")];
        Lines = [.. entry.All("says")];
        (Spot, Stays) = (entry["spot"], entry["stays"].Length > 0);
        (Class, Born, Character) = (entry["class"], entry["born"], entry["character"]);
        (Hobby, Place, Known) = (entry["hobby"], entry["place"], entry["known"]);
    }

    /// <summary>Given name and family name, joined by "_".</summary>
    public string Key { get; }

    public string Name => Key.Replace('_', ' ');

    /// <summary>Such as "1-A"; for teachers what they teach.</summary>
    public string Class { get; }

    public string Born { get; }

    public string Character { get; }

    public string Hobby { get; }

    /// <summary>Where they like to be.</summary>
    public string Place { get; }

    /// <summary>Name of the map's place nearest to that; empty for any.</summary>
    public string Spot { get; }

    /// <summary>She never goes far from there.</summary>
    public bool Stays { get; }

    /// <summary>What others tell about them.</summary>
    public string Known { get; }

    /// <summary>What they say to whoever comes near.</summary>
    public IReadOnlyList<string> Lines { get; }

    /// <summary>What they wear until the player dresses them.</summary>
    public SchoolLook Usual { get; }

    public Look Look => In(Usual) with { Outfit = Usual.Uniform };

    private Color Skin { get; }

    private string Traits { get; }

    private IReadOnlyList<string> Carries { get; }

    /// <summary>The same person in other clothes.</summary>
    public Look In(SchoolLook worn) => (AvatarLook.Of(worn) with { Skin = Skin, Accessories = Carries }).With(Traits);
}
