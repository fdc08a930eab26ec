/*
 * Builds the sports car out of painted blocks, rods and balls. Make takes a coat and returns an
 * action that puts one car together: the chassis with its body, then lids, doors, wheels and seats
 * as children of the chassis, and the Car component last. DrawBody works in the chassis'
 * coordinates. DrawDoor and DrawWheel put the hinge or axle at zero, so that the part can turn
 * about its own origin.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>The model of the sports car. Each moving part is an object of its own, at its hinge or axle.</summary>
internal static class CarTemplate
{
    private static readonly Color Dark = Color.FromHex("#3B3048");

    public static Action<SceneObject> Make(RideCoat coat)
    {
        // The Props are made once for each call of Make, and the returned action builds every car
        // from these same ones.
        var body = new Prop(m => DrawBody(m, coat));
        var wheel = new Prop(DrawWheel);
        (string Name, Vector3 At, Prop Looks)[] lids =
        [
            ("Trunk", new(0f, 0.74f, -1.05f), new Prop(m => m.Paint(coat.Main).Block(new(-0.6f, -0.03f, -0.46f), new(0.6f, 0.05f, 0f), 0.03f))),
            ("Engine", new(0f, 0.74f, 0.5f), new Prop(m =>
            {
                m.Paint(coat.Main).Block(new(-0.62f, -0.03f, 0f), new(0.62f, 0.05f, 0.95f), 0.04f);
                m.Paint(coat.Second).Block(new(-0.1f, 0.045f, 0.04f), new(0.1f, 0.06f, 0.9f), 0.005f);
            })),
            ("LeftDoor", new(-0.76f, 0.28f, 0.42f), new Prop(m => DrawDoor(m, coat, -1f))),
            ("RightDoor", new(0.76f, 0.28f, 0.42f), new Prop(m => DrawDoor(m, coat, 1f))),
        ];
        return it =>
        {
            var chassis = it.AddChild("Chassis");
            body.Build(chassis);
            foreach (var (name, at, looks) in lids)
            {
                looks.Build(chassis.AddChild(name, at));
            }

            for (int i = 0; i < 4; i++)
            {
                // Wheels 0 and 1 are in front and 2 and 3 behind, with even numbers at negative x.
                // The height equals the tyre's radius of 0.3, so the tyres just touch y = 0.
                wheel.Build(chassis.AddChild($"Wheel {i}", new Vector3(i % 2 == 0 ? -0.7f : 0.7f, 0.3f, i < 2 ? 1f : -1f)));
            }

            Saddle.AddTo(chassis, new Vector3(-0.34f, 0.58f, -0.42f), 0, look: "");
            Saddle.AddTo(chassis, new Vector3(0.34f, 0.58f, -0.42f), 1, look: "");
            // Carrier.Saddles collects the seats at its first reading and keeps that list, so both
            // seats must be there before the Car can read it.
            it.Add(new Car { Coat = coat });
        };
    }

    private static void DrawBody(Model m, RideCoat coat)
    {
        var paint = coat.Main;
        m.Paint(paint.Shade(0.7f)).Block(new(-0.72f, 0.2f, -1.5f), new(0.72f, 0.34f, 1.55f), 0.06f);
        // This block ends at z = 0.42 and the next one at -0.95. The doors fill the gap: they hang
        // at 0.42 and reach back 1.36, to -0.94.
        m.Paint(paint).Block(new(-0.76f, 0.28f, 0.42f), new(0.76f, 0.72f, 1.6f), 0.16f);
        m.Paint(paint).Block(new(-0.76f, 0.28f, -1.58f), new(0.76f, 0.72f, -0.95f), 0.16f);
        m.Paint(coat.Second).Block(new(-0.78f, 0.3f, 1.5f), new(0.78f, 0.42f, 1.68f), 0.05f);
        m.Paint(coat.Second).Block(new(-0.78f, 0.3f, -1.66f), new(0.78f, 0.42f, -1.5f), 0.05f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.Wood).Block(new((side * 0.34f) - 0.27f, 0.36f, -0.72f), new((side * 0.34f) + 0.27f, 0.56f, -0.14f), 0.06f);
            m.Paint(Palette.WoodLight).Block(new((side * 0.34f) - 0.27f, 0.5f, -0.92f), new((side * 0.34f) + 0.27f, 1.08f, -0.74f), 0.08f);
            m.Paint(Palette.Cream, Finish.Glow).Ball(new(side * 0.52f, 0.58f, 1.58f), new Vector3(0.13f, 0.13f, 0.07f), 2);
            m.Paint(Palette.Red, Finish.Glow).Ball(new(side * 0.54f, 0.56f, -1.57f), new Vector3(0.11f, 0.07f, 0.04f), 2);
            m.Rod(coat.Second, new(side * 0.62f, 0.72f, 0.5f), new(side * 0.58f, 1.08f, 0.32f), 0.022f);
        }

        m.Lamp(new(0f, 0.7f, 4.4f), range: 7f, strength: 2f);
        m.Rod(coat.Second, new(-0.58f, 1.08f, 0.32f), new(0.58f, 1.08f, 0.32f), 0.022f);
        // The steering column and its wheel share x = -0.34 with seat 0, the driver's. Move them
        // together.
        m.Rod(Palette.Navy, new(-0.34f, 0.72f, 0.4f), new(-0.34f, 0.84f, 0.2f), 0.02f).Rod(Palette.Navy, new(-0.34f, 0.83f, 0.21f), new(-0.34f, 0.85f, 0.18f), 0.15f, 20);
        Emblem.Draw(m.Paint(Palette.Mustard), Emblem.Star, new(0f, 0.56f, 1.62f), 0.1f, 0.03f);
    }

    private static void DrawDoor(Model m, RideCoat coat, float side)
    {
        // The panel grows inwards from the hinge, and Min and Max keep the first corner the
        // smaller one. Side 1 gives x from -0.08 to 0.01, side -1 gives -0.01 to 0.08.
        m.Paint(coat.Main).Block(new(MathF.Min(0f, side * -0.07f) - 0.01f, 0f, -1.36f), new(MathF.Max(0f, side * -0.07f) + 0.01f, 0.44f, 0f), 0.03f);
        m.Paint(coat.Second).Block(new((side * 0.015f) - 0.012f, 0.3f, -1.2f), new((side * 0.015f) + 0.012f, 0.34f, -1f), 0.006f);
    }

    private static void DrawWheel(Model m)
    {
        // Each layer is narrower across but longer along the axle than the one before: 0.11,
        // 0.125, then 0.13 for the bolts. So each shows on both faces of the wheel.
        m.Rod(Dark, new(-0.11f, 0f, 0f), new(0.11f, 0f, 0f), 0.3f, 24).Rod(Palette.White, new(-0.125f, 0f, 0f), new(0.125f, 0f, 0f), 0.17f, 20);
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            m.Rod(Palette.Metal, new(-0.13f, sin * 0.1f, cos * 0.1f), new(0.13f, sin * 0.1f, cos * 0.1f), 0.025f, 8);
        }
    }
}
