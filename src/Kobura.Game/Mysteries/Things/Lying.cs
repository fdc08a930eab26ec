using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

/// <summary>Lays things onto a surface, flat ones on their backs.</summary>
internal static class Lying
{
    private const float FlatDepthShare = 0.35f;

    /// <param name="at">Position on the surface, relative to the parent.</param>
    /// <param name="angles">Additional turn in degrees.</param>
    public static void Lay(SceneObject thing, Vector3 at, Vector3 angles)
    {
        var size = UnscaledBounds(thing);
        bool lies = size.Max.Z - size.Min.Z < FlatDepthShare * MathF.Min(size.Max.Y - size.Min.Y, size.Max.X - size.Min.X);
        var turn = Angles.ToRotation(angles.X, angles.Y, angles.Z) * (lies ? Angles.ToRotation(-90f, 0f, 0f) : Quaternion.Identity);
        float lowest = size.Transform(Matrix4x4.CreateFromQuaternion(turn)).Min.Y;
        thing.Transform.LocalRotation = turn;
        thing.Transform.LocalPosition = at - new Vector3(0f, lowest * thing.Transform.LocalScale.Y, 0f);
    }

    public static Bounds UnscaledBounds(SceneObject thing)
    {
        Bounds[] all = [.. thing.AllBelow<MeshRenderer>().Select(static r => r.Mesh?.Bounds).OfType<Bounds>()];
        return all.Length == 0 ? new Bounds(new(-0.05f), new(0.05f)) : all.Aggregate(static (a, b) => a.Join(b));
    }
}
