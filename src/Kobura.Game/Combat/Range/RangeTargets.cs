/*
 * Registers the looks of the range's targets under "range/" names: drawn shapes for bottles, other
 * vessels, the crate and balloons, and an animal for the mouse. They bring no hit box or life of
 * their own; RangeScenarios spawns them below objects that have those. Its Things table repeats
 * their sizes, so a change of shape here needs a change there. AddBottle draws all bottles from
 * one outline, and AddKey adds the key to the mouse's back.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Combat;

internal static class RangeTargets
{
    private static readonly Color Gold = Color.FromHex("#FFC83D");

    [CatalogueFamily("range-targets")]
    public static void AddTo(Catalogue catalogue)
    {
        AddBottle("GREEN_BOTTLE", Palette.Leaf, 1f);
        // The straw ends at 0.27 m at size 1, so 2.4 gives 0.648 m, near the 0.65 m of the hit
        // box.
        AddBottle("GREEN_BOTTLE_GIANT", Palette.Leaf, 2.4f);
        AddBottle("PURPLE_BOTTLE", Color.FromHex("#9A7BC9"), 1f);
        AddBottle("RED_BOTTLE", Palette.Red, 1f);
        AddBottle("GOLDEN_WINE_BOTTLE", Gold, 1.15f);
        catalogue.AddThing("range/MEDALLION", static m =>
        {
            // A disc of radius 0.12 around y = 0.13, so it spans 0.01 to 0.25; the star starts on
            // its front face at z = 0.012.
            m.Paint(Gold).Rod(new(0f, 0.13f, -0.012f), new(0f, 0.13f, 0.012f), 0.12f, 32);
            Emblem.Draw(m.Paint(Palette.White), Emblem.Star, new(0f, 0.13f, 0.012f), 0.075f, 0.012f);
        });
        catalogue.AddThing("range/GOLDEN_MUG", static m =>
        {
            // The points are radius and height. They run up the outside, over the rim and down the
            // inside to a floor at 0.03, which makes the mug hollow.
            m.Paint(Gold).Lathe(Vector3.Zero, [new(0f, 0f), new(0.055f, 0f), new(0.06f, 0.02f), new(0.062f, 0.13f), new(0.054f, 0.13f), new(0.052f, 0.03f), new(0f, 0.03f)], 28);
            for (int i = 0; i < 8; i++)
            {
                var (from, to) = (Handle(i), Handle(i + 1));
                m.Paint(Gold).Rod(from, to, 0.009f, 8);
            }

            static Vector3 Handle(int i)
            {
                // Half an ellipse from the top, (0.06, 0.108), through (0.1, 0.07) at i = 4 to the
                // bottom, (0.06, 0.032); both ends meet the mug's wall.
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 8f);
                return new(0.06f + (sin * 0.04f), 0.07f + (cos * 0.038f), 0f);
            }
        });
        catalogue.AddThing("range/VASE_12_TERRACOTTA_02", static m =>
        {
            m.Paint(Palette.Clay)
                .Lathe(Vector3.Zero,
                [
                    new(0f, 0f), new(0.06f, 0f), new(0.12f, 0.1f), new(0.115f, 0.18f), new(0.055f, 0.27f), new(0.075f, 0.31f), new(0.062f, 0.31f),
                    new(0.04f, 0.27f),
                ], 28);
            // The band lies about 3 to 5 mm outside the wall, so that the two surfaces don't
            // coincide.
            m.Paint(Palette.Cream).Lathe(new(0f, 0.12f, 0f), [new(0.1215f, 0f), new(0.1225f, 0.02f), new(0.1195f, 0.04f)], 28);
        });
        catalogue.AddThing("range/CRATE", static m =>
        {
            m.Paint(Palette.WoodLight).Block(new(-0.2f, 0f, -0.2f), new(0.2f, 0.4f, 0.2f), 0.012f);
            for (int i = 0; i < 3; i++)
            {
                // Slats 0.1 m high start at 0.02, 0.15 and 0.28. They stand out 1 cm from the box,
                // which shows through the 3 cm gaps.
                float y = 0.02f + (i * 0.13f);
                m.Paint(Palette.Wood).Block(new(-0.21f, y, -0.21f), new(0.21f, y + 0.1f, 0.21f), 0.01f);
            }

        });
        foreach (var (name, color) in new[] { ("RED", Palette.Coral), ("BLUE", Palette.Sky), ("YELLOW", Palette.Mustard) })
        {
            catalogue.AddThing("range/BALLOON_" + name, m =>
            {
                // The height of 0.55 must agree with the middle of the hit box in
                // RangeScenarios.Put. The ball's lower end at 0.39 meets the knot, and the string
                // runs from there to the ground.
                m.Paint(color).Ball(new(0f, 0.55f, 0f), new Vector3(0.13f, 0.16f, 0.13f), 3);
                m.Paint(color.Shade(0.85f)).Rod(new(0f, 0.375f, 0f), new(0f, 0.4f, 0f), 0.018f, 12, 0.006f);
                m.Paint(Palette.White).Ball(new(-0.05f, 0.62f, 0.1f), new Vector3(0.022f, 0.035f, 0.012f), 2);
                m.Paint(Palette.White).Rod(new(0f, 0f, 0f), new(0f, 0.38f, 0f), 0.003f, 5);
            });
        }

        var mouse = new AnimalKind("ZOMBIE_RAT", new AnimalShape(Color.FromHex("#9CC39A"), Palette.Cream)
        {
            Ears = Ears.Round,
            EarSize = 1f,
            Snout = 0.45f,
            LegLength = 0.08f,
            LegWidth = 0.017f,
            BackLength = 0.1f,
            BodyRadius = 0.052f,
            HeadRadius = 0.075f,
            Neck = 0.035f,
            Tail = 0.16f,
            TailWidth = 0.009f,
            TailRiseDegrees = 30f,
            Nose = Palette.Coral,
            AddDetails = static (body, shape) => AddKey(body, shape),
        });
        // All mice share the one AnimalKind made above, but each gets its own Animal.
        catalogue.AddTemplate("range/ZOMBIE_RAT", it => it.Add(new Animal { Kind = mouse }));

        // Each measure is multiplied by size, so a bottle keeps its proportions and its base stays
        // at y = 0.
        void AddBottle(string name, Color color, float size) => catalogue.AddThing("range/" + name, m =>
        {
            // A bottle of lemonade with a straw, and with a lemon on its label.
            m.Paint(color).Lathe(
                Vector3.Zero,
                [
                    new(0f, 0f), new(0.042f * size, 0f), new(0.044f * size, 0.12f * size), new(0.03f * size, 0.15f * size), new(0.034f * size, 0.18f * size),
                    new(0.024f * size, 0.21f * size), new(0f, 0.21f * size),
                ], 24);
            // Slightly wider than the glass at these heights, so the label covers it.
            m.Paint(Palette.White).Lathe(new(0f, 0.025f * size, 0f), [new(0.0445f * size, 0f), new(0.0455f * size, 0.075f * size)], 24);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                // The three discs of the lemon lie 0.6 mm apart, times size, each smaller one
                // further out, so none hides or cuts into the next.
                m.Paint(Palette.Mustard).Disc(new(0f, 0.062f * size, side * 0.0468f * size), Vector3.UnitZ * side, 0.024f * size, 16);
                m.Paint(Palette.Cream).Disc(new(0f, 0.062f * size, side * 0.0474f * size), Vector3.UnitZ * side, 0.017f * size, 16);
                m.Paint(Palette.Mustard).Disc(new(0f, 0.062f * size, side * 0.048f * size), Vector3.UnitZ * side, 0.013f * size, 6);
            }

            // The straw starts just below the closed top at 0.21 and bends at 0.25, where the
            // second rod takes over.
            m.Paint(Palette.White).Rod(new(0f, 0.2f * size, 0f), new(0.012f * size, 0.25f * size, 0f), 0.006f * size, 8);
            m.Paint(Palette.Coral).Rod(new(0.012f * size, 0.25f * size, 0f), new(0.035f * size, 0.27f * size, 0f), 0.006f * size, 8);
        });
    }

    private static void AddKey(Plush body, AnimalShape shape)
    {
        // Halfway between hips and chest, raised by the body's radius to reach the back.
        var at = ((shape.HipsAt + shape.ChestAt) / 2f) + new Vector3(0f, shape.BodyRadius, 0f);
        body.On("Hips", Palette.Metal).Rod(at, at + new Vector3(0f, 0.03f, 0f), 0.006f, 8);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Two flat balls, one on each side of the shaft, form the key's grip; like the shaft
            // they belong to the hips and move with them.
            body.On("Hips", Palette.Metal).Ball(at + new Vector3(0f, 0.04f, side * 0.022f), new Vector3(0.005f, 0.018f, 0.022f), 2);
        }
    }
}
