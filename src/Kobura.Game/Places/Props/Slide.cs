/*
 * Draws a playground slide with its chute, ladder and roof, and places the ride on it. Draw makes
 * the shape, and the nested ride template hands its object to SlideRide, which moves the seat.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

public static class Slide
{
    private const string Ride = "props/slide-ride";

    public static readonly Prop Prop = new(Draw);

    [Template("props/slide")]
    public static void Build(SceneObject it) => Prop.Build(it);

    [Template(Ride)]
    public static void BuildRide(SceneObject it) => SlideRide.AddTo(it);

    private static void Draw(Model m)
    {
        m.Paint(Palette.Mustard).Plate(new Vector3(-0.28f, 1.4f, -0.1f), Vector3.UnitX * 0.56f, new Vector3(0f, -1.25f, 1.9f), new Vector3(0f, -0.05f, -0.03f));
        m.Post(Palette.Mustard, 0f, 0.11f, 2f, 0.56f, 0.05f, 0.5f);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Paint(Palette.Red).Plate(new Vector3(side * 0.3f, 1.32f, -0.1f), Vector3.UnitX * 0.04f * side, new Vector3(0f, -1.25f, 1.9f), new Vector3(0f, 0.24f, 0f));
            m.Post(Palette.Teal, side * 0.3f, 0f, -0.15f, 0.07f, 2f, 0.07f);
            m.Post(Palette.Teal, side * 0.3f, 0f, -0.65f, 0.07f, 2f, 0.07f);
            m.Post(Palette.Teal, side * 0.3f, 1.7f, -0.4f, 0.05f, 0.05f, 0.5f);
            m.Paint(Palette.Teal).Plate(new Vector3(side * 0.27f, 0f, -1.3f), Vector3.UnitX * 0.05f, new Vector3(0f, 1.4f, 0.65f), new Vector3(0f, 0.08f, 0f));
        }

        m.Post(Palette.Wood, 0f, 1.36f, -0.4f, 0.6f, 0.05f, 0.6f);
        // The steps follow the slanted rails: 0.107 back for each 0.23 up is the same slope as the
        // rails' 0.65 for 1.4.
        for (int i = 1; i < 6; i++)
        {
            m.Post(Palette.Wood, 0f, i * 0.23f, -1.3f + (i * 0.107f), 0.54f, 0.04f, 0.12f);
        }

        m.Paint(Palette.Red).Saddle(new Vector3(-0.45f, 2f, -0.8f), new Vector3(0.45f, 2.35f, 0f), 0.05f);
        // The ride sits at the slide's own origin, because SlideRide's seat points are measured
        // from there. If the chute's shape changes, those points have to change with it.
        m.Thing(Ride, default);
        m.Solid(new Vector3(-0.32f, 0f, -1.2f), new Vector3(0.32f, 1.35f, 0.4f));
    }
}
