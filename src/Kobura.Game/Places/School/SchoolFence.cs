/*
 * Provides the school's boundary: Gate is a fixed prop around its own origin, with its front
 * towards -Z, and Draw adds a stretch of fence between two points on the ground to a model
 * supplied by the caller. The two share no state and can be used separately.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static class SchoolFence
{
    public static readonly Prop Gate = new(static m =>
    {
        for (int side = -1; side <= 1; side += 2)
        {
            float x = side * 3.7f;
            m.Post(Palette.Brick, x, 0f, 0f, 1f, 0.4f, 1f, 0.04f);
            m.Post(Palette.Cream, x, 0.4f, 0f, 0.8f, 2f, 0.8f, 0.04f);
            m.Post(Palette.Roof, x, 2.4f, 0f, 1.05f, 0.16f, 1.05f, 0.05f);
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(x, 2.78f, 0f), 0.23f, 2);
            m.Lamp(new Vector3(x, 2.8f, -0.6f), 7f, 0.9f);
            m.SolidPost(new Vector3(x, 0f, 0f), 0.9f, 2.5f, 0.9f);

            for (int i = 0; i < 9; i++)
            {
                // The gate's wings stand open, running back along Z from 0.6 to 3 and leaving 6.7
                // m between them. The sine curves their top, from 1.45 m at the ends to 1.65 m in
                // the middle.
                m.Post(Palette.Teal, x - (side * 0.35f), 0.1f, 0.6f + (i * 0.3f), 0.04f, 1.45f + (0.2f * MathF.Sin(i / 8f * MathF.PI)), 0.04f);
            }

            m.Post(Palette.Teal, x - (side * 0.35f), 0.25f, 1.8f, 0.05f, 0.07f, 2.5f);
            m.Post(Palette.Teal, x - (side * 0.35f), 1.35f, 1.8f, 0.05f, 0.07f, 2.5f);
            m.SolidPost(new Vector3(x - (side * 0.35f), 0f, 1.8f), 0.1f, 2.5f, 2.5f, isOpen: true);
        }

        m.Post(Palette.Navy, -3.7f, 1.2f, -0.41f, 0.5f, 0.6f, 0.04f, 0.015f);
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            // The sign's face is at Z -0.43. Petals at -0.435 and the centre at -0.44 lie in front
            // of it in that order.
            m.Paint(Palette.Blossom).Disc(new Vector3(-3.7f + (sin * 0.1f), 1.5f + (cos * 0.1f), -0.435f), -Vector3.UnitZ, 0.075f, 10);
        }

        m.Paint(Palette.Mustard).Disc(new Vector3(-3.7f, 1.5f, -0.44f), -Vector3.UnitZ, 0.05f, 10);
    });

    public static void Draw(Model m, Vector2 from, Vector2 to)
    {
        // The points' Y is the world's Z. They must differ, as the direction is found by dividing
        // by the length.
        var start = new Vector3(from.X, 0f, from.Y);
        var way = new Vector3(to.X - from.X, 0f, to.Y - from.Y);
        float length = way.Length();
        var along = way / length;
        // A level vector at right angles to the fence: for a fence along +X it is -Z. Plates start
        // half their thickness to one side, which centres them on the line.
        var across = new Vector3(along.Z, 0f, -along.X);
        m.Paint(Palette.Brick).Plate(start - (across * 0.14f), way, Vector3.UnitY * 0.4f, across * 0.28f);
        m.Paint(Palette.Stone).Plate(start - (across * 0.18f) + (Vector3.UnitY * 0.4f), way, Vector3.UnitY * 0.07f, across * 0.36f);
        m.Paint(Palette.Teal).Plate(start - (across * 0.02f) + (Vector3.UnitY * 1.2f), way, Vector3.UnitY * 0.05f, across * 0.04f);
        // Rounding down spreads posts evenly to both ends: 10 m gives 23 gaps of 0.435 m. The
        // fence must be at least 0.42 m long, or there is no gap to divide by.
        int posts = (int)(length / 0.42f);
        for (int i = 0; i <= posts; i++)
        {
            var at = start + (way * ((float)i / posts));
            if (i % 8 == 0)
            {
                m.Post(Palette.Cream, at.X, 0.4f, at.Z, 0.24f, 1f, 0.24f, 0.03f);
            }
            else
            {
                m.Paint(Palette.Teal).Rod(at + (Vector3.UnitY * 0.45f), at + (Vector3.UnitY * 1.35f), 0.02f, 4, 0.008f);
            }
        }

        // A solid is given by its centre, so 1.25 m up with a height of 2.5 m puts it on the
        // ground. The length is its Z size, which the rotation turns along the fence.
        m.Solids.Add(new Solid(start + (way / 2f) + (Vector3.UnitY * 1.25f), new Vector3(0.3f, 2.5f, length), Angles.Look(along), IsSeeThrough: true));
    }
}
