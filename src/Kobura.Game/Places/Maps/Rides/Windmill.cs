/*
 * Builds the windmill from two props, a standing tower and a separate cross of four sails. Build
 * draws the tower on the object itself and hangs the sails under a child called Axle, so that the
 * spinning turns the sails and leaves the tower still. The axle's place repeats the end point of
 * the shaft drawn in the tower, so those two positions have to change together.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class Windmill
{
    private static readonly Prop Tower = new(static m =>
    {
        m.Paint(Palette.StoneDark).Lathe(new Vector3(0f, -0.8f, 0f), [new(3.9f, 0f), new(3.7f, 1.8f), new(3.5f, 1.9f)], 8);
        m.Paint(Palette.Cream).Lathe(new Vector3(0f, 1f, 0f), [new(3.4f, 0f), new(2.2f, 8.4f)], 8);
        m.Paint(Palette.Wood).Lathe(new Vector3(0f, 3.6f, 0f), [new(3.2f, 0f), new(4.5f, 0.05f), new(4.5f, 0.22f), new(3f, 0.24f)], 8);
        // At i = 15 the next post is number 16, a full turn, which is post 0 again, so the hand
        // rail closes. The feet start at 3.8, just inside the deck, whose top is at 3.82.
        for (int i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16f);
            m.Rod(Palette.White, new Vector3(sin * 4.3f, 3.8f, cos * 4.3f), new Vector3(sin * 4.3f, 4.7f, cos * 4.3f), 0.04f, 5);
            var (sinNext, cosNext) = MathF.SinCos((i + 1) * MathF.Tau / 16f);
            m.Rod(Palette.White, new Vector3(sin * 4.3f, 4.7f, cos * 4.3f), new Vector3(sinNext * 4.3f, 4.7f, cosNext * 4.3f), 0.04f, 5);
        }

        m.Paint(Palette.Coral).Lathe(new Vector3(0f, 9.3f, 0f), [new(0f, 0f), new(2.7f, 0f), new(2.5f, 0.6f), new(1.4f, 2f), new(0f, 2.6f)], 12);
        m.Post(Palette.Teal, 0f, 0.2f, 3.4f, 1.2f, 2.2f, 0.5f, 0.04f);
        foreach (float y in (ReadOnlySpan<float>)[5.4f, 7.6f])
        {
            m.Post(Palette.White, 0f, y, 3.1f - ((y - 1f) * 0.13f), 1f, 1.1f, 0.3f, 0.03f);
            m.Paint(Palette.Sky, Finish.LitPane).Sheet(new Vector3(-0.38f, y + 0.12f, 3.27f - ((y - 1f) * 0.13f)), Vector3.UnitX * 0.76f, Vector3.UnitY * 0.86f);
        }

        m.Rod(Palette.WoodDark, new Vector3(0f, 10.1f, 1.6f), new Vector3(0f, 10.2f, 3.5f), 0.22f, 10);
        m.Lamp(new Vector3(0f, 2.8f, 4.2f), 8f);
        // A box looks the same after half a turn, so three boxes at 0, 60 and 120 degrees give the
        // round tower six solid flanks.
        for (int i = 0; i < 3; i++)
        {
            m.Solids.Add(new Solid(new Vector3(0f, 3f, 0f), new Vector3(6.8f, 8f, 3.6f), Angles.ToRotation(0f, i * 60f, 0f)));
        }
    });

    private static readonly Prop Sails = new(static m =>
    {
        for (int i = 0; i < 4; i++)
        {
            var sail = new Model();
            sail.Post(Palette.WoodDark, 0f, 0f, 0f, 0.16f, 6.8f, 0.14f);
            for (int k = 0; k < 8; k++)
            {
                sail.Post(Palette.Wood, 0.55f, 1.2f + (k * 0.75f), 0.03f, 1.2f, 0.06f, 0.05f);
            }

            sail.Post(Palette.Wood, 1.12f, 1.2f, 0.03f, 0.06f, 5.3f, 0.05f);
            sail.Post(Palette.White, 0.6f, 1.3f, 0.07f, 0.96f, 5.1f, 0.03f);
            var turned = new Model();
            // The turn is about Z, in the plane of the sails: 0, 90, 180 and 270 degrees. Only the
            // Matte draft is carried over, so a part drawn in another finish would be missing
            // here.
            var turn = Matrix4x4.CreateRotationZ(i * MathF.PI / 2f);
            turned.Paint(Color.White).Add(sail.DraftOf(Finish.Matte)!, turn);
            m.Put(turned, Vector3.Zero);
        }

        m.Paint(Palette.Coral).Ball(new Vector3(0f, 0f, 0.1f), 0.42f, 2);
    });

    [Template("props/windmill")]
    public static void Build(SceneObject it)
    {
        Tower.Build(it);
        var axle = it.AddChild("Axle", new Vector3(0f, 10.2f, 3.5f));
        Sails.Build(axle.AddChild("Sails"));
        axle.Add<Spins>(static s => (s.Axis, s.DegreesPerSecond) = (Vector3.UnitZ, 14f));
        // This has to follow Sails.Build, which puts the renderers below the axle. The tower is
        // not below it and keeps its shadow.
        foreach (var part in axle.AllBelow<MeshRenderer>())
        {
            part.CastsShadow = false;
        }
    }
}
