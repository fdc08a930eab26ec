/*
 * Draws a laser as a thin box with a dot at its end. Both parts use one unlit material, so setting
 * Color tints them together. OnWake creates the parts, and Show needs them to exist before it can
 * place them along a ray.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed class Laser : Component
{
    private const float BeamWidthMetres = 0.006f, DotWidthMetres = 0.035f;

    /// <summary>
    /// One mesh serves all lasers, as only the scale of the beam differs.
    /// </summary>
    private static readonly Mesh Beam = Box();

    private readonly Material _light = new("laser") { Shading = Shading.Unlit };
    private Transform _beam = null!, _dot = null!;

    public Color Color { get => _light.Tint; set => _light.Tint = value; }

    public void Show(Vector3 from, Vector3 way, float length)
    {
        _beam.SetPositionAndRotation(from, Angles.Look(way));
        // The box reaches from z = 0 to z = 1, so its z scale is the length and the beam starts at
        // from.
        _beam.LocalScale = new Vector3(BeamWidthMetres, BeamWidthMetres, length);
        // Keeps the dot 2 cm short of the end, at 4.98 metres for a length of 5. This needs a way
        // of length 1.
        _dot.Position = from + (way * (length - 0.02f));
    }

    protected override void OnWake()
    {
        _beam = Part("Beam");
        _dot = Part("Dot");
        _dot.LocalScale = new Vector3(DotWidthMetres);
    }

    private Transform Part(string name)
    {
        var part = Object.AddChild(name);
        part.Add<MeshRenderer>(r => (r.Mesh, r.Material, r.CastsShadow) = (Beam, _light, false));
        return part.Transform;
    }

    private static Mesh Box()
    {
        Vector3[] corners =
        [
            new(-0.5f, -0.5f, 0f), new(0.5f, -0.5f, 0f), new(0.5f, 0.5f, 0f), new(-0.5f, 0.5f, 0f), new(-0.5f, -0.5f, 1f), new(0.5f, -0.5f, 1f),
            new(0.5f, 0.5f, 1f), new(-0.5f, 0.5f, 1f),
        ];
        return new(
            corners, [.. corners.Select(static c => Vector3.Normalize(c - new Vector3(0f, 0f, 0.5f)))],
            [0, 2, 1, 0, 3, 2, 4, 5, 6, 4, 6, 7, 0, 1, 5, 0, 5, 4, 3, 6, 2, 3, 7, 6, 0, 4, 7, 0, 7, 3, 1, 2, 6, 1, 6, 5], "laser");
    }
}
