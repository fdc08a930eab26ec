/*
 * Hangs a hopping red arrow over an animal and lays a ring at its feet. OnWake adds both as
 * children, so they follow the animal, and OnFrame moves only the arrow. The meshes are static and
 * shared by all marks.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

/// <summary>Marks an animal that the player has to catch, since other animals live on the map, too.</summary>
internal sealed class CatchMark : Component
{
    private const float ArrowHeight = 0.75f, HopHeight = 0.14f;

    private const float HopRadiansPerSecond = 5f;

    private static readonly Mesh Arrow = Shapes.Of(
        static d =>
        {
            d.Color = Palette.Red;
            // The outline is turned around the vertical axis, with radius first and height second.
            // It starts at radius 0, so the arrow's tip points down at the animal.
            d.Lathe(Vector3.Zero, [new(0f, 0f), new(0.17f, 0.2f), new(0.075f, 0.2f), new(0.075f, 0.42f), new(0f, 0.42f)], 16);
            d.Color = Palette.White;
            // The band's radius of 0.08 is slightly more than the shaft's 0.075, which keeps it
            // visible.
            d.Lathe(new Vector3(0f, 0.27f, 0f), [new(0.08f, 0f), new(0.08f, 0.06f)], 16);
        },
        "catch-arrow");

    private static readonly Mesh Ring = Shapes.Of(
        static d =>
        {
            d.Color = Palette.Red;
            d.Lathe(new Vector3(0f, 0.05f, 0f), [new(0.5f, 0f), new(0.38f, 0f)], 28);
        },
        "catch-ring");

    private Transform _arrow = null!;

    protected override void OnWake()
    {
        Show("CatchRing", Ring);
        _arrow = Show("CatchArrow", Arrow);
    }

    /// <summary>
    /// The absolute value turns each half wave into a hop of about 0.63 seconds, between heights
    /// 0.75 and 0.89. The remainder is taken before the cast to float, so the movement stays smooth
    /// when the world's clock is large.
    /// </summary>
    protected override void OnFrame(float seconds) =>
        _arrow.LocalPosition = new Vector3(0f, ArrowHeight + (HopHeight * MathF.Abs(MathF.Sin((float)(World.Time.Now * HopRadiansPerSecond % Math.Tau)))), 0f);

    private Transform Show(string name, Mesh mesh) =>
        Object.AddChild(name).Add<MeshRenderer>(r => (r.Mesh, r.Material, r.CastsShadow) = (mesh, Finish.Glow.Material(), false)).Transform;
}
