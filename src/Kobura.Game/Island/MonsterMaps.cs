/*
 * Builds three island maps for the catalogue: two grassy ones with a tent and a flag, and a
 * mushroom forest with fireflies and monster spots. Each starts with DrawIsland, which lays the
 * coloured ground, the rock beneath and the solids to walk on, and then adds its own scenery.
 * Positions are worked out from loop indices, so a changed count or step moves everything in that
 * loop. IslandRadius ties the ground, shore, rock and solids together, but many props stand at
 * fixed distances that do not follow it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Island;

internal static class MonsterMaps
{
    /// <summary>
    /// The flat ground ends 0.6 inside this radius, at 39.4, and the shore slopes from there to
    /// 40.6 at a depth of 0.9.
    /// </summary>
    private const float IslandRadius = 40f;

    /// <summary>
    /// Both limits are compared with the size passed to DrawMushroom, and a size equal to the limit
    /// doesn't count. A mushroom of size 1 gets the overhead solid but no lamp, and one of 3.2 gets
    /// both.
    /// </summary>
    private const float LeastMushroomScaleWithRoof = 0.8f;
    private const float LeastMushroomScaleWithLamp = 1.6f;

    private static readonly Color Violet = Color.FromHex("#9C8BCB"), Clearing = Color.FromHex("#D6CBEC");

    private static readonly Color[] Mosses = [Color.FromHex("#74B3A2"), Color.FromHex("#CF93BE"), Color.FromHex("#8478BC")];

    [CatalogueFamily("monster-maps")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("VW_MAPS/VW_MAP_0", static m =>
        {
            DrawIsland(m, static at => Lawn.Tone(Palette.Grass, at.X, at.Z), Palette.Clay, Palette.Sand);
            DrawEdge(m, Palette.Grass);
            DrawOwnCamp(m);
            DrawFlag(m, Palette.Coral);
        });
        catalogue.AddThing("VW_MAPS/VW_MAP_1", static m =>
        {
            DrawIsland(m, static at => Lawn.Tone(Palette.GrassDeep, at.X, at.Z), Palette.StoneDark, Palette.Sand);
            DrawEdge(m, Palette.GrassDeep);
            m.Put(Outdoors.Tent(Palette.Teal), new(-25f, 0f, 22f), 140f);
            m.Thing("props/tree-round", new(-30f, 0f, 16f), 40f, 1.4f);
            DrawFlag(m, Palette.Sky);
            for (int i = 0; i < 12; i++)
            {
                // Twelve trees stand 30 degrees apart on a circle of radius 33, inside the wavy
                // shore line, which comes no closer than 35.1.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12f);
                m.Thing("props/tree-round", new(cos * 33f, 0f, sin * 33f), i * 40f, 0.9f + (Palette.Chance(i) * 0.5f));
            }
        });

        var mushrooms = new Prop(static m =>
        {
            DrawIsland(m, MossAt, Palette.StoneDark, Mosses[2]);
            for (int i = 0; i < 46; i++)
            {
                // A step of 2.4 radians, about 137.5 degrees, never lines the mushrooms up in
                // rows. The distance grows from 14 to nearly 37, and the square root crowds the
                // later ones together, so half of them stand beyond 30. Every fifth is a giant of
                // size 3.2.
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                float away = 14f + (MathF.Sqrt(i / 46f) * 23f);
                float size = i % 5 == 0 ? 3.2f : 0.7f + (Palette.Chance(i) * 1.3f);
                var foot = new Vector3(cos * away, 0f, sin * away);
                // Mushrooms that would stand on the landing are dropped, not moved, so fewer than
                // 46 may appear.
                if (!IsLanding(foot))
                {
                    DrawMushroom(m, foot, size, i);
                }
            }

            DrawUndergrowth(m);
            DrawLanding(m);
            m.Thing("aimaps/MAP_PART_2_GRAVEYARD", Vector3.Zero, 0f);
        });
        // This map is a template because it needs child objects, the fireflies and the spots,
        // besides the drawn model.
        catalogue.AddTemplate("VW_MAPS/VW_MAP_2", it =>
        {
            mushrooms.Build(it);
            Fireflies.AddTo(it, new Vector3(0f, 0f, 0f), 36f);
            for (int i = 0; i < 8; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
                // Eight spots stand 45 degrees apart at radius 20, and the yaw turns local +Z
                // toward the middle. Spot 0 is at (20, 0.1, 0) with a yaw of -90, which faces -X.
                it.AddChild("MONSTER_SPOT_" + i, new Vector3(cos * 20f, 0.1f, sin * 20f), new Vector3(0f, -90f - (i * 45f), 0f));
            }
        });
    }

    /// <summary>
    /// The strip matches what DrawLanding fills: grass up to 11 on both sides, from z = 14 outward.
    /// </summary>
    private static bool IsLanding(Vector3 foot) => foot.Z > 14f && MathF.Abs(foot.X) < 11f;

    private static void DrawUndergrowth(Model m)
    {
        const int Count = 900;
        Color[] mosses = [Color.FromHex("#6F9F9C"), Color.FromHex("#A77FB4"), Color.FromHex("#7C78BE")];
        for (int i = 0; i < Count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The cast matters: dividing two ints would give 0 for each i and put all plants on
            // one circle. As written, they run from 13.5 out to about 38.5.
            float away = 13.5f + (MathF.Sqrt(i / (float)Count) * (IslandRadius - 15f));
            var foot = new Vector3(cos * away, 0.01f, sin * away);
            // The integer division breaks up the plain cycle of three colours: i = 0 to 7 gives 0,
            // 1, 0, 2, 1, 2, 1, 0.
            var moss = mosses[i * 7 / 4 % mosses.Length];
            // Out of 900 places, 38 get a cluster of three small glowing mushrooms, and the other
            // 862 get blades of grass.
            if (i % 24 == 0)
            {
                for (int j = 0; j < 3; j++)
                {
                    var (side, ahead) = MathF.SinCos((j * 2.1f) + i);
                    float size = 0.6f + Palette.Chance(i + j);
                    var stem = foot + (new Vector3(side, 0f, ahead) * 0.16f);
                    m.Paint(Palette.Cream, Finish.Small).Lathe(stem, [new(0.03f * size, 0f), new(0.022f * size, 0.12f * size)], 6);
                    m.Paint(moss.Shade(1.45f), Finish.Glow)
                        .Lathe(stem + new Vector3(0f, 0.1f * size, 0f), [new(0.1f * size, 0f), new(0.08f * size, 0.05f * size), new(0f, 0.085f * size)], 8);
                }
            }
            else
            {
                Flowers.Blades(m, foot, 6, 0.2f + (0.16f * Palette.Chance(i + 3)), moss.Vary(i, 0.1f), i);
            }
        }
    }

    /// <summary>
    /// Lays out the arrival strip that IsLanding keeps free of the forest's large mushrooms: a
    /// stone path from z = 13.2 to 33, grass beside it, lanterns along it and a row of mushrooms at
    /// each side.
    /// </summary>
    private static void DrawLanding(Model m)
    {
        DrawStones(m, Clearing, 13.2f, 34);
        for (int i = 0; i < 240; i++)
        {
            var foot = new Vector3((Palette.Chance(i + 900) - 0.5f) * 22f, 0.01f, 14f + (22f * Palette.Chance(i + 1300)));
            // Keeps grass off the path, where stone centres reach 1.12 from the middle, and leaves
            // bare patches where the drift is low.
            if (MathF.Abs(foot.X) > 1.6f && Lawn.Drift(foot.X * 3f, foot.Z * 3f) > -0.1f)
            {
                Flowers.Blades(m, foot, 5, 0.1f + (0.1f * Palette.Chance(i + 3)), Color.Lerp(Mosses[i % 3], Clearing, 0.3f), i);
            }
        }

        for (int i = 0; i < 6; i++)
        {
            float side = i % 2 == 0 ? -1f : 1f;
            // The lanterns alternate left and right, from z = 33 down to 15 in steps of 3.6.
            DrawLantern(m, new Vector3(side * 2.6f, 0f, 33f - (i * 3.6f)), 0.75f, Color.FromHex("#FFDE8C"));
        }

        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            for (int i = 0; i < 4; i++)
            {
                var foot = new Vector3(side * (10.6f + (0.8f * Palette.Chance(i + 11))), 0f, 34f - (i * 5f));
                // The right side's number is two ahead, so mushrooms facing each other differ in
                // cap colour: the first pair is coral on the left and rose on the right.
                DrawMushroom(m, foot, 1.1f + (1.5f * Palette.Chance(i + (int)side + 7)), i + (side > 0f ? 2 : 0));
            }
        }
    }

    /// <summary>
    /// Lays a winding path along +Z, with stones 0.6 apart that step left and right in turn. From
    /// -28 with 44 stones, the last lies at -2.2.
    /// </summary>
    private static void DrawStones(Model m, Color color, float from, int count)
    {
        for (int i = 0; i < count; i++)
        {
            float z = from + (i * 0.6f), x = (0.7f * MathF.Sin(i * 0.35f)) + (i % 2 == 0 ? 0.42f : -0.42f), size = 0.3f + (0.14f * Palette.Chance(i));
            var stone = color.Vary(i, 0.06f);
            // Each stone is a darker, wider disc with a lighter one 0.008 above it. The gap in
            // height keeps the two from sharing a plane, and the dark rim reads as a border.
            m.Paint(stone.Shade(0.72f), Finish.Airy).Disc(new(x, 0.012f, z), Vector3.UnitY, size + 0.04f, 11);
            m.Paint(stone.Shade(1.12f), Finish.Airy).Disc(new(x, 0.02f, z + 0.02f), Vector3.UnitY, size, 11);
        }
    }

    private static Color MossAt(Vector3 at)
    {
        // The violet base is blended toward two other colours. The second reads the drift at a
        // shifted place, so its patches don't coincide with those of the first.
        var moss = Color.Lerp(Violet, Mosses[0], Math.Clamp(0.35f + (1.7f * Lawn.Drift(at.X, at.Z)), 0f, 1f));
        moss = Color.Lerp(moss, Mosses[1], Math.Clamp(2.2f * Lawn.Drift(at.X + 37f, at.Z - 11f), 0f, 0.9f));
        // Around (0, 0, 22) the ground has the clearing's colour up to a distance of 7 and the
        // full moss colour from 12. At 9.5 it is half of each.
        return Color.Lerp(Clearing, moss, Math.Clamp((Vector3.Distance(at, new(0f, 0f, 22f)) - 7f) / 5f, 0f, 1f));
    }

    private static void DrawIsland(Model m, Func<Vector3, Color> ground, Color rock, Color shore)
    {
        m.Paint(shore, Finish.Airy).Lathe(default, [new(IslandRadius + 0.6f, -0.9f), new(IslandRadius, -0.1f), new(IslandRadius - 0.6f, 0f)], 64);
        DrawGround(m, ground, shore);
        m.Paint(rock, Finish.Airy).Lathe(default, [new(0f, -19f), new(6f, -16f), new(17f, -9f), new(31f, -4.5f), new(IslandRadius + 0.5f, -0.9f)], 40);
        for (int i = 0; i < 26; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float away = 33f * MathF.Sqrt((i + 1f) / 26f), size = 2.6f + (3.4f * Palette.Chance(i));
            // The rocks hang lower toward the middle, following the underside: about -1.8 at
            // distance 33 and -11.3 at 6.5. Their lower ends also lean one unit inward.
            var at = new Vector3(sin * away, -1.4f - ((34f - away) * 0.36f), cos * away);
            m.Paint(rock.Vary(i, 0.14f), Finish.Airy).Rod(at, at - new Vector3(sin, size * (1.3f + Palette.Chance(i + 40)), cos), size, 7, 0.3f);
        }

        // Bars across the island make the ground's edge nearly round.
        const int Bars = 8;
        // Each bar measures about 78.5 by 15.6, which puts its corners at radius 40. Turned in
        // steps of 22.5 degrees, eight bars meet corner to corner as a 16-sided shape. Their tops
        // lie at y = 0, level with the ground. A new bar count needs no other change, since the
        // width follows from it.
        var (half, across) = MathF.SinCos(MathF.PI / 2f / Bars);
        for (int i = 0; i < Bars; i++)
        {
            m.Solids.Add(new Solid(new Vector3(0f, -0.5f, 0f), (new Vector3(half, 0f, across) * (IslandRadius * 2f)) + Vector3.UnitY, Angles.ToRotation(0f, i * 180f / Bars, 0f)));
        }
    }

    private static void DrawGround(Model m, Func<Vector3, Color> ground, Color shore)
    {
        const int Rings = 20, Parts = 64;
        var draft = m.Paint(Color.White, Finish.Meadow);
        // The draft may already hold corners, so the indices below count from this offset.
        int first = draft.CornerCount;
        for (int j = 0; j <= Rings; j++)
        {
            // Each ring has 65 corners, the last on top of the first, so the quads need no
            // wrap-around at the seam.
            for (int i = 0; i <= Parts; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Parts);
                var at = new Vector3(cos, 0f, sin) * ((IslandRadius - 0.6f) * j / Rings);
                // The colour turns into the shore's over 1.6 units beyond the wavy line that Shore
                // gives.
                draft.Corner(at, Vector3.UnitY, Color.Lerp(ground(at), shore, Math.Clamp((at.Length() - Shore(at)) / 1.6f, 0f, 1f)));
                if (i > 0 && j > 0)
                {
                    // c is the corner just added. c - 1 is its neighbour on the ring, and c - 65
                    // and c - 66 are the same two on the ring before. That is why the first ring
                    // and the first corner of each ring make no quad.
                    int c = first + (j * (Parts + 1)) + i;
                    draft.Quad(c, c - 1, c - Parts - 2, c - Parts - 1);
                }
            }
        }
    }

    private static float Shore(Vector3 at)
    {
        float angle = MathF.Atan2(at.Z, at.X);
        // The distance stays between 35.1 and 38.1. The factors 5 and 11 must be whole numbers, or
        // the line would jump where Atan2 goes from pi to -pi.
        return IslandRadius - 3.4f + (0.9f * MathF.Sin(angle * 5f)) + (0.6f * MathF.Sin((angle * 11f) + 1f));
    }

    private static void DrawEdge(Model m, Color ground)
    {
        for (int i = 0; i < 150; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 150f);
            var at = new Vector3(cos, 0f, sin);
            // Grass tufts sit on the shore line or up to a little inside it, hiding the change of
            // colour. Shore looks only at the direction of the point.
            Flowers.Blades(m, at * (Shore(at * IslandRadius) - (1.5f * Palette.Chance(i))), 6, 0.2f + (0.2f * Palette.Chance(i + 200)), ground.Vary(i, 0.1f), i);
        }

        // The flat (x, y) becomes ground (x, 0, y). Places from radius 34 outward give null, which
        // keeps the daisies inside the shore line.
        Lawn.Daisies(m, new(-IslandRadius), new(IslandRadius), static at => at.Length() < IslandRadius - 6f ? new Vector3(at.X, 0f, at.Y) : null);
    }

    private static void DrawOwnCamp(Model m)
    {
        DrawStones(m, Palette.Sand, -28f, 44);
        m.Put(Outdoors.Tent(Palette.Teal), new(-9.5f, 0f, -17f), 140f);
        m.Put(Outdoors.Campfire, new(-6f, 0f, -19.5f), 20f);
        m.Thing("props/tree-round", new(-14f, 0f, -18f), 40f, 1.4f);
        m.Thing("props/tree-cherry", new(11f, 0f, -15f), 80f, 1.1f);
        m.Thing("props/bench", new(8f, 0f, -17.5f), -40f);
        Flowers.Scatter(m, new(10f, 0f, -16f), 4f, 2.5f, 40, 7);
        string[] trees = ["tree-round", "tree-tall", "tree-blossom-white", "tree-round", "tree-cherry"];
        for (int i = 0; i < 13; i++)
        {
            // The trees form an arc around +Z, from about -69 degrees to a little past +69, so the
            // camp's side at -Z stays open.
            var (sin, cos) = MathF.SinCos((i - 6 + (0.5f * Palette.Chance(i))) * 0.2f);
            m.Thing("props/" + trees[i % trees.Length], new Vector3(sin, 0f, cos) * (33f + (2f * Palette.Chance(i + 20))), i * 50f, 0.8f + (0.5f * Palette.Chance(i + 40)));
        }
    }

    private static void DrawFlag(Model m, Color color)
    {
        m.Rod(Palette.White, new(0f, 0f, 0f), new(0f, 4.2f, 0f), 0.05f, 12);
        m.Paint(Palette.Mustard).Ball(new(0f, 4.25f, 0f), 0.1f, 2);
        m.Paint(color).Plate(new(0f, 3.2f, 0f), new(1.5f, 0.1f, 0.2f), new(0f, 0.9f, 0f), new(0f, 0f, 0.03f));
        // Only the pole is solid; the cloth has no solid of its own.
        m.SolidPost(default, 0.2f, 4f, 0.2f);
    }

    private static void DrawLantern(Model m, Vector3 foot, float size, Color light)
    {
        m.Paint(Palette.Cream).Lathe(foot, [new(0.14f * size, 0f), new(0.08f * size, 0.3f * size), new(0.07f * size, 0.8f * size)], 12);
        m.Paint(Palette.Lamp, Finish.Glow).Lathe(foot + new Vector3(0f, 0.72f * size, 0f), [new(0.08f * size, 0.02f * size), new(0.34f * size, 0f), new(0.28f * size, 0.17f * size), new(0f, 0.28f * size)], 16);
        m.Lamps.Add(new LampSpot(foot + new Vector3(0f, size, 0f), light, 5.5f, 1.8f, IsNightOnly: true));
        m.SolidPost(foot, 0.25f, 0.75f, 0.25f);
    }

    /// <summary>
    /// Draws a mushroom in which every length scales with size. The number picks one of four cap
    /// colours, varies the shade and turns the ring of white spots, so neighbours with consecutive
    /// numbers look different.
    /// </summary>
    private static void DrawMushroom(Model m, Vector3 foot, float size, int number)
    {
        var cap = (number % 4) switch { 0 => Palette.Coral, 1 => Palette.Teal, 2 => Palette.Rose, _ => Palette.Mustard };
        m.Paint(Palette.Cream).Lathe(foot, [new(0.34f * size, 0f), new(0.2f * size, 0.5f * size), new(0.17f * size, 1.1f * size)], 18);
        m.Paint(cap.Vary(number))
            .Lathe(foot + new Vector3(0f, size, 0f),
            [
                new(0.15f * size, 0.02f * size), new(0.75f * size, -0.08f * size), new(0.8f * size, 0.06f * size), new(0.62f * size, 0.38f * size),
                new(0.3f * size, 0.56f * size), new(0f, 0.6f * size),
            ], 24);
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos((i * 1.3f) + number);
            m.Paint(Palette.White).Ball(foot + (new Vector3(cos * 0.5f, 1.44f - (i % 2 * 0.06f), sin * 0.5f) * size), new Vector3(0.11f, 0.05f, 0.11f) * size, 2);
        }

        m.SolidPost(foot, 0.45f * size, size, 0.45f * size);
        if (size > LeastMushroomScaleWithLamp)
        {
            var light = Color.Lerp(cap, Palette.Lamp, 0.35f);
            // The glowing underside reaches just below the cap's lowest edge, -0.085 against -0.08
            // of the size, so the cap does not cover it.
            m.Paint(light, Finish.Glow).Lathe(foot + new Vector3(0f, size, 0f), [new(0.17f * size, 0.005f * size), new(0.68f * size, -0.085f * size)], 24);
            m.Lamps.Add(new LampSpot(foot + new Vector3(0f, 0.55f * size, 0f), light, 2.6f * size, 1.9f, IsNightOnly: true));
        }

        if (size > LeastMushroomScaleWithRoof)
        {
            m.SolidOverhead(foot + new Vector3(0f, 1.2f * size, 0f), new Vector3(1.24f, 0.5f, 1.24f) * size);
        }
    }
}
