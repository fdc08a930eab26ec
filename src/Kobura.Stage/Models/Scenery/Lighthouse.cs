/*
 * Builds a striped lighthouse with a climbable walk, a platform and seats. Build passes the scene
 * object to Prop, which draws through Draw. Draw works upwards from the tapered tower to the
 * lantern, calls Door for the openings, then adds the walk, solids and seats. Radius defines the
 * taper, and the window placement in Door depends on the same slope.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Players can climb the walk that winds around the lighthouse up to its platform.</summary>
internal static class Lighthouse
{
    /// <summary>
    /// Joins the end of the walk, the platform, its lamp and the seats, so they move together when
    /// this changes.
    /// </summary>
    public const float PlatformHeight = 9.4f;

    public static readonly Prop Prop = new(Draw);

    [Template("props/lighthouse")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        const int Bands = 6;
        for (int i = 0; i < Bands; i++)
        {
            var (low, high) = (Radius(i), Radius(i + 1));
            // Each band starts with the radius at which the one below ended, so the tower tapers
            // without steps, from 2.5 at the ground to 1.54 at height 12.
            m.Paint(i % 2 == 0 ? Palette.White : Palette.Coral).Lathe(new Vector3(0f, i * 2f, 0f), [new(low, 0f), new(high, 2f)], 28);
        }

        m.Paint(Palette.StoneDark).Lathe(new Vector3(0f, -1.2f, 0f), [new(3.2f, 0f), new(3.1f, 1.4f), new(2.5f, 1.6f)], 28);
        m.Paint(Palette.Navy).Lathe(new Vector3(0f, 12f, 0f), [new(1.5f, 0f), new(2f, 0.25f), new(2f, 0.4f), new(1.2f, 0.42f)], 24);
        m.Paint(Palette.Lamp, Finish.Glow).Lathe(new Vector3(0f, 12.4f, 0f), [new(1f, 0f), new(1f, 1.5f), new(0f, 1.5f)], 16);
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
            m.Rod(Palette.Navy, new Vector3(sin * 1.12f, 12.4f, cos * 1.12f), new Vector3(sin * 1.12f, 13.95f, cos * 1.12f), 0.05f, 5);
        }

        m.Paint(Palette.Coral).Lathe(new Vector3(0f, 13.9f, 0f), [new(1.5f, 0f), new(1.45f, 0.12f), new(0.8f, 0.9f), new(0.12f, 1.3f), new(0.05f, 2f), new(0f, 2f)], 24);
        m.Lamp(new Vector3(0f, 12f, 2.4f), 16f, 1.6f);
        Door(m);

        // The platform has a gap above the end of the walk, where people come up.
        new Spiral(3.35f, 1.5f, 20f, 470f, 0.1f, PlatformHeight).Draw(m);
        // This starts at the angle where the walk ends and covers 260 degrees, so 100 degrees stay
        // open above the walk's last stretch.
        new Spiral(3.35f, 1.5f, 470f, 730f, PlatformHeight, PlatformHeight) { HasEndRail = true }.Draw(m);
        m.Lamp(new Vector3(0f, PlatformHeight + 2f, -3.4f), 7f);
        for (int i = 0; i < 4; i++)
        {
            // Four long boxes turned in steps of 45 degrees cross at the axis and together
            // approximate the round tower with eight sides.
            m.Solids.Add(new Solid(new Vector3(0f, 6.5f, 0f), new Vector3(4.7f, 13f, 2f), Angles.ToRotation(0f, i * 45f, 0f)));
        }

        for (int i = 0; i < 3; i++)
        {
            float yaw = 200f + (i * 45f);
            // Place and seat share one yaw, so sitters face away from the tower.
            var seat = Vector3.Transform(new Vector3(0f, PlatformHeight, 2.95f), Angles.ToRotation(0f, yaw, 0f));
            m.Paint(Palette.Teal).Ball(seat + new Vector3(0f, 0.2f, 0f), new Vector3(0.3f, 0.22f, 0.3f), 2);
            m.Seat(seat + new Vector3(0f, 0.42f, 0f), yaw);
        }
    }

    private static float Radius(int band) => 2.5f - (band * 0.16f);

    private static void Door(Model m)
    {
        m.Post(Palette.Teal, 0f, 0.2f, 2.3f, 1f, 2f, 0.5f, 0.05f);
        m.Post(Palette.White, 0f, 2.2f, 2.3f, 1.2f, 0.14f, 0.56f, 0.03f);
        foreach (var (y, yaw) in (ReadOnlySpan<(float, float)>)[(4.4f, 0f), (7.2f, 120f), (10.4f, 240f), (10.4f, 20f)])
        {
            var window = new Model();
            window.Post(Palette.White, 0f, 0f, 0f, 0.7f, 0.9f, 0.4f, 0.03f);
            window.Paint(Palette.Sky, Finish.LitPane).Sheet(new Vector3(-0.27f, 0.08f, 0.21f), Vector3.UnitX * 0.54f, Vector3.UnitY * 0.74f);
            // The wall narrows by 0.16 per 2 units of height, or 0.08 per unit, so this distance
            // keeps the window's middle 0.02 outside it: at 7.2 the wall is at 1.924 and the
            // window at 1.944. A change to Radius must be repeated here.
            m.Put(window, Vector3.Transform(new Vector3(0f, y, 2.52f - (y * 0.08f)), Angles.ToRotation(0f, yaw, 0f)), yaw);
        }
    }
}
