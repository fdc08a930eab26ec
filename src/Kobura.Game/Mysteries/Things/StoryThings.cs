/*
 * Builds the small story things from the table "things" and registers them in the catalogue under
 * "mysteries/" and the block's name. Draw picks a block's shape, calls it with two colours and has
 * Write put the lines for front, back and underside onto it. The shapes lie around the origin with
 * the front towards +Z, and the depths and heights in Draw depend on their measures, so both must
 * change together. A photo also gets its picture from OldPhoto, and Gallery shows both sides of
 * each thing.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Story;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Mysteries;

/// <summary>Small things from the table "things", which the player can turn in the hands.</summary>
internal static class StoryThings
{
    /// <summary>
    /// Also sets the distance between lines, 1.9 * 0.013 = 0.0247, which stays the same when long
    /// lines make the letters smaller.
    /// </summary>
    private const float MostLetterHeightMetres = 0.013f;

    // Models leave out tiny triangles, of which small letters consist. So the letters are built larger and then scaled down.
    private const float DrawingScale = 24f;

    /// <summary>
    /// The keys are the words in a block's "hand"; one that is missing here makes Draw throw.
    /// </summary>
    private static readonly Dictionary<string, Handwriting> Handwritings = new()
    {
        ["Emi"] = new(Lean: -0.1f, WidthFactor: 1.14f, SizeFactor: 1.12f, GapShare: 0.03f, UnevennessShare: 0.045f, HasFeltPen: true),
        ["Haru"] = new(Lean: 0f, WidthFactor: 0.86f, SizeFactor: 0.84f, GapShare: 0.11f, UnevennessShare: 0f, IsCapitalsOnly: true),
        ["Jiro"] = new(Lean: 0.42f, WidthFactor: 0.84f, SizeFactor: 1.18f, GapShare: -0.015f, UnevennessShare: 0.075f, RiseShare: 0.07f),
        ["Mei"] = new(Lean: 0.1f, WidthFactor: 1.2f, SizeFactor: 0.84f, GapShare: 0.075f, UnevennessShare: 0.02f, RiseShare: -0.02f),
        ["Natsu"] = new(Lean: -0.2f, WidthFactor: 0.9f, SizeFactor: 1.15f, GapShare: 0.02f, UnevennessShare: 0.12f, RiseShare: 0.04f, HasFeltPen: true),
        ["Teacher"] = new(Lean: 0.3f, WidthFactor: 1.05f, SizeFactor: 1.5f, UnevennessShare: 0.01f, RiseShare: 0.12f, HasFeltPen: true),
    };

    /// <summary>
    /// Each shape gets the model, the main colour and the trim colour. The key is the word in a
    /// block's "shape", and a new shape whose front isn't near the default depth needs a case in
    /// Draw as well.
    /// </summary>
    private static readonly Dictionary<string, Action<Model, Color, Color>> Shapes = new()
    {
        ["paper"] = static (m, main, _) => Sheet(m, main, 0.17f, 0.23f),
        ["letter"] = static (m, main, _) =>
        {
            Sheet(m, main, 0.19f, 0.15f);
            // Creases 0.025 above and below the middle divide the 0.15 high sheet into three parts
            // of 0.05.
            Crease(m, main, 0.19f, 0.025f);
        },
        ["song"] = static (m, main, trim) =>
        {
            Sheet(m, main, 0.17f, 0.23f);
            Crease(m, main, 0.17f, 0.05f);

            const float StaffLineGap = 0.0045f, LowestStaffLineY = 0.066f, StaffZ = 0.0025f;
            for (int line = 0; line < 5; line++)
            {
                // StaffZ is the front of the sheet, so half of each thin rod stands out. The five
                // lines lie between 0.066 and 0.084, in the upper part of the sheet, which leaves
                // the middle to the words.
                m.Rod(trim, new(-0.07f, LowestStaffLineY + (line * StaffLineGap), StaffZ), new(0.07f, LowestStaffLineY + (line * StaffLineGap), StaffZ), 0.0004f, 4);
            }

            ReadOnlySpan<int> tune = [0, 2, 4, 3, 5, 4, 2, 0];
            for (int i = 0; i < tune.Length; i++)
            {
                // The tune counts half gaps from the lowest line: 0 sits on it, 3 between the
                // second and third line, 4 on the third. The notes go from x 0.06 down to -0.059,
                // which is left to right for the reader.
                var head = new Vector3(0.06f - (i * 0.017f), LowestStaffLineY + (tune[i] * StaffLineGap / 2f), StaffZ);
                m.Rod(trim, head, head + (Vector3.UnitZ * 0.0008f), 0.0027f, 14)
                    .Rod(trim, head - new Vector3(0.0024f, 0f, 0f), head + new Vector3(-0.0024f, 0.015f, 0f), 0.0005f, 4);
            }
        },
        ["card"] = static (m, main, trim) =>
        {
            Sheet(m, main, 0.2f, 0.13f);
            // The stripe is 0.006 deep and the sheet 0.005, so it stands out on both sides.
            m.Post(trim, 0f, -0.062f, 0f, 0.196f, 0.012f, 0.006f);
        },
        ["plan"] = static (m, main, trim) =>
        {
            Sheet(m, main, 0.17f, 0.23f);

            for (int i = 0; i < 8; i++)
            {
                // The eighth station falls on the first again, which closes the ring. The ring
                // lies between y 0.003 and 0.087, and Draw puts the words below it at -0.055.
                Vector3 here = Station(i), next = Station(i + 1);
                m.Rod(trim, here, next, 0.0015f, 5).Rod(trim, here, here + (Vector3.UnitZ * 0.0015f), 0.0065f, 14);
            }

            static Vector3 Station(int i) => new(0.055f * MathF.Cos(i * MathF.Tau / 8f), 0.045f + (0.042f * MathF.Sin(i * MathF.Tau / 8f)), 0.003f);
        },
        ["roller"] = static (m, main, trim) =>
        {
            // Each narrower rod is longer than the one around it, 0.044, 0.052 and 0.056, so that
            // all three show as rings at both ends.
            m.Rod(main, new(0f, 0f, -0.022f), new(0f, 0f, 0.022f), 0.05f, 28).Rod(trim, new(0f, 0f, -0.026f), new(0f, 0f, 0.026f), 0.016f, 16)
                .Rod(Palette.MetalDark, new(0f, 0f, -0.028f), new(0f, 0f, 0.028f), 0.006f, 10);
        },
        ["leaf"] = static (m, main, trim) =>
        {
            Sheet(m, main, 0.2f, 0.13f);
            m.Paint(trim).Ball(new(0f, 0.018f, 0.003f), new Vector3(0.062f, 0.019f, 0.003f), 3);
            // The rod rises towards the middle to stay before the bulge of the leaf: at x = 0 its
            // front is at about 0.0064, the leaf's at 0.006.
            m.Rod(trim.Shade(0.75f), new(-0.085f, 0.01f, 0.0035f), new(0.05f, 0.018f, 0.0055f), 0.0016f, 5);
        },
        ["envelope"] = static (m, main, trim) =>
        {
            m.Post(main, 0f, -0.07f, 0f, 0.22f, 0.14f, 0.008f, 0.002f);
            // The flap and the seal are on the back, at negative z, so the front stays free for an
            // address. Draw puts lines on the back below the seal.
            m.Rod(trim, new(-0.1f, 0.062f, -0.005f), new(0f, -0.005f, -0.007f), 0.0025f, 5).Rod(trim, new(0.1f, 0.062f, -0.005f), new(0f, -0.005f, -0.007f), 0.0025f, 5);
            m.Paint(trim).Ball(new(0f, -0.006f, -0.008f), new Vector3(0.014f, 0.014f, 0.004f), 2);
        },
        ["book"] = static (m, main, trim) =>
        {
            // The pages are moved by 0.004 and so stick out 0.003 at the -X edge, opposite the
            // spine. Above and below they end 0.006 inside the cover.
            m.Post(main, 0f, -0.115f, 0f, 0.17f, 0.23f, 0.034f, 0.005f).Post(Palette.Cream, -0.004f, -0.109f, 0f, 0.168f, 0.218f, 0.026f);
            // The band reaches to a depth of 0.018, just under the 0.0185 at which Draw writes.
            // The words are also moved by 0.009 away from it.
            m.Post(trim, 0.07f, -0.115f, 0f, 0.012f, 0.23f, 0.036f);
        },
        ["photo"] = static (m, _, _) => Sheet(m, Palette.White, OldPhoto.WidthMetres + 0.024f, OldPhoto.HeightMetres + 0.03f),
        ["crane"] = static (m, main, trim) =>
        {
            // The folds of each side: wing, lower and upper body, neck, tail and head.
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                Fold(m, trim, new(0f, 0f, 0.035f), new(0f, 0f, -0.035f), new(side * 0.11f, 0.055f, -0.005f));
                // The lower and the upper fold share the edge at y -0.012, and at x = 0 both touch
                // those of the other side, so the four make one body.
                Fold(m, main, new(side * 0.012f, -0.012f, 0.045f), new(side * 0.012f, -0.012f, -0.045f), new(0f, -0.045f, 0f));
                Fold(m, main, new(side * 0.012f, -0.012f, 0.045f), new(side * 0.012f, -0.012f, -0.045f), new(0f, 0.022f, 0f));
                Fold(m, main, new(side * 0.009f, -0.015f, 0.04f), new(0f, -0.035f, 0.02f), new(0f, 0.065f, 0.1f));
                Fold(m, main, new(side * 0.009f, -0.015f, -0.04f), new(0f, -0.035f, -0.02f), new(0f, 0.06f, -0.115f));
                Fold(m, main.Shade(0.9f), new(side * 0.004f, 0.052f, 0.094f), new(0f, 0.066f, 0.1f), new(0f, 0.04f, 0.13f));
            }
        },
        ["tin"] = static (m, main, trim) =>
        {
            // The profile lists radius and height from the base upwards, and begins and ends at
            // radius 0 to close bottom and top. The step from 0.065 to 0.068 is the edge of the
            // lid.
            m.Paint(main).Lathe(
                new(0f, -0.05f, 0f),
                [default, new(0.062f, 0f), new(0.065f, 0.006f), new(0.065f, 0.07f), new(0.068f, 0.072f), new(0.068f, 0.095f), new(0.06f, 0.1f), new(0f, 0.1f)], 24);
            // With 0.0665 the band is wider than the wall but narrower than the lid.
            m.Rod(trim, new(0f, 0f, 0f), new(0f, 0.006f, 0f), 0.0665f, 24);
        },
        ["cup"] = static (m, main, trim) =>
        {
            // The profile climbs the outside to the rim at 0.09 and comes back down inside to a
            // floor at 0.012, so the cup is hollow.
            m.Paint(main).Lathe(
                new(0f, -0.045f, 0f),
                [default, new(0.036f, 0f), new(0.042f, 0.01f), new(0.045f, 0.09f), new(0.039f, 0.09f), new(0.036f, 0.012f), new(0f, 0.012f)], 24);
            // Each rod of the handle begins where the one before ends, and the last leads back to
            // the wall.
            m.Rod(trim, new(0.042f, 0.022f, 0f), new(0.068f, 0.012f, 0f), 0.006f, 8).Rod(trim, new(0.068f, 0.012f, 0f), new(0.062f, -0.02f, 0f), 0.006f, 8)
                .Rod(trim, new(0.062f, -0.02f, 0f), new(0.042f, -0.026f, 0f), 0.006f, 8);
        },
        ["wheel"] = static (m, main, trim) =>
        {
            m.Rod(main, new(0f, 0f, -0.009f), new(0f, 0f, 0.009f), 0.07f, 24).Rod(trim, new(0f, 0f, -0.014f), new(0f, 0f, 0.014f), 0.018f, 14);
            for (int i = 0; i < 14; i++)
            {
                // The teeth are balls centred at 0.072, just outside the disc's radius of 0.07, so
                // about half of each stands out.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14f);
                m.Paint(main).Ball(new(sin * 0.072f, cos * 0.072f, 0f), new Vector3(0.011f, 0.011f, 0.009f), 1);
            }
        },
        ["brush"] = static (m, main, trim) =>
        {
            // Handle, metal and tip follow each other without a gap, at the heights 0.05 and
            // 0.075.
            m.Rod(main, new(0f, -0.11f, 0f), new(0f, 0.05f, 0f), 0.007f, 10).Rod(Palette.Metal, new(0f, 0.05f, 0f), new(0f, 0.075f, 0f), 0.0095f, 10);
            m.Paint(trim).Rod(new(0f, 0.075f, 0f), new(0f, 0.12f, 0f), 0.0095f, 10, 0.002f);
        },
        ["fork"] = static (m, main, trim) =>
        {
            // Stem, crosspiece and prongs have the same radius and meet at y -0.02, so the joints
            // show no step.
            m.Rod(main, new(0f, -0.09f, 0f), new(0f, -0.02f, 0f), 0.006f, 10).Rod(main, new(-0.018f, -0.02f, 0f), new(0.018f, -0.02f, 0f), 0.006f, 10);
            m.Rod(main, new(-0.018f, -0.02f, 0f), new(-0.018f, 0.09f, 0f), 0.006f, 10).Rod(main, new(0.018f, -0.02f, 0f), new(0.018f, 0.09f, 0f), 0.006f, 10);
            m.Paint(trim).Ball(new(0f, -0.092f, 0f), 0.01f, 2);
        },
        ["jar"] = static (m, main, trim) =>
        {
            m.Paint(main).Lathe(new(0f, -0.06f, 0f), [default, new(0.04f, 0f), new(0.047f, 0.008f), new(0.047f, 0.085f), new(0.036f, 0.1f), new(0f, 0.1f)], 22);
            // The lid starts at y 0.04, where the body ends (-0.06 + 0.1), and is 0.002 wider than
            // its neck.
            m.Rod(trim, new(0f, 0.04f, 0f), new(0f, 0.06f, 0f), 0.038f, 22);
        },
        ["bell"] = static (m, main, trim) =>
        {
            // The underside starts 0.006 above the rim's level, which makes it arch inwards a
            // little.
            m.Paint(main).Lathe(new(0f, -0.06f, 0f), [new(0f, 0.006f), new(0.05f, 0f), new(0.043f, 0.012f), new(0.034f, 0.05f), new(0.014f, 0.072f), new(0f, 0.075f)], 22);
            // The handle starts inside the body, whose top is at y 0.015, so no gap can show
            // between them.
            m.Rod(trim, new(0f, 0.01f, 0f), new(0f, 0.085f, 0f), 0.009f, 10);
        },
        ["box"] = static (m, main, trim) =>
            m.Post(main, 0f, -0.05f, 0f, 0.16f, 0.085f, 0.11f, 0.006f).Post(trim, 0f, 0.012f, 0f, 0.168f, 0.03f, 0.118f, 0.006f)
                .Post(Palette.Mustard, 0f, 0f, 0.058f, 0.022f, 0.028f, 0.006f, 0.003f),
        ["parcel"] = static (m, main, trim) =>
        {
            // The label stands out by 0.0005 and reaches from y -0.04 to -0.014; Draw writes at
            // -0.028, near its middle.
            m.Post(main, 0f, -0.05f, 0f, 0.16f, 0.1f, 0.11f, 0.008f).Post(Palette.Cream, 0f, -0.04f, 0.0545f, 0.1f, 0.026f, 0.002f);

            foreach (float x in (ReadOnlySpan<float>)[-0.06f, 0.06f])
            {
                // The string is a frame 0.104 high and 0.114 deep around a parcel of 0.1 and 0.11,
                // so 0.002 stand out on each side. The knots below sit where it crosses the string
                // around the middle.
                m.Post(trim, x, -0.052f, 0f, 0.004f, 0.104f, 0.114f, 0.001f);
                m.Paint(trim).Ball(new(x, 0.014f, 0.058f), 0.006f, 2);
                m.Paint(trim).Ball(new(x, 0.053f, 0f), 0.006f, 2);
            }

            m.Post(trim, 0f, 0.012f, 0f, 0.164f, 0.004f, 0.114f, 0.001f);
        },
        ["whistle"] = static (m, main, trim) =>
        {
            m.Rod(main, new(-0.013f, 0f, 0f), new(0.013f, 0f, 0f), 0.022f, 24).Rod(Palette.MetalDark, new(-0.0135f, 0f, 0f), new(0.0135f, 0f, 0f), 0.007f, 12);
            m.Post(main, 0f, 0.008f, 0.03f, 0.024f, 0.014f, 0.056f, 0.002f).Post(Palette.MetalDark, 0f, 0.0205f, 0.016f, 0.017f, 0.003f, 0.008f);

            m.Rod(Palette.MetalDark, new(-0.003f, 0f, -0.027f), new(0.003f, 0f, -0.027f), 0.007f, 12);
            for (int i = 0; i < 12; i++)
            {
                // The twelfth point equals the first, so the cord is a closed loop, from y -0.005
                // down to -0.073.
                m.Rod(trim, Cord(i), Cord(i + 1), 0.0022f, 6);
            }

            static Vector3 Cord(int i) => new(0.01f * MathF.Sin(i * MathF.Tau / 12f), -0.005f - (0.034f * (1f - MathF.Cos(i * MathF.Tau / 12f))), -0.03f);
        },
        ["biscuit"] = static (m, main, trim) =>
        {
            m.Rod(main, new(0f, 0f, -0.006f), new(0f, 0f, 0.006f), 0.042f, 28).Rod(main.Shade(1.08f), new(0f, 0f, -0.0075f), new(0f, 0f, 0.0075f), 0.036f, 28);
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0f, 0.002f), (0.019f, 0.013f), (-0.017f, 0.017f), (0.013f, -0.02f), (-0.02f, -0.011f), (0.001f, 0.027f)])
            {
                m.Paint(trim).Ball(new(x, y, 0.0075f), new Vector3(0.005f, 0.004f, 0.0025f), 2);
                // The back repeats each crumb with x reversed, so the pattern looks alike from
                // both sides.
                m.Paint(trim).Ball(new(-x, y, -0.0075f), new Vector3(0.004f, 0.005f, 0.0025f), 2);
            }
        },
        ["spoon"] = static (m, main, trim) =>
        {
            m.Rod(main, new(0f, -0.035f, 0f), new(0f, 0.08f, 0f), 0.0035f, 10);
            m.Paint(main).Ball(new(0f, -0.055f, 0f), new Vector3(0.019f, 0.028f, 0.006f), 3);
            // The darker ball is smaller but lies further forward: its front at 0.0075 passes the
            // 0.006 of the bowl, while its back stays inside. So it shows on the front only, as a
            // hollow.
            m.Paint(main.Shade(0.8f)).Ball(new(0f, -0.055f, 0.0035f), new Vector3(0.014f, 0.022f, 0.004f), 3);
            m.Rod(trim, new(0f, 0.076f, 0f), new(0.03f, 0.1f, 0f), 0.0015f, 5).Rod(trim, new(0.03f, 0.1f, 0f), new(0.05f, 0.07f, 0.004f), 0.0015f, 5);
        },
        ["twine"] = static (m, main, trim) =>
        {
            m.Paint(main).Ball(Vector3.Zero, 0.05f, 3);
            for (int i = 0; i < 7; i++)
            {
                // The lower ends are 0.012 apart and the upper ones 0.01, so the strands lean and
                // draw closer together.
                m.Rod(trim, new(-0.036f + (i * 0.012f), -0.034f, 0.02f), new(-0.022f + (i * 0.01f), 0.036f, 0.022f), 0.003f, 5);
            }

            m.Rod(trim, new(0.03f, -0.04f, 0f), new(0.11f, -0.05f, 0.02f), 0.003f, 5);
        },
        ["medal"] = static (m, main, trim) =>
        {
            m.Rod(main, new(0f, -0.03f, -0.004f), new(0f, -0.03f, 0.004f), 0.042f, 24);
            // Ribbons of 0.022 with centres 0.024 apart leave a narrow gap. They start at y 0.008,
            // under the disc's upper edge at 0.012, so they seem to hang together.
            m.Post(trim, -0.012f, 0.008f, 0f, 0.022f, 0.08f, 0.004f).Post(trim.Shade(0.85f), 0.012f, 0.008f, 0f, 0.022f, 0.08f, 0.004f);
        },
        ["plank"] = static (m, main, trim) =>
            m.Post(main, 0f, -0.045f, 0f, 0.26f, 0.09f, 0.016f, 0.004f).Post(trim, -0.115f, -0.045f, 0f, 0.01f, 0.09f, 0.018f)
                .Post(trim, 0.115f, -0.045f, 0f, 0.01f, 0.09f, 0.018f),
    };

    [CatalogueFamily("things of the mysteries")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var entry in TextTable.Read("things", "mysteries").Blocks)
        {
            string path = "mysteries/" + entry.Name;
            // A photo needs a template, because its picture is a child object with a texture,
            // which a drawn model alone can't hold.
            if (entry["shape"] != "photo")
            {
                catalogue.AddThing(path, m => Draw(m, entry));
                continue;
            }

            var paper = new Prop(m => Draw(m, entry));
            catalogue.AddTemplate(path, it =>
            {
                paper.Build(it);
                OldPhoto.Show(it);
            });
        }
    }

    [Template("gallery-mystery-things")]
    public static void Gallery(SceneObject it)
    {
        int i = 0;
        foreach (var entry in TextTable.Read("things", "mysteries").Blocks)
        {
            for (int side = 0; side < 2; side++)
            {
                var thing = it.World.Spawn("mysteries/" + entry.Name, default, Angles.ToRotation(0f, side * 180f, 0f));
                thing.Transform.SetParent(it.Transform, keepWorld: false);
                // A band holds 16 things and takes two rows, fronts above and backs below. For the
                // thing with i = 17 and side 1, x is (1 - 7.5) * 0.27 = -1.755, and the row 1 * 2
                // + 1 = 3 gives y = 2.2 - 0.81 = 1.39.
                thing.Transform.LocalPosition = new(((i % 16) - 7.5f) * 0.27f, 2.2f - (((i / 16 * 2) + side) * 0.27f), 0f);
            }

            i++;
        }
    }

    private static void Draw(Model m, TextBlock entry)
    {
        // The first colour is required, the second optional. A name that Kit doesn't know gives
        // cream or coral.
        string[] colors = entry["color"].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var shape = Shapes.GetValueOrDefault(entry["shape"]) ?? throw new FormatException($"[{entry.Name}] has a shape that doesn't exist");
        shape(m, Kit.Color(colors[0]) ?? Palette.Cream, Kit.Color(colors.ElementAtOrDefault(1) ?? "") ?? Palette.Coral);
        // Distance of the writing from the middle, a little beyond the surface on which it stands:
        // the wheel's hub ends at 0.014 and gets 0.0145, the plank's wood at 0.008 and gets
        // 0.0085. A smaller value would hide the letters inside the thing.
        float deep = entry["shape"] switch
        {
            "book" => 0.0185f,
            "box" or "parcel" => 0.061f,
            "tin" or "jar" or "cup" => 0.068f,
            "wheel" => 0.0145f,
            "plank" => 0.0085f,
            _ => 0.006f,
        };
        // DefaultIfEmpty leaves at least one ink, and likewise one hand below; the remainders by
        // which they are chosen would otherwise divide by zero.
        Color[] ink = [.. entry["ink"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static i => Kit.Color(i) ?? Palette.Navy).DefaultIfEmpty(Palette.Navy)];
        // A "-" stands for a line without a handwriting, so it can take a turn among the named
        // writers.
        Handwriting?[] hands = [.. entry["hand"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static h => h == "-" ? null : Handwritings[h]).DefaultIfEmpty(null)];

        float aside = entry["shape"] == "book" ? 0.009f : 0f;
        // Greatest width of a line. For the letter, 0.172 of the sheet's 0.19 leaves a margin of
        // 0.009 on each side.
        float room = entry["shape"] switch { "book" => 0.128f, "letter" => 0.172f, _ => 0.15f };
        Write(
            m, entry.All("front"),
            new Vector3(-aside, entry["shape"] switch { "box" or "parcel" => -0.028f, "leaf" => -0.036f, "plan" => -0.055f, _ => 0f }, deep),
            0f, ink, room, hands);

        // The writers take turns line by line, and the back continues where the front ends.
        int turned = entry.All("front").Count();
        // The half turn reverses x and z, so an aside of 0.009 ends at -0.009 as on the front, and
        // the words keep clear of the book's band here too.
        Write(m, entry.All("back"), new Vector3(aside, entry["shape"] == "envelope" ? -0.044f : 0f, deep), 180f, From(ink), room, From(hands));

        // The cup's base is at -0.045 and the tin's at -0.05, so the words lie 0.0005 below it.
        var (foot, broad) = entry["shape"] == "cup" ? (-0.0455f, 0.058f) : (-0.0505f, 0.075f);
        Write(m, entry.All("under"), Vector3.Zero, 0f, ink, broad, hands, foot);

        // Shifts the list by the number of front lines: after three lines by two writers in turn,
        // the back starts with index 3 % 2 = 1, the second writer.
        T[] From<T>(T[] all) => [.. all.Select((_, i) => all[(i + turned) % all.Length])];
    }

    /// <param name="foot">Height of the underside on which the lines are written; null for the front or the back.</param>
    private static void Write(Model m, IEnumerable<string> lines, Vector3 at, float yaw, Color[] ink, float room, Handwriting?[] hands, float? foot = null)
    {
        string[] all = [.. lines.Select(TranslationManager.SignText)];
        if (all.Length == 0)
        {
            return;
        }

        // The widest line sets one size for all. If it is 20 wide at size 1 and the room is 0.15,
        // the size is 0.0075; at 10 it would be 0.015 and is held to 0.013. The lower bound of 1
        // covers lines without any width.
        float size = MathF.Min(MostLetterHeightMetres, room / MathF.Max(1f, all.Select((l, i) => Lettering.WidthOnPaper(l, 1f, hands[i % hands.Length])).Max()));
        var side = new Model();
        for (int i = 0; i < all.Length; i++)
        {
            // Centres the lines around the given height with the first on top: three lines get the
            // factors 1, 0 and -1. Position and size are both enlarged here, and both get smaller
            // again when the letters are added to the model.
            var middle = (at + new Vector3(0f, (((all.Length - 1) / 2f) - i) * MostLetterHeightMetres * 1.9f, 0f)) * DrawingScale;
            Lettering.WriteOnPaper(side, all[i], middle, size * DrawingScale, ink[i % ink.Length], hands[i % hands.Length]);
        }

        if (foot is not { } bottom)
        {
            // The position is already part of each line's middle, so only the turn and the smaller
            // scale are left to do.
            m.Put(side, Vector3.Zero, yaw, 1f / DrawingScale);
            return;
        }

        // For the underside the letters are taken out as a draft, since they need a tilt besides
        // the scale. Without a draft in this finish there is nothing to add.
        if (side.DraftOf(Finish.Airy) is { } letters)
        {
            // The order counts: first scale, then tilt, then move. The quarter turn around X makes
            // the side that faced +Z face down, and moving earlier would scale and tilt the foot's
            // height as well.
            m.Paint(ink[0], Finish.Airy).Add(letters, Matrix4x4.CreateScale(1f / DrawingScale) * Matrix4x4.CreateRotationX(MathF.PI / 2f) * Matrix4x4.CreateTranslation(0f, bottom, 0f));
        }
    }

    /// <summary>
    /// Centred on the origin with a depth of 0.005, so the front is at 0.0025; the staff of the
    /// song and the picture of the photo rely on that.
    /// </summary>
    private static void Sheet(Model m, Color color, float width, float height) => m.Post(color, 0f, -height / 2f, 0f, width, height, 0.005f, 0.0015f);

    private static void Crease(Model m, Color color, float width, float away)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // A dark strip with a lighter one directly above it looks like a fold. Both are
            // slightly deeper than the sheet's 0.005, so the crease shows on front and back.
            m.Post(color.Shade(0.84f), 0f, (side * away) - 0.0006f, 0f, width, 0.0012f, 0.0054f)
                .Post(color.Shade(0.94f), 0f, (side * away) + 0.0006f, 0f, width, 0.003f, 0.0052f);
        }
    }

    private static void Fold(Model m, Color color, Vector3 a, Vector3 b, Vector3 c)
    {
        // The three corners must not lie on one line, since the cross product would be zero and
        // its normalized form not a number.
        var n = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var draft = m.Paint(color);
        // A fold has no thickness, so it is drawn once for each side. The corners carry the
        // normal, so the two sides can't share them.
        draft.TriangleSeenFrom(draft.Corner(a, n), draft.Corner(b, n), draft.Corner(c, n), n);
        draft.TriangleSeenFrom(draft.Corner(a, -n), draft.Corner(b, -n), draft.Corner(c, -n), -n);
    }
}
