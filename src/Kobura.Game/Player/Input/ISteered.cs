using System.Numerics;

namespace Kobura.Game.Player;

/// <summary>Carries its riders where they want, such as a horse or a car. The seats lie below its object.</summary>
public interface ISteered
{
    /// <param name="wish">A direction in the world; its length says how fast, 1 being a run.</param>
    void Steer(Vector3 wish, bool jumps, float seconds);
}
