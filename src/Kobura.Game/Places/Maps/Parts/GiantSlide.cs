using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// Builds a tall slide with stairs, a roofed platform and a splash pool at its end. Draw makes the
/// scenery, with Stairs for the climb, while Part adds the working top of the slide through
/// SlideTop.AddTo. Both use the same Chute, so the drawn slide and the added object follow one
/// path. The constants tie stairs, platform and the start of the chute together.
/// </summary>
internal static class GiantSlide
{
    private const int Steps = 18;

    /// <summary>
    /// PlatformHeight comes from the steps, 18 * 0.25 = 4.5, so the last step ends level with the
    /// platform.
    /// </summary>
    private const float StepHeight = 0.25f, StepDepth = 0.32f, StairsWidth = 1.8f, PlatformHeight = Steps * StepHeight, PlatformZ = -4.6f;

    private static readonly Color[] Colors = [Palette.Rose, Palette.Mustard, Palette.Teal, Palette.Sky];

    /// <summary>
    /// Only the first two points follow PlatformHeight. The others are fixed, so a platform much
    /// lower than 4.5 would make the path climb to the third point at 3.2. The end, at z = 8.9 and
    /// y = 0.55, is over the pool and above its 0.4 rim.
    /// </summary>
    private static readonly Chute Chute = new(
        new(0f, PlatformHeight, -3.5f), new(0f, PlatformHeight - 0.35f, -1.9f), new(1.7f, 3.2f, 0.6f), new(0.7f, 2.6f, 2.8f), new(-1.7f, 1.8f, 4.8f), new(-0.6f, 0.95f, 7.2f), new(0f, 0.55f, 8.9f));

    [Listed(Order = 14)]
    public static readonly MapPart Part = new("GiantSlide", 13f, [new("GiantSlide", Draw)], new Vector3(9f, 3f, 12f), new Vector3(0f, 2.4f, 0f))
    {
        TemplateName = "MAP_PART_14_GIANT_SLIDE",
        Kind = "BORED",
        MeetingPoint = new(-4f, 0f, 8f),
        AddObjects = static it => SlideTop.AddTo(it, Chute),
    };

    private static void Draw(Model m)
    {
        Stairs(m);
        Chute.Draw(m, Palette.Rose, Palette.Mustard);

        m.Paint(Palette.White).Lathe(new Vector3(0f, 0f, 10.2f), [new(2.5f, 0f), new(2.5f, 0.4f), new(2.2f, 0.4f), new(2.15f, 0.06f)], 28);
        m.Paint(Palette.Sky, Finish.Airy).Disc(new Vector3(0f, 0.06f, 10.2f), Vector3.UnitY, 2.2f, 28);
        // The water lies at 0.3, which is 0.1 below the rim and well above the painted bottom at
        // 0.06.
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 0.3f, 10.2f), Vector3.UnitY, 2.2f, 28);
        for (int i = 0; i < 4; i++)
        {
            float side = i % 2 == 0 ? 1f : -1f;
            m.Put(i < 2 ? Parasol.Prop : Bench.Prop, new Vector3(side * 4.6f, 0f, i < 2 ? 9f : 6.4f), -side * 90f);
        }

        m.Lamp(new Vector3(0f, 3f, 9f), 9f, 1f);
        m.Lamp(new Vector3(0f, PlatformHeight + 2.2f, PlatformZ), 8f, 1f);
    }

    private static void Stairs(Model m)
    {
        // Counted back from the platform's near edge: -4.6 - 0.9 - 18 * 0.32 = -11.26. More steps
        // push the foot outwards and leave the platform in place.
        float foot = PlatformZ - 0.9f - (Steps * StepDepth);
        for (int i = 0; i < Steps; i++)
        {
            var at = new Vector3(0f, 0f, foot + ((i + 0.5f) * StepDepth));
            float height = (i + 1) * StepHeight;
            // Dividing before the remainder gives steps in pairs of one colour: i = 8 and 9 both
            // give 4 % 4 = 0, Rose. Only a thin tread is drawn, but the solid below it reaches the
            // ground.
            m.Post(Colors[i / 2 % Colors.Length], 0f, height - 0.14f, at.Z, StairsWidth, 0.14f, StepDepth + 0.04f, 0.03f);
            m.SolidPost(at, StairsWidth, height, StepDepth + 0.02f);
        }

        m.Post(Palette.White, 0f, PlatformHeight - 0.14f, PlatformZ, StairsWidth + 0.2f, 0.14f, 1.9f, 0.03f);
        m.SolidPost(new Vector3(0f, 0f, PlatformZ), StairsWidth, PlatformHeight, 1.8f);
        var (low, high, end) = (new Vector3(0f, 0.9f, foot), new Vector3(0f, PlatformHeight + 0.95f, PlatformZ - 0.9f), new Vector3(0f, PlatformHeight + 0.95f, PlatformZ + 0.9f));
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var aside = new Vector3(side * ((StairsWidth / 2f) + 0.05f), 0f, 0f);
            m.Rod(Palette.Coral, low + aside, high + aside, 0.05f).Rod(Palette.Coral, high + aside, end + aside, 0.05f);
            // The <= gives five posts, with one at each end of the handrail. Each runs from the
            // ground up to the sloping rail.
            for (int i = 0; i <= 4; i++)
            {
                var rail = Vector3.Lerp(low, high, i / 4f) + aside;
                m.Rod(Palette.White, rail with { Y = 0f }, rail, 0.07f, 8);
            }

            // These poles end at 4.5 + 0.95 + 1.5 = 6.95, just past the roof's lower edge at 6.9,
            // so the roof looks carried.
            m.Rod(Palette.White, (end + aside) with { Y = 0f }, end + aside + new Vector3(0f, 1.5f, 0f), 0.09f, 8);
            m.Rod(Palette.White, (high + aside) with { Y = 0f }, high + aside + new Vector3(0f, 1.5f, 0f), 0.09f, 8);

            var way = high - low;
            // One long box turned along the slope guards the side of the stairs, and the next one
            // guards the platform. The ends get no box, so people can step on from the stairs and
            // off to the chute.
            m.Solids.Add(new Solid(((low + high) / 2f) + aside, new Vector3(0.1f, 2f, way.Length()), Angles.Look(way)));
            m.Solids.Add(new Solid(((high + end) / 2f) + aside, new Vector3(0.1f, 2.2f, 1.9f), Quaternion.Identity));
        }

        m.Paint(Palette.Teal).Lathe(new Vector3(0f, PlatformHeight + 2.4f, PlatformZ), [new(0f, 0f), new(1.7f, 0f), new(1.5f, 0.15f), new(0f, 1.1f)], 24);
        m.Paint(Palette.Mustard).Ball(new Vector3(0f, PlatformHeight + 3.6f, PlatformZ), 0.2f);
    }
}
