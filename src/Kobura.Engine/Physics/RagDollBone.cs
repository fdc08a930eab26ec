using System.Numerics;

namespace Kobura.Engine;

/// <summary>One limb of a <see cref="RagDoll"/>, as data.</summary>
/// <param name="Name">The bone that it moves.</param>
/// <param name="Parent">The limb that it hangs on; null for the first.</param>
/// <param name="End">Where the limb ends, in the bone's own space.</param>
/// <param name="Radius">How thick it is, in metres.</param>
/// <param name="Mass">Kilograms.</param>
/// <param name="Swing">Degrees that it may swing away from how it hangs in the modelled pose.</param>
/// <param name="Twist">Degrees that it may twist to either side.</param>
public sealed record RagDollBone(
    string Name, string? Parent, Vector3 End, float Radius, float Mass, float Swing = 50f, float Twist = 20f);
