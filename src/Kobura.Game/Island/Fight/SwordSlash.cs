/*
 * Draws the bow of light that goes with one sword blow. Show places a new object 0.62 m above the
 * fighter's position, tilted for that blow, and OnStart gives it a mesh that other slashes share
 * and a material of its own. OnFrame then fades and widens it, and destroys the object once its
 * time is up.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Island;

public sealed class SwordSlash : Component
{
    private const float LifeSeconds = 0.34f, SweepSeconds = 0.12f, HeightMetres = 0.62f;

    private const int Pieces = 18;

    // One for each blow, with angles in degrees and the radius in metres.
    private static readonly (float Tilt, float Span, float Size, Color Color)[] Looks =
    [
        (-40f, 150f, 0.9f, Palette.White), (8f, 170f, 0.9f, Palette.White), (80f, 70f, 1.1f, Palette.White),
        (0f, 350f, 1.2f, Palette.Sky), (-80f, 190f, 1.2f, Palette.Teal), (45f, 200f, 1.2f, Palette.Mustard), (85f, 220f, 1.4f, Palette.Coral),
        (-85f, 170f, 1.1f, Palette.White), (-6f, 180f, 1.2f, Palette.White), (6f, 190f, 1.2f, Palette.White), (60f, 170f, 1.2f, Palette.White), (0f, 350f, 1.3f, Palette.White),
        (-85f, 210f, 1.5f, Palette.Sky), (20f, 230f, 1.5f, Palette.Teal), (-20f, 120f, 1.7f, Palette.Mustard), (0f, 355f, 1.9f, Palette.Coral),
    ];

    /// <summary>
    /// Must stand below Looks, since static fields are initialised in the order of the text.
    /// </summary>
    private static readonly Mesh[] Bows = [.. Looks.Select(static l => Bow(l.Span))];

    private Material _material = null!;
    private float _age;

    private int Blow { get; set; }

    public static void Show(SceneObject whose, int blow)
    {
        var fighter = whose.Transform;
        var it = whose.World.Create("VW_PARTICLES/Sword_Slashes");
        it.Transform.SetPositionAndRotation(fighter.Position + (fighter.Up * HeightMetres), fighter.Rotation * Angles.ToRotation(0f, 0f, Looks[blow].Tilt));
        it.Add<SwordSlash>(s => s.Blow = blow);
    }

    protected override void OnStart()
    {
        var (_, _, size, color) = Looks[Blow];
        // Each slash has its own material, because OnFrame changes the tint while other slashes
        // may still be fading.
        _material = new Material("slash") { Shading = Shading.Unlit, Transparent = true, Tint = color };
        Object.Add<MeshRenderer>(r => (r.Mesh, r.Material, r.CastsShadow) = (Bows[Blow], _material, false));
        Transform.LocalScale = new Vector3(size);
    }

    protected override void OnFrame(float seconds)
    {
        _age += seconds;
        if (_age > LifeSeconds)
        {
            Object.Destroy();
            return;
        }

        // Alpha falls evenly from 0.75 to 0. The scale grows from 0.85 to 1.1 times the size
        // within 0.12 s and then stays.
        _material.Tint = Looks[Blow].Color.WithAlpha(0.75f * (1f - (_age / LifeSeconds)));
        Transform.LocalScale = new Vector3(Looks[Blow].Size * (0.85f + (0.25f * MathF.Min(1f, _age / SweepSeconds))));
    }

    /// <summary>
    /// Builds a flat bow around +Z with a radius of 1, so that the scale sets its size in metres. A
    /// span of 150 runs from -75 to 75 degrees.
    /// </summary>
    private static Mesh Bow(float span)
    {
        var points = new List<Vector3>();
        var corners = new List<int>();
        for (int i = 0; i <= Pieces; i++)
        {
            float part = i / (float)Pieces;
            var (sin, cos) = MathF.SinCos((part - 0.5f) * span * MathF.PI / 180f);
            var way = new Vector3(sin, 0f, cos);
            // Zero at both ends and 0.22 in the middle, which makes the tips pointed.
            float thick = 0.22f * MathF.Sin(part * MathF.PI);
            points.Add(way * (1f - thick));
            points.Add(way);
            if (i > 0)
            {
                // Each step adds an inner and an outer point, so this is the index of the new
                // inner one. The last two triangles repeat the first two with the opposite
                // winding, so that the bow has two faces.
                int at = 2 * i;
                foreach (int corner in (ReadOnlySpan<int>)[at - 2, at - 1, at, at, at - 1, at + 1, at, at - 1, at - 2, at + 1, at - 1, at])
                {
                    corners.Add(corner);
                }
            }
        }

        return new Mesh([.. points], [.. points.Select(static _ => Vector3.UnitY)], [.. corners], "slash");
    }
}
