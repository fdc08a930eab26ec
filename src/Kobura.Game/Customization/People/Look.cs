using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>All that tells one person's appearance from another's. Unknown keys show the default and are logged once.</summary>
public sealed record Look
{
    public const string DefaultOutfit = "BLAZER_WINTER_DEFAULT";
    public const string DefaultHair = "HAIR_STYLE_1";

    /// <summary>A key of <see cref="People.Outfits"/>; it decides the body shape too.</summary>
    public string Outfit { get; init; } = DefaultOutfit;

    /// <summary>A key of <see cref="People.HairStyles"/>.</summary>
    public string Hair { get; init; } = DefaultHair;

    public Color Skin { get; init; } = Color.FromHex("#FFDFC8");

    public Color HairColor { get; init; } = Color.FromHex("#8A5540");

    public Color Eyes { get; init; } = Color.FromHex("#4C93D9");

    /// <summary>Names of things to wear on bones, such as "glasses".</summary>
    public IReadOnlyList<string> Accessories { get; init; } = [];
}
