using System.Numerics;

namespace Kobura.Game.Player;

/// <summary>A vehicle or animal that its rider steers, such as a horse or a car. The seats are children of its object.</summary>
public interface ISteered
{
    /// <param name="wish">A direction in the world. The length of the vector is the speed; 1 is a run.</param>
    void Steer(Vector3 wish, bool jumps, float seconds);
}
