using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>An unknown outfit or hair style shows the default one and is logged once.</summary>
public sealed record Look
{
    public const string DefaultOutfit = "BLAZER_WINTER_DEFAULT";
    public const string DefaultHair = "HAIR_STYLE_1";

    /// <summary>A key of the <see cref="Wardrobe"/>; it decides the body shape too.</summary>
    public string Outfit { get; init; } = DefaultOutfit;

    /// <summary>A key of <see cref="People.HairStyles"/>.</summary>
    public string Hair { get; init; } = DefaultHair;

    public Color Skin { get; init; } = Skins.All[Skins.Usual];

    public Color HairColor { get; init; } = Color.FromHex("#8A5540");

    public Color Eyes { get; init; } = Color.FromHex("#4C93D9");

    public FaceShape Face { get; init; }

    public Cheeks Cheeks { get; init; }

    public Jaw Jaw { get; init; }

    public Nose Nose { get; init; }

    public Brows Brows { get; init; }

    public float HeightFactor { get; init; } = 1f;

    public float HeadFactor { get; init; } = 1f;

    public float BreadthFactor { get; init; } = 1f;

    /// <summary>Names of paintings; empty for none.</summary>
    public string ClothesPainting { get; init; } = "";

    public string EyePainting { get; init; } = "";

    public string HairPainting { get; init; } = "";

    /// <summary>Null for the usual shades.</summary>
    public Color? ClothShade { get; init; }

    public Color? SkinShade { get; init; }

    public Color? HairShade { get; init; }

    /// <summary>A number in <see cref="Sheens"/>; 0 for none.</summary>
    public int HairSheen { get; init; }

    public IReadOnlyList<WornThing> Accessories { get; init; } = [];

    /// <summary>The same look with traits such as "gentle freckles tall slim". Unknown words change nothing.</summary>
    public Look With(string traits)
    {
        var look = this;
        foreach (string word in traits.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            look = word switch
            {
                "tall" => look with { HeightFactor = look.HeightFactor * 1.07f },
                "small" => look with { HeightFactor = look.HeightFactor * 0.93f },
                "doll" => look with { HeightFactor = look.HeightFactor * 0.8f, HeadFactor = 1.35f },
                "broad" => look with { BreadthFactor = 1.13f },
                "slim" => look with { BreadthFactor = 0.91f },
                _ when Is(word, out FaceShape face) => look with { Face = face },
                _ when Is(word, out Cheeks cheeks) => look with { Cheeks = cheeks },
                _ when Is(word, out Jaw jaw) => look with { Jaw = jaw },
                _ when Is(word, out Nose nose) => look with { Nose = nose },
                _ when Is(word, out Brows brows) => look with { Brows = brows },
                _ => look,
            };
        }

        return look;

        static bool Is<T>(string word, out T trait)
            where T : struct, Enum => Enum.TryParse(word, ignoreCase: true, out trait) && Enum.IsDefined(trait);
    }
}
