/*
 * Builds the objects that mark story places in the world: sparkling areas, puddles, photo targets,
 * trigger boxes and the closed tower. Each Template method receives an object and fills it with
 * shapes, colliders and components, drawing on the Prop shapes defined above them. Some look at
 * the current day in MysteryBook and may leave the object empty. The trigger boxes only provide
 * the collider, except for the slow-down box, which brings its behaviour along.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Protocol.Mysteries;
using Kobura.Stage.Models;

namespace Kobura.Game.Mysteries;

internal static class StoryMarks
{
    /// <summary>
    /// Also compared with a photo record's resourceItem to tell flat writing from other targets, so
    /// the template and that check share one name.
    /// </summary>
    public const string WritingTemplate = "mysteries/photo-writing";

    /// <summary>
    /// Four long rays a quarter turn apart, with shorter ones between them. For i = 0 the long ray
    /// points to (0, 1) and the short one to (1, 1), which is about 0.045 long after scaling.
    /// </summary>
    private static readonly Prop Sparkle = new(static m =>
    {
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 4f);
            m.Paint(Palette.Lamp, Finish.Glow).Rod(Vector3.Zero, new Vector3(sin, cos, 0f) * 0.085f, 0.017f, 6, 0.001f);
            m.Paint(Palette.Mustard, Finish.Glow).Rod(Vector3.Zero, new Vector3(sin + cos, cos - sin, 0f) * 0.032f, 0.011f, 6, 0.001f);
        }
    });

    /// <summary>
    /// The balls sit at radius 0.33, just outside the disc's 0.3, and cover its edge like a rim of
    /// thrown-up earth.
    /// </summary>
    private static readonly Prop Hole = new(static m =>
    {
        m.Paint(Palette.WoodDark.Shade(0.7f), Finish.Matte).Disc(new(0f, 0.03f, 0f), Vector3.UnitY, 0.3f, 18);
        for (int i = 0; i < 13; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 13f);
            float size = 0.08f + (0.05f * Palette.Chance(i + 40));
            m.Paint(Palette.WoodDark.Vary(i, 0.1f)).Ball(new(sin * 0.33f, 0.02f, cos * 0.33f), new Vector3(size, size * 0.6f, size), 1);
        }
    });

    private static readonly Color Wet = Color.Lerp(Palette.Sky, Palette.Cream, 0.4f);

    private static readonly Prop Puddle = new(static m =>
    {
        // The darker layer is painted 0.04 wider and 0.004 lower, so it shows only as a rim: the
        // largest pool is 0.59 wide in radius below and 0.55 above. Overlapping discs in one layer
        // share a height and a colour, so they merge into one outline.
        foreach (var (color, more, up) in (ReadOnlySpan<(Color, float, float)>)[(Wet.Shade(0.86f), 0.04f, 0.022f), (Wet, 0f, 0.026f)])
        {
            ReadOnlySpan<(float, float, float)> pools =
                [(0f, 0f, 0.55f), (0.42f, 0.2f, 0.38f), (-0.45f, 0.22f, 0.36f), (-0.2f, -0.42f, 0.3f), (0.7f, -0.1f, 0.2f)];
            foreach (var (x, z, radius) in pools)
            {
                m.Paint(color, Finish.Airy).Disc(new(x, up, z), Vector3.UnitY, radius + more, 24);
            }
        }

        // Lies above both layers, at 0.03, or the water would cover it.
        m.Paint(Palette.White, Finish.Airy).Disc(new(-0.2f, 0.03f, 0.12f), Vector3.UnitY, 0.06f, 14);
    });

    private static readonly Prop Paper = new(static m =>
    {
        m.Post(Palette.Cream, 0f, 0.94f, 0f, 0.86f, 0.95f, 0.09f, 0.004f);
        Lettering.Write(m, "CLOSED", new Vector3(0f, 1.42f, 0.05f), 0.13f, Palette.Navy);
    });

    [Template("mysteries/area")]
    public static void BuildArea(SceneObject it)
    {
        // A child of its own, so that Hovering is attached to the star and not to the area.
        var star = it.AddChild("Star", new(0f, 0.4f, 0f));
        Sparkle.Build(star);
        star.Add<Hovering>();
        it.AddChild("Shine", new(0f, 0.4f, 0f)).Add<PointLight>(static l => (l.ReachMetres, l.Strength, l.Color) = (1.4f, 0.5f, Palette.Lamp));
    }

    [Template("mysteries/area-wheel")]
    public static void BuildDugWheel(SceneObject it)
    {
        BuildArea(it);
        Hole.Build(it.AddChild("Hole", new(0f, 0f, 0.95f)));
        var wheel = it.World.Spawn("mysteries/cog");
        // The parent comes first, because the local values below are relative to it. They put the
        // wheel over the hole, whose middle is at 0.95.
        wheel.Transform.SetParent(it.Transform, keepWorld: false);
        wheel.Transform.LocalScale = new(1.8f);
        wheel.Transform.LocalPosition = new(-0.02f, 0.17f, 0.9f);
        wheel.Transform.LocalRotation = Angles.ToRotation(-40f, 160f, 0f);
    }

    [Template("mysteries/puddle")]
    public static void BuildPuddle(SceneObject it)
    {
        // On other days the object still exists but has no shape.
        if (MysteryBook.Instance.Day == 1)
        {
            Puddle.Build(it);
        }
    }

    /// <summary>An invisible object that the phone's camera finds.</summary>
    [Template("mysteries/photo")]
    public static void BuildPhoto(SceneObject it) => it.AddChild("Focus");

    /// <summary>Writing on a surface, which the phone's camera can't read from the side.</summary>
    [Template(WritingTemplate)]
    public static void BuildWriting(SceneObject it) => BuildPhoto(it);

    /// <summary>
    /// Centred at half its height, so the box stands on the ground.
    /// </summary>
    [Template("mysteries/trigger")]
    public static void BuildConversationTrigger(SceneObject it) => it.Add<BoxCollider>(static c => (c.Center, c.Size, c.IsTrigger) = (new(0f, 1f, 0f), new(1f, 2f, 1f), true));

    [Template("mysteries/trigger-crane")]
    public static void BuildCraneTrigger(SceneObject it) => AddTriggerWithThing(it, "mysteries/crane", 0f);

    [Template("mysteries/trigger-note")]
    public static void BuildNoteTrigger(SceneObject it) => AddTriggerWithThing(it, "mysteries/note-rooms", 1.6f);

    /// <param name="away">Metres from the middle of the area to the thing.</param>
    private static void AddTriggerWithThing(SceneObject it, string thing, float away)
    {
        // The box reaches 1.3 m from the middle along Z. The crane at 0 therefore lies inside it,
        // while the note at 1.6 lies just behind it.
        it.Add<BoxCollider>(static c => (c.Center, c.Size, c.IsTrigger) = (new(0f, 1f, 0f), new(4f, 2f, 2.6f), true));
        var left = it.World.Spawn(thing);
        left.Transform.SetParent(it.Transform, keepWorld: false);
        left.Transform.LocalScale = new(1.6f);
        Lying.Lay(left, new(0f, 0f, -away), new(0f, 35f, 0f));
    }

    [Template("mysteries/slow-down")]
    public static void BuildSlowDown(SceneObject it)
    {
        it.Add<BoxCollider>(static c => (c.Center, c.Size, c.IsTrigger) = (new(0f, 0.2f, 0f), new(1f, 0.4f, 1f), true));
        it.Add<QVRTrigger_SlowDownPlayerNearWalls>();
    }

    [Template("mysteries/evening-train")]
    public static void BuildTrain(SceneObject it) => it.Add<EveningTrain>();

    [Template("mysteries/tower-lock")]
    public static void BuildTowerLock(SceneObject it)
    {
        // On the last day in StoryText nothing is built, which leaves the way open. The collider
        // isn't marked as a trigger, unlike the boxes above.
        if (MysteryBook.Instance.Day < StoryText.Days.Max(static d => d.Number))
        {
            Paper.Build(it);
            it.Add<BoxCollider>(static c => (c.Center, c.Size) = (new(0f, 1.05f, 0f), new(1.2f, 2.1f, 0.12f)));
            it.Add<TowerLock>();
        }
    }
}
