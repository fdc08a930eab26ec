/*
 * Describes the pool map part: a raised wooden deck around a shallow basin, with a spiral stair, a
 * water chute and mushroom fountains. The ground stays flat, so the water is held up by the deck,
 * and most heights are worked out from DeckHeight. Draw makes the basin first and then calls the
 * helpers for steps, slide and mushrooms, while AddObjects adds what belongs to the top of the
 * slide.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class Pool
{
    private const float DeckHeight = 0.9f;

    private const float HalfWidth = 6f;

    private const float HalfDepth = 4f;

    /// <summary>
    /// The points run downhill to 0.72, a little above the water at 0.62. Slide draws this chute
    /// and AddObjects passes the same one to SlideTop, so both follow a change here.
    /// </summary>
    private static readonly Chute Chute = new(
        new(6.75f, 3.6f, -2.3f), new(5f, 3.35f, -2.9f), new(1.8f, 2.95f, -4.9f), new(-2.8f, 2.4f, -4.9f),
        new(-5.6f, 1.85f, -1f), new(-4.4f, 1.45f, 2.2f), new(-1.4f, 1.05f, 3f), new(1.2f, 0.72f, 1.6f));

    [Listed(Order = 5)]
    public static readonly MapPart Part = new("Pool", 13f, [new("Pool", Draw)], new Vector3(-9.6f, 3.4f, 8.6f), new Vector3(1.4f, 0.6f, -1.4f))
    {
        TemplateName = "MAP_PART_5_POOL",
        Kind = "POOL",
        MeetingPoint = new(-3f, 0.9f, 5.4f),
        AddObjects = static it => SlideTop.AddTo(it, Chute),
    };

    private static void Draw(Model m)
    {
        // Four boxes frame the basin. The front and back ones take the corners, out to x = 9.5,
        // and the side ones fill only the depth between them, so no two overlap.
        foreach (var (min, max) in (ReadOnlySpan<(Vector3, Vector3)>)
            [
                (new(-HalfWidth - 3.5f, 0f, HalfDepth), new(HalfWidth + 3.5f, DeckHeight, HalfDepth + 3f)), (new(-HalfWidth - 3.5f, 0f, -HalfDepth - 3f), new(HalfWidth + 3.5f, DeckHeight, -HalfDepth)),
                (new(-HalfWidth - 3.5f, 0f, -HalfDepth), new(-HalfWidth, DeckHeight, HalfDepth)), (new(HalfWidth, 0f, -HalfDepth), new(HalfWidth + 3.5f, DeckHeight, HalfDepth)),
            ])
        {
            m.Paint(Palette.WoodLight).Block(min - new Vector3(0f, 0.6f, 0f), max - new Vector3(0f, 0.05f, 0f));
            // Planks start every 0.5 and are 0.47 wide, which leaves gaps of 0.03. The margin of
            // 0.01 keeps rounding from adding a plank at the far edge.
            for (float x = min.X; x < max.X - 0.01f; x += 0.5f)
            {
                m.Paint(Palette.WoodLight.Vary((int)((x * 7f) + min.Z), 0.06f), Finish.Airy).Block(new Vector3(x, max.Y - 0.06f, min.Z), new Vector3(x + 0.47f, max.Y, max.Z));
            }

            m.Solid(min, max);
        }

        m.Paint(Palette.Sky, Finish.Airy).Tiles(-HalfWidth, -HalfDepth, HalfWidth, HalfDepth, 0.05f, 0.8f, 0.05f);
        m.Paint(Palette.Sky, Finish.Water).Floor(-HalfWidth, -HalfDepth, HalfWidth, HalfDepth, DeckHeight - 0.28f, 2f);
        // The solid floor ends at the tiles, not at the water surface 0.57 above them, so players
        // wade in the pool.
        m.Solid(new Vector3(-HalfWidth, -0.3f, -HalfDepth), new Vector3(HalfWidth, 0.05f, HalfDepth));
        foreach (float z in (ReadOnlySpan<float>)[-HalfDepth, HalfDepth])
        {
            m.Paint(Palette.White).Block(new Vector3(-HalfWidth - 0.2f, DeckHeight - 0.02f, z - 0.2f), new Vector3(HalfWidth + 0.2f, DeckHeight + 0.05f, z + 0.2f), 0.02f);
        }

        foreach (float x in (ReadOnlySpan<float>)[-HalfWidth, HalfWidth])
        {
            m.Paint(Palette.White).Block(new Vector3(x - 0.2f, DeckHeight - 0.02f, -HalfDepth), new Vector3(x + 0.2f, DeckHeight + 0.05f, HalfDepth), 0.02f);
        }

        // One flight leads from the front deck down to the ground, the other from the deck's inner
        // edge into the water.
        Steps(m, -4.5f, HalfDepth + 3f, 1f, 2.6f);
        Steps(m, 4.4f, HalfDepth, -1f, 2f);
        Slide(m);
        Mushroom(m, new Vector3(-3.6f, 0f, -1.4f), 2.3f, Palette.Coral);
        Mushroom(m, new Vector3(-1.9f, 0f, 0.4f), 1.5f, Palette.Mustard);
        for (int i = 0; i < 4; i++)
        {
            m.Put(Beach.Chair(i), new Vector3(-7.8f, DeckHeight, -2.6f + (i * 1.5f)), 90f);
            m.Put(i % 2 == 0 ? Parasol.Prop : FlowerBed.Prop, new Vector3(-8.9f + (i * 1.9f), DeckHeight, -HalfDepth - 2.1f));
        }

        for (int i = 0; i < 3; i++)
        {
            Span<Color> colors = [Palette.Rose, Palette.Teal, Palette.Mustard];
            // The profile ends at its first point, so it closes into a ring with a hole of radius
            // 0.28. Its underside at 0.54 lies 0.08 below the water surface.
            m.Paint(colors[i]).Lathe(
                new Vector3(1.2f + (i * 1.5f), DeckHeight - 0.36f, 2.2f - (i * 1.7f)),
                [new(0.28f, 0.05f), new(0.42f, 0f), new(0.54f, 0.08f), new(0.5f, 0.19f), new(0.4f, 0.22f), new(0.28f, 0.16f), new(0.28f, 0.05f)], 18);
        }

        m.Lamp(new Vector3(0f, 2.4f, 0f), 12f, 1.2f);
    }

    private static void Steps(Model m, float x, float z, float way, float width)
    {
        for (int i = 0; i < 3; i++)
        {
            var foot = new Vector3(x, 0f, z + (way * (0.2f + (i * 0.4f))));
            // The heights are 0.675, 0.45 and 0.225, so each rise is a quarter of the deck's
            // height and the deck itself is the last step.
            float height = DeckHeight * (3 - i) / 4f;
            m.Post(Palette.White, x, 0f, foot.Z, width, height, 0.4f, 0.02f);
            m.SolidPost(foot, width, height, 0.4f);
        }
    }

    private static void Slide(Model m)
    {
        var top = new Vector3(7.9f, 3.7f, -2.6f);
        new Spiral(1.7f, 1.6f, 0f, 200f, 0f, top.Y - DeckHeight) { PlankColor = Palette.White, RailColor = Palette.Coral, HasInnerRail = true }.At(new Vector3(7.9f, DeckHeight, -0.9f)).Draw(m);

        m.Rod(Palette.Coral, new Vector3(7.9f, DeckHeight, -0.9f), new Vector3(7.9f, 7.8f, -0.9f), 0.09f, 10);
        m.Paint(Palette.Mustard).Lathe(new Vector3(7.9f, 7.5f, -0.9f), [new(0f, 0f), new(1.6f, 0f), new(1.5f, 0.12f), new(0f, 0.8f)], 20);
        Chute.Draw(m, Palette.Teal, Palette.Coral);
    }

    private static void Mushroom(Model m, Vector3 foot, float height, Color color)
    {
        m.Rod(Palette.White, foot, foot + new Vector3(0f, height, 0f), 0.14f, 10);
        m.Paint(color).Lathe(
            foot + new Vector3(0f, height - 0.1f, 0f),
            [new(0f, 0f), new(height * 0.5f, 0f), new(height * 0.45f, 0.2f), new(height * 0.25f, 0.42f), new(0f, 0.5f)], 20);
        for (int i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14f);
            var rim = foot + new Vector3(sin * height * 0.5f, height - 0.1f, cos * height * 0.5f);
            // The strands end at the absolute height 0.6, just under the water at 0.62, whatever
            // the height of the mushroom.
            m.Rod(Color.FromHex("#E6F7FC"), rim, rim with { Y = 0.6f }, 0.03f, 4);
        }

        // Only the stem is solid, so players can walk under the cap.
        m.SolidPost(foot, 0.3f, height, 0.3f);
    }
}
