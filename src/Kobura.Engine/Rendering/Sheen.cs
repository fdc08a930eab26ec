using System.Numerics;

namespace Kobura.Engine;

/// <summary>Colours that glide over hair as its wearer and the viewer move, like a sky that it mirrors.</summary>
/// <param name="Middle">The colour around which they change.</param>
/// <param name="Swing">How far red, green and blue go from there.</param>
/// <param name="Phase">Where each of them begins, in turns.</param>
/// <param name="Turns">How often they come round between crown and nape.</param>
public sealed record Sheen(Vector3 Middle, Vector3 Swing, Vector3 Phase, float Turns)
{
    /// <summary>The colour at a place from 0 to 1.</summary>
    public Color At(float place)
    {
        float Part(int i) => Middle[i] + (Swing[i] * MathF.Cos(MathF.Tau * ((Turns * place) + Phase[i])));
        return Color.FromParts(Part(0), Part(1), Part(2));
    }
}
