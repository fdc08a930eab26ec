/*
 * Builds the terrace on which the intro's avatar stands, with the square and lawns around it. Draw
 * fills a single model: first the floor and its base, then the railing, furniture, trees and
 * surroundings. Heights on the terrace are counted from Top, which comes from IntroPlan, while the
 * square lies near height zero. Solid shapes are added separately from the painted ones, so moving
 * something visible may mean moving its solid too.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Town;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Intro;

internal static class IntroTerrace
{
    private const float West = -5.2f;
    private const float East = 9f;
    private const float South = 15f;
    private const float North = 31f;
    private const float Top = IntroPlan.TerraceHeight;

    public static Model Draw()
    {
        var m = new Model();
        m.Paint(Palette.Paving, Finish.Paving).Floor(West, South, East, North, Top, 2f);
        // The base ends 1 cm below the floor, so that the two surfaces don't flicker through each
        // other.
        m.Paint(Palette.Stone).Block(new Vector3(West - 0.25f, -3f, South - 0.25f), new Vector3(East, Top - 0.01f, North + 0.2f), 0.04f);
        m.Solid(new Vector3(West, -1f, South), new Vector3(East, Top, North));
        // Three discs lie 12, 20 and 28 mm above the floor, each smaller than the one below, which
        // leaves rings of 0.14 m and 0.2 m around the cream middle.
        m.Paint(Palette.Stone, Finish.Airy).Disc(IntroPlan.Avatar + new Vector3(0f, 0.012f, 0f), Vector3.UnitY, 1.5f, 32);
        m.Paint(Palette.Peach, Finish.Airy).Disc(IntroPlan.Avatar + new Vector3(0f, 0.02f, 0f), Vector3.UnitY, 1.36f, 32);
        m.Paint(Palette.Cream, Finish.Airy).Disc(IntroPlan.Avatar + new Vector3(0f, 0.028f, 0f), Vector3.UnitY, 1.16f, 32);
        Balustrade(m);
        AddFurniture(m);
        Frame(m);
        Square(m);
        return m;
    }

    private static void Balustrade(Model m)
    {
        m.Paint(Palette.Cream).Block(new Vector3(West - 0.16f, Top, South), new Vector3(West + 0.16f, Top + 0.1f, North), 0.03f);
        m.Paint(Palette.White).Block(new Vector3(West - 0.04f, Top + 0.72f, South), new Vector3(West + 0.04f, Top + 0.78f, North), 0.015f);
        // There are 65 places, 0.25 m apart. Each 16th has a pillar with a flower pot, which makes
        // five pillars 4 m apart, with one at either end. The others get thin bars.
        for (int i = 0; i <= 64; i++)
        {
            float z = South + ((North - South) * i / 64f);
            if (i % 16 == 0)
            {
                m.Post(Palette.Cream, West, Top, z, 0.4f, 0.84f, 0.4f, 0.04f);
                m.Post(Palette.Peach, West, Top + 0.84f, z, 0.48f, 0.07f, 0.48f, 0.03f);
                m.Put(FlowerPot.Prop, new Vector3(West, Top + 0.91f, z), 0f, 0.8f);
            }
            else
            {
                m.Post(Palette.White, West, Top + 0.1f, z, 0.022f, 0.63f, 0.022f);
            }
        }

        // The solid is 2.5 m high, far above the rail at 0.78 m, so the rail's height doesn't
        // limit it.
        m.Solid(new Vector3(West - 0.2f, Top, South), new Vector3(West + 0.2f, Top + 2.5f, North), isOpen: true);
    }

    private static void AddFurniture(Model m)
    {
        var seat = new Vector3(-3.016f, Top, 23.05f);
        // Each pair is a radius and a height. The last radius of zero closes the top.
        m.Paint(Palette.Cream).Lathe(seat, [new(0.27f, 0f), new(0.27f, 0.08f), new(0.16f, 0.16f), new(0.15f, 0.66f), new(0.29f, 0.76f), new(0.29f, 0.81f), new(0f, 0.81f)], 16);
        m.Paint(Palette.Coral).Ball(seat + new Vector3(0f, 0.85f, 0f), new Vector3(0.27f, 0.06f, 0.27f), 2);
        // One simple post stands in for the stool's curved shape, up to about the top of the
        // cushion.
        m.SolidPost(seat, 0.5f, 0.9f, 0.5f);
        m.Put(Bench.Prop, new Vector3(-4.4f, Top, 18.6f), 90f);
        m.Put(FlowerBed.Prop, new Vector3(-4.7f, Top, 20.6f), 90f);
        m.Put(FlowerBed.Prop, new Vector3(-4.7f, Top, 28.4f), 90f);
        m.Put(StreetLamp.Prop, new Vector3(-4.7f, Top, 17f), 90f);
    }

    private static void Frame(Model m)
    {
        m.Thing("props/tree-cherry", new Vector3(-8.4f, -1.3f, 15.6f), 30f, 1.25f);
        m.Thing("props/tree-cherry", new Vector3(-9f, -1.3f, 33f), 140f, 1.3f);
        m.Thing("props/tree-round", new Vector3(-13.5f, -2f, 10.5f), 0f, 1.3f);
        m.Thing("props/tree-round", new Vector3(-15f, -2.2f, 39f), 60f, 1.4f);
        // The petals lie above the highest disc, which is at 0.028 m.
        Flowers.Petals(m, new Vector3(-3.2f, Top + 0.035f, 23.5f), 3f, 6f, 90, 7);
    }

    private static void Square(Model m)
    {
        Ground.Grass(m, -30f, 31f, 40f, 62f);
        Ground.Grass(m, 9f, -20f, 40f, 31f);
        // This lawn reaches slightly beyond the terrace's south edge, so no gap opens between
        // them.
        Ground.Grass(m, -5.4f, -20f, 9f, 15.1f);
        m.Solid(new Vector3(-30f, -2f, 31f), new Vector3(40f, 0f, 62f));
        m.Solid(new Vector3(9f, -2f, -20f), new Vector3(40f, 0f, 31f));
        m.Paint(Palette.Paving, Finish.Paving).Floor(-20f, 37.6f, 18f, 44f, 0.02f, 2f);
        // The steps' tops are at 0.48, 0.32 and 0.16 m. All start at the terrace's edge, and each
        // lower one reaches 0.4 m further out, so they overlap instead of leaving gaps.
        for (int i = 0; i < 3; i++)
        {
            float y = Top - (0.16f * (i + 1));
            m.Paint(Palette.Stone).Block(new Vector3(1f, -0.1f, North), new Vector3(5f, y, North + 0.5f + (i * 0.4f)), 0.02f);
            m.Solid(new Vector3(1f, -0.1f, North), new Vector3(5f, y, North + 0.5f + (i * 0.4f)));
        }

        // Starts 0.1 m inside the lowest step, which ends at North + 1.3, and leads to the edge of
        // the square.
        Ground.Path(m, new Vector2(3f, North + 1.2f), new Vector2(3f, 37.6f), 3f);
        for (int i = 0; i < 6; i++)
        {
            m.Thing(i % 2 == 0 ? "props/tree-cherry" : "props/tree-round", new Vector3(-18f + (i * 7f), 0f, 47.5f), i * 50f, 1.1f);
            // Benches and flower beds stand 3.5 m along from the trees, halfway between two of
            // them.
            m.Put(i % 2 == 0 ? Bench.Prop : FlowerBed.Prop, new Vector3(-14.5f + (i * 7f), 0f, 45f), 180f);
        }

        for (int i = 0; i < 8; i++)
        {
            m.Thing(i % 3 == 0 ? "props/tree-tall" : "props/tree-round", new Vector3(28f + (5f * Palette.Chance(i)), 0f, 8f + (i * 6.5f)), i * 70f, 1.2f);
        }

        // Keeps tufts off the path, which is 3 m wide around X = 3, with half a metre to spare on
        // both sides.
        Ground.Tufts(m, new Vector2(-18f, 32f), new Vector2(24f, 37f), 50, 8000, static at => MathF.Abs(at.X - 3f) > 2f);
    }
}
