/*
 * Registers emotes, each a coloured sign in a white thought bubble. The local functions AddSign
 * and Add share one path: Add wraps a drawing action so that the sign is drawn around its own
 * origin and then put into the bubble. Signs come from Emblem outlines, from strokes laid by
 * Write, or from shapes placed by hand. HalfDepth is shared by them, so they stick out of the
 * bubble equally far on the whole.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Emotes
{
    /// <summary>
    /// Must stay above the bubble's half depth of 0.036, or the signs would sink into the white.
    /// </summary>
    private const float HalfDepth = 0.05f;

    [CatalogueFamily("emotes")]
    public static void AddTo(Catalogue catalogue)
    {
        AddSign("HEART", Palette.Coral, Emblem.Heart);
        AddSign("SAD", Palette.RoofBlue, Emblem.Drop);
        AddSign("HAPPY", Palette.Mustard, Emblem.Flower);
        AddSign("ANGER", Palette.Red, Emblem.Snow);
        // The points are in writing order, as Write joins each one to the one before.
        Add("CONFUSE", static m => Write(
            m, Palette.Teal, new(0f, -0.085f),
            [new(-0.055f, 0.045f), new(-0.04f, 0.085f), new(0f, 0.1f), new(0.042f, 0.085f), new(0.05f, 0.045f), new(0.02f, 0.01f), new(0f, -0.03f)]));
        Add("ATTENTION", static m => Write(m, Palette.Red, new(0f, -0.085f), [new(0f, 0.1f), new(0f, -0.03f)]));
        Add("SLEEPY", static m => Write(m, Palette.RoofBlue, null, [new(-0.055f, 0.075f), new(0.055f, 0.075f), new(-0.055f, -0.075f), new(0.055f, -0.075f)]));
        Add("MUSIC", static m => Write(m, Palette.BlossomDeep, new(-0.03f, -0.07f), [new(-0.005f, -0.07f), new(-0.005f, 0.09f), new(0.06f, 0.045f)]));
        Add("SCARED", static m =>
        {
            Emblem.Draw(m.Paint(Palette.Sky), Emblem.Drop, new(-0.055f, 0.02f, 0f), 0.07f, HalfDepth);
            Emblem.Draw(m.Paint(Palette.Sky), Emblem.Drop, new(0.055f, -0.02f, 0f), 0.06f, HalfDepth);
        });
        Add("ANGRY_BOT", static m =>
        {
            m.Paint(Palette.MetalDark).Block(new(-0.08f, -0.07f, -HalfDepth), new(0.08f, 0.06f, HalfDepth), 0.02f);
            m.Rod(Palette.MetalDark, new(0f, 0.05f, 0f), new(0f, 0.1f, 0f), 0.008f);
            m.Paint(Palette.Red).Ball(new(0f, 0.1f, 0f), 0.016f, 2);
            // The eyes go right through the head and stand out 0.006 on both sides, so they show
            // from front and back.
            m.Rod(Palette.Red, new(-0.035f, 0.01f, -HalfDepth - 0.006f), new(-0.035f, 0.01f, HalfDepth + 0.006f), 0.017f, 12);
            m.Rod(Palette.Red, new(0.035f, 0.01f, -HalfDepth - 0.006f), new(0.035f, 0.01f, HalfDepth + 0.006f), 0.017f, 12);
        });

        void AddSign(string name, Color color, Vector2[] sign) => Add(name, m => Emblem.Draw(m.Paint(color), sign, Vector3.Zero, 0.1f, HalfDepth));

        void Add(string name, Action<Model> draw) => catalogue.AddThing($"Splatter Items/EMO_{name}_SPLATTER", m =>
        {
            // A model of its own lets the sign be drawn around the origin and moved as a whole to
            // the bubble's centre at Y = 0.27.
            var sign = new Model();
            draw(sign);
            m.Put(sign, new(0f, 0.27f, 0f));
            m.Paint(Palette.White).Ball(new(0f, 0.27f, 0f), new Vector3(0.2f, 0.17f, 0.036f), 3);
            // Two ever smaller balls lead down and aside from the bubble, as its tail.
            m.Paint(Palette.White).Ball(new(-0.07f, 0.08f, 0f), new Vector3(0.032f, 0.028f, 0.026f), 2);
            m.Paint(Palette.White).Ball(new(-0.1f, 0.025f, 0f), new Vector3(0.018f, 0.016f, 0.015f), 2);
        });
    }

    /// <summary>Draws a stroke and a dot. Their X runs to the reader's right, the model's X to the reader's left.</summary>
    private static void Write(Model m, Color color, Vector2? dot, Vector2[] stroke)
    {
        // Flips X once for stroke and dot alike, so the callers can write points as they are read.
        // ConvertAll fills a new array and leaves the caller's untouched.
        var mirror = new Vector2(-1f, 1f);
        var line = Array.ConvertAll(stroke, p => p * mirror);
        for (int i = 0; i < line.Length; i++)
        {
            // A round peg at every point rounds the ends and bends. Its radius of 0.016 is half
            // the stroke's width of 0.032 below, so the two must change together.
            m.Rod(color, new(line[i], -HalfDepth), new(line[i], HalfDepth), 0.016f, 14);
            if (i > 0)
            {
                var (a, b) = (line[i - 1], line[i]);
                // Across the segment, at right angles to it and as long as the stroke is wide.
                // From (0.055, 0.075) to (-0.055, 0.075) it is (0, -0.032), and the plate starts
                // half of that before a. Two equal points in a row have no direction and would
                // break this.
                var side = Vector2.Normalize(new Vector2(a.Y - b.Y, b.X - a.X)) * 0.032f;
                m.Paint(color).Plate(new(a - (side / 2f), -HalfDepth), new(side, 0f), new(b - a, 0f), new(0f, 0f, HalfDepth * 2f));
            }
        }

        // Signs without a dot pass null and end with the stroke.
        if (dot is { } d)
        {
            m.Rod(color, new(d * mirror, -HalfDepth), new(d * mirror, HalfDepth), 0.023f, 16);
        }
    }
}
