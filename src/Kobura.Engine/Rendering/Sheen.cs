using System.Numerics;

namespace Kobura.Engine;

/// <summary>Colours that move over hair as the wearer and the viewer move, like a reflected sky.</summary>
public sealed record Sheen(Vector3 Middle, Vector3 Swing, Vector3 Phase, float Turns)
{
    /// <param name="place">From the top of the head (0) to the neck (1).</param>
    public Color ColorAt(float place)
    {
        float Part(int i) => Middle[i] + (Swing[i] * MathF.Cos(MathF.Tau * ((Turns * place) + Phase[i])));
        return Color.FromParts(Part(0), Part(1), Part(2));
    }
}
