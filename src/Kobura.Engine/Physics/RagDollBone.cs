using System.Numerics;

namespace Kobura.Engine;

/// <param name="End">End of the limb in the bone's own space.</param>
/// <param name="Swing">Greatest angle in degrees between the limb and its direction in the modelled pose.</param>
/// <param name="Twist">Greatest twist to either side in degrees.</param>
public sealed record RagDollBone(
    string Name, string? Parent, Vector3 End, float Radius, float Mass, float Swing = 50f, float Twist = 20f);
