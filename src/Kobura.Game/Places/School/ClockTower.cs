/*
 * Builds a square tower with a clock on all four sides, which Draw returns as a new Model.
 * Everything is placed around the tower's own centre at floor level. The dial and the window below
 * it are drawn once, in front of the +Z wall, and Draw turns that piece in steps of 90 degrees to
 * fill the other walls. The hands are a separate template, added to each turned piece.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static class ClockTower
{
    private const float HalfWidth = 2.3f;

    /// <summary>
    /// Dial, hour marks and hands take their centre from this height, so they move together.
    /// </summary>
    private const float FaceHeight = 4.1f;

    private static readonly Prop ClockFace = new(static m =>
    {
        float z = HalfWidth + 0.02f;
        m.Rod(Palette.Mustard, new Vector3(0f, FaceHeight, z - 0.1f), new Vector3(0f, FaceHeight, z + 0.1f), 1.45f, 28);
        m.Paint(Palette.White, Finish.Glow).Disc(new Vector3(0f, FaceHeight, z + 0.11f), Vector3.UnitZ, 1.28f, 28);
        for (int i = 0; i < 12; i++)
        {
            // The marks begin 0.005 in front of the white disc so that the two do not share a
            // plane. Every third one is twice as wide.
            HourMark(m, i * 30f, 1.02f, 1.2f, i % 3 == 0 ? 0.12f : 0.06f, z + 0.115f);
        }

        m.Rod(Palette.Mustard, new Vector3(0f, FaceHeight, z), new Vector3(0f, FaceHeight, z + 0.2f), 0.11f, 10);
        m.Post(Palette.Plaster, 0f, 0.7f, z, 1.2f, 1.3f, 0.16f, 0.05f);
        m.Paint(Palette.Sky, Finish.LitPane).Post(new Vector3(0f, 0.82f, z + 0.06f), 0.95f, 1.05f, 0.06f);
        m.Post(Palette.White, 0f, 0.82f, z + 0.1f, 0.07f, 1.05f, 0.04f);
        m.Post(Palette.White, 0f, 1.35f, z + 0.1f, 0.95f, 0.07f, 0.04f);
    });

    public static Model Draw()
    {
        var m = new Model();
        m.Post(Palette.Cream, 0f, 0f, 0f, HalfWidth * 2f, 5.9f, HalfWidth * 2f, 0.08f);
        m.Post(Palette.Brick, 0f, 0f, 0f, (HalfWidth * 2f) + 0.25f, 0.5f, (HalfWidth * 2f) + 0.25f, 0.05f);
        m.Post(Palette.Peach, 0f, 2.2f, 0f, (HalfWidth * 2f) + 0.22f, 0.2f, (HalfWidth * 2f) + 0.22f, 0.04f);
        m.Post(Palette.Peach, 0f, 5.8f, 0f, (HalfWidth * 2f) + 0.5f, 0.3f, (HalfWidth * 2f) + 0.5f, 0.06f);
        foreach (float x in (ReadOnlySpan<float>)[-HalfWidth, HalfWidth])
        {
            foreach (float z in (ReadOnlySpan<float>)[-HalfWidth, HalfWidth])
            {
                m.Post(Palette.Plaster, x, 0f, z, 0.5f, 5.9f, 0.5f, 0.05f);
            }
        }

        Vector2[] roof = [new(3.75f, 6.1f), new(3f, 6.7f), new(1.9f, 7.9f), new(0.9f, 9.3f), new(0.14f, 10.6f), new(0.1f, 11.2f)];
        // Four sides make the lathe a pyramid. Put supplies the 45 degree turn, so the roof has to
        // be a model of its own. Its profile starts at 6.1, the top of the cornice (5.8 + 0.3).
        m.Put(Turned(d => d.Lathe(Vector3.Zero, roof, 4), Palette.Roof), Vector3.Zero, 45f);
        m.Paint(Palette.Mustard).Ball(new Vector3(0f, 11.3f, 0f), 0.24f, 2);
        for (int i = 0; i < 4; i++)
        {
            var face = new Model().Put(ClockFace, Vector3.Zero);
            // The marks reach out to 2.32 + 0.115 + 0.02 = 2.455, so the hands at 2.3 + 0.16 =
            // 2.46 just clear them.
            face.Thing(ClockHands.Template, new Vector3(0f, FaceHeight, HalfWidth + 0.16f), scale: 1.05f);
            m.Put(face, Vector3.Zero, i * 90f);
        }

        m.SolidPost(Vector3.Zero, HalfWidth * 2.1f, 6f, HalfWidth * 2.1f);
        return m;
    }

    private static Model Turned(Action<Shapes.Draft> draw, Color color)
    {
        var model = new Model();
        draw(model.Paint(color));
        return model;
    }

    private static void HourMark(Model m, float angle, float from, float to, float width, float z)
    {
        // Seen from the front, X runs to the left.
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180f);
        // Points outwards from the centre: at 90 degrees it is (-1, 0, 0), the viewer's right, so
        // angles run clockwise.
        var along = new Vector3(-sin, cos, 0f);
        var across = new Vector3(cos, sin, 0f) * width;
        m.Paint(Palette.Navy).Plate(
            new Vector3(0f, FaceHeight, z) + (along * from) - (across / 2f), along * (to - from), across, Vector3.UnitZ * 0.02f);
    }
}
