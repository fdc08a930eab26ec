/*
 * Registers the models and particle effects of spells, ribbon strokes, a pom-pom and flashlights.
 * Things that are only a model go through AddThing; those with particles go through AddTemplate,
 * mostly by way of WithSpray, which pairs a model with a Spray. Positions come from loop indices:
 * Palette.Chance supplies irregular offsets, and a turn of 2.4 radians per step spreads parts over
 * a sphere.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Magic
{
    private static readonly Color Ice = Color.FromHex("#B5E6FA"), Frost = Color.FromHex("#E4F6FF");

    [CatalogueFamily("magic")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("Magic Cast Items/ICE_CORRIDOR", static m =>
        {
            for (int i = 0; i < 24; i++)
            {
                float side = i % 2 == 0 ? -1f : 1f;
                // Shards come in pairs, one per side: the integer division i / 2 gives both the
                // same z, from 0 to 4.62 in steps of 0.42.
                var foot = new Vector3(side * (0.8f + (Palette.Chance(i) * 0.2f)), 0f, i / 2 * 0.42f);
                // Adding 50 asks Chance for other numbers than the foot used, so a shard's height
                // isn't tied to its place.
                var lean = new Vector3(side * 0.18f, 0.55f + (Palette.Chance(i + 50) * 0.7f), 0.1f);
                m.Paint(Ice.Vary(i, 0.1f)).Rod(foot, foot + (lean * 0.75f), 0.13f, 6, 0.1f);
                // The tip starts with the radius 0.1 at which the lower part ends, then narrows to
                // a point.
                m.Paint(Frost).Rod(foot + (lean * 0.75f), foot + lean, 0.1f, 6, 0f);
            }

            for (int i = 0; i < 16; i++)
            {
                float size = 0.42f + (Palette.Chance(i + 20) * 0.16f);
                // The plates overlap, as they are wider than their distance of 0.32. Each is
                // therefore 0.0005 higher than the last, so that their tops don't share one plane
                // and flicker.
                m.Paint(Color.Lerp(Ice, Frost, 0.3f + (i % 3 * 0.2f)), Finish.Airy).Lathe(
                    new((i % 2 == 0 ? -0.3f : 0.3f) + ((Palette.Chance(i + 9) - 0.5f) * 0.2f), 0f, i * 0.32f),
                    [new(size, 0f), new(size * 0.9f, 0.02f + (i * 0.0005f)), new(0f, 0.022f + (i * 0.0005f))], 9);
            }
        });
        catalogue.AddThing("Magic Cast Items/ICE_TRAIL", static m =>
        {
            for (int i = 0; i < 10; i++)
            {
                float size = 0.24f + (Palette.Chance(i) * 0.16f);
                // The trail runs towards -z, while the corridor runs towards +z.
                m.Paint(Ice.Vary(i, 0.1f)).Lathe(new((Palette.Chance(i + 9) - 0.5f) * 0.4f, 0f, -i * 0.34f), [new(size, 0f), new(size * 0.9f, 0.03f), new(0f, 0.035f)], 7);
            }
        });
        catalogue.AddTemplate(
            "Magic Cast Items/SHIELD_NATURE",
            WithSpray(DrawLeaves, new Spray(Palette.LeafLight, Palette.Blossom.WithAlpha(0f))
            {
                PerSecond = 12f, Speed = 0.5f, Lift = 0f, LifeSeconds = 2f, StartBox = new(2f, 1f, 2f), Sign = Signs.Flower,
            }));
        catalogue.AddTemplate("Power Magic/MAGIC_PLASMA_BALL", WithSpray(
            static m =>
            {
                m.Paint(Palette.Sky, Finish.Glow).Ball(Vector3.Zero, 0.12f, 3);
                // The star's depth of 0.128 is a little more than the ball's radius of 0.12, so it
                // shows through the surface.
                Emblem.Draw(m.Paint(Palette.White, Finish.Glow), Emblem.Star, Vector3.Zero, 0.1f, 0.128f);
            },
            new Spray(Ice, Palette.Rose.WithAlpha(0f)) { PerSecond = 30f, Speed = 0.5f, SpreadDegrees = 180f, Lift = 0f, LifeSeconds = 0.6f, Size = 0.1f, Sign = Signs.Star }));

        foreach (var (name, color) in new[] { ("PINK", Palette.Rose), ("GREEN", Palette.LeafLight), ("BLUE", Palette.Sky), ("RED", Palette.Red) })
        {
            // The end colour is the same colour with zero alpha, so the sparks fade out without
            // changing hue.
            catalogue.AddTemplate("Stroke Items/STROKE_" + name, WithSpray(
                m => DrawRibbon(m, color), new Spray(color, color.WithAlpha(0f)) { PerSecond = 40f, Speed = 0.02f, Lift = 0f, LifeSeconds = 1.5f, Size = 0.07f, EndSize = 0.05f }));
        }

        // This effect has no model, so the spray's own Build serves as the template.
        catalogue.AddTemplate(
            "Stroke Items/STROKE_SLIDE",
            new Spray(Palette.White.WithAlpha(0.7f), Palette.White.WithAlpha(0f))
            {
                Glows = true, PerSecond = 90f, Speed = 2.4f, SpreadDegrees = 55f, Lift = -6f, LifeSeconds = 0.6f, Size = 0.02f, EndSize = 0.015f, StreakSeconds = 0.05f, StartBox = new(0.7f, 0f, 0.3f),
            }.Build);
        catalogue.AddThing("Stroke Items/POM_POM_PINK", static m =>
        {
            m.Rod(Palette.White, new(0f, -0.05f, 0f), new(0f, 0.06f, 0f), 0.013f, 12);
            for (int i = 0; i < 90; i++)
            {
                // Equal steps in y cover equal areas of a sphere, so the threads are spread
                // evenly. The half step keeps y between about 0.989 and -0.989, off the poles.
                float y = 1f - ((i + 0.5f) / 45f);
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                // The factor sqrt(1 - y * y) gives way a length of 1, so each thread is 0.13 long.
                var way = new Vector3(cos * MathF.Sqrt(1f - (y * y)), y, sin * MathF.Sqrt(1f - (y * y)));
                var middle = new Vector3(0f, 0.14f, 0f);
                m.Paint(i % 4 == 0 ? Palette.White : Palette.Rose.Vary(i, 0.12f)).Rod(middle, middle + (way * 0.13f), 0.008f, 5, 0.016f);
            }
        });
        foreach (string name in new[] { "FLASHLIGHT", "FLASHLIGHT_AI" })
        {
            var body = name == "FLASHLIGHT" ? Palette.Mustard : Palette.Teal;
            catalogue.AddThing("helperobjects/" + name, m =>
            {
                m.Rod(body, new(0f, 0f, -0.1f), new(0f, 0f, 0.08f), 0.02f, 16);
                m.Paint(Palette.Navy).Rod(new(0f, 0f, 0.07f), new(0f, 0f, 0.12f), 0.021f, 18, 0.037f);
                m.Rod(body, new(0f, 0f, 0.12f), new(0f, 0f, 0.135f), 0.04f, 18);
                // The glowing disc lies 0.001 in front of the ring's end at 0.135, so the ring
                // doesn't hide it.
                m.Paint(Palette.Lamp, Finish.Glow).Disc(new(0f, 0f, 0.136f), Vector3.UnitZ, 0.033f, 18);
                m.Paint(Palette.Coral).Ball(new(0f, 0.021f, 0.03f), new Vector3(0.007f, 0.005f, 0.012f), 2);
                m.Lamp(new Vector3(0f, 0f, 1.2f), 6f, 1f, nightOnly: false);
            });
        }
    }

    /// <summary>
    /// Returns a builder that puts the model and then the particles on the same object. The Prop is
    /// made once, at registration, and used again for each object built.
    /// </summary>
    private static Action<SceneObject> WithSpray(Action<Model> draw, Spray spray)
    {
        var prop = new Prop(draw);
        return it =>
        {
            prop.Build(it);
            spray.Build(it);
        };
    }

    /// <summary>
    /// Draws a white stick and a ribbon that makes three turns while it drifts 0.75 sideways and
    /// sinks by 0.15.
    /// </summary>
    private static void DrawRibbon(Model m, Color color)
    {
        m.Rod(Palette.White, new(0f, -0.06f, 0f), new(0f, 0.36f, 0f), 0.007f, 10);
        var last = new Vector3(0f, 0.36f, 0f);
        for (int i = 1; i <= 60; i++)
        {
            float part = i / 60f;
            var (sin, cos) = MathF.SinCos(part * MathF.Tau * 3f);
            // All offsets are zero at part 0, so the curve begins at the stick's tip. At step 10,
            // half a turn, it is at (0.125, 0.435, -0.1).
            var next = new Vector3((part * 0.75f) + (sin * 0.05f), 0.36f - (part * 0.15f) + ((1f - cos) * 0.05f), (cos - 1f) * 0.05f);
            // Each plate starts half the ribbon's height below the last point, which centres it on
            // the curve, and spans to the next point. Updating last afterwards joins the plates
            // end to end.
            m.Paint(color).Plate(last - new Vector3(0f, 0.018f, 0f), next - last, new(0f, 0.036f, 0f), new(0f, 0f, 0.003f));
            last = next;
        }
    }

    /// <summary>
    /// Spreads 44 leaves and flowers over a sphere of radius 1 whose centre is 1 above the origin,
    /// so it surrounds whatever stands there.
    /// </summary>
    private static void DrawLeaves(Model m)
    {
        for (int i = 0; i < 44; i++)
        {
            float y = 1f - ((i + 0.5f) / 22f);
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float wide = MathF.Sqrt(1f - (y * y));
            var at = new Vector3(cos * wide, 1f + y, sin * wide);
            // Each leaf gets a model of its own, because it is drawn flat at the origin and then
            // turned and moved as a whole.
            var leaf = new Model();
            Emblem.Draw(leaf.Paint(i % 3 == 0 ? Palette.LeafLight : Palette.Leaf.Vary(i)), i % 7 == 0 ? Emblem.Flower : Emblem.Drop, Vector3.Zero, 0.12f, 0.015f);
            // The angle comes from x and z, in degrees, so the leaves face outwards but stay
            // upright. Leaf 0 lies towards +x and gets 90.
            m.Put(leaf, at, MathF.Atan2(cos, sin) * 180f / MathF.PI);
        }
    }
}
