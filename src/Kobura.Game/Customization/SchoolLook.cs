using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization;

/// <summary>What makes a student's look, by the keys of the catalogue. White hair stands for its natural colour.</summary>
public sealed record SchoolLook(string Uniform, string Hair, Color HairColor, string Lens)
{
    /// <summary>A number in <see cref="Skins"/>; without one everybody keeps their own.</summary>
    public int? Skin { get; init; }

    public static SchoolLook Of(EquippedKobura worn) => new(worn.uniform_KEY, worn.hair_KEY, worn.GetColor("HAIR"), worn.lense_KEY) { Skin = worn.skin };

    public static SchoolLook Of(JSONQuessa.Outfit worn) => new(worn.keyUniform, worn.keyHair, worn.colorHair.ToColor(), worn.keyLense);

    public People.Look Shown
    {
        get
        {
            var worn = new EquippedKobura();
            PutOn(worn);
            return Dresser.LookOf(EquippedKoburaTransfer.Of(worn));
        }
    }

    /// <summary>Puts it on; whatever else is worn stays.</summary>
    public void PutOn(EquippedKobura worn)
    {
        (worn.uniform_KEY, worn.hair_KEY, worn.lense_KEY) = (Uniform, Hair, Lens);
        worn.SetColor("HAIR", HairColor);
        worn.skin = Skin ?? worn.skin;
    }

    /// <summary>Puts it on; whatever else is worn stays.</summary>
    public void PutOn(JSONQuessa.Outfit worn) =>
        (worn.keyUniform, worn.keyHair, worn.keyLense, worn.colorHair) = (Uniform, Hair, Lens, new(HairColor));
}
