/*
 * Turns a FaceShape into numbers that EyePainter applies to its usual eye and brow: Of gives the
 * set for a shape, then With replaces brow measures and leaves the eyes alone.
 */
namespace Kobura.Stage.People;

/// <summary>The measures of eyes and brows in a <see cref="FaceShape"/>. Values in metres are differences from usual brows.</summary>
internal readonly record struct FaceForm(float EyeSlope, float EyeHeightFactor, float EyeLengthFactor, float BrowEndRiseMetres, float BrowArchMetres, float BrowThicknessFactor, float BrowExtraLengthMetres, float BrowRaiseMetres = 0f)
{
    /// <summary>
    /// Heavy and Arched keep half the shape's end rise: Keen's 0.0070 becomes 0.0035, or 0.0015
    /// once Arched takes off 0.002.
    /// </summary>
    public FaceForm With(Brows brows) => brows switch
    {
        Brows.Heavy => this with { BrowEndRiseMetres = BrowEndRiseMetres * 0.5f, BrowArchMetres = -0.0045f, BrowThicknessFactor = 2.1f, BrowExtraLengthMetres = 0f, BrowRaiseMetres = -0.003f },
        Brows.Arched => this with { BrowEndRiseMetres = (BrowEndRiseMetres * 0.5f) - 0.002f, BrowArchMetres = 0.0085f, BrowThicknessFactor = 0.65f, BrowExtraLengthMetres = 0.004f, BrowRaiseMetres = 0.002f },
        _ => this,
    };

    /// <summary>
    /// Round falls to the last case, which has the usual brows.
    /// </summary>
    public static FaceForm Of(FaceShape shape) => shape switch
    {
        FaceShape.Gentle => new(-0.27f, 0.94f, 1.04f, -0.0035f, 0.0035f, 0.85f, -0.002f),
        FaceShape.Keen => new(0.27f, 0.83f, 1.10f, 0.0070f, -0.0040f, 1.15f, 0.003f),
        FaceShape.Calm => new(0.02f, 0.68f, 1.12f, 0f, -0.0020f, 1.45f, -0.012f),
        FaceShape.Merry => new(0.09f, 1.09f, 0.92f, 0.0030f, 0.0045f, 0.80f, -0.004f),
        _ => new(0f, 1.04f, 1f, 0f, 0f, 1f, 0f),
    };
}
