using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Protocol.Mysteries;
using Kobura.Stage.Models;

namespace Kobura.Game.Mysteries;

/// <summary>What shows where the story has something to tell.</summary>
internal static class StoryMarks
{
    private static readonly Prop Sparkle = new(static m =>
    {
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 4f);
            m.Paint(Palette.Lamp, Finish.Glow).Rod(Vector3.Zero, new Vector3(sin, cos, 0f) * 0.085f, 0.017f, 6, 0.001f);
            m.Paint(Palette.Mustard, Finish.Glow).Rod(Vector3.Zero, new Vector3(sin + cos, cos - sin, 0f) * 0.032f, 0.011f, 6, 0.001f);
        }
    });

    private static readonly Prop Paper = new(static m =>
    {
        m.Post(Palette.Cream, 0f, 0.94f, 0f, 0.86f, 0.95f, 0.09f, 0.004f);
        Lettering.Write(m, "CLOSED", new Vector3(0f, 1.42f, 0.05f), 0.13f, Palette.Navy);
    });

    /// <summary>A small star that hovers.</summary>
    [Template("mysteries/area")]
    public static void BuildArea(SceneObject it)
    {
        var star = it.AddChild("Star", new(0f, 0.4f, 0f));
        Sparkle.Build(star);
        star.Add<Hovering>();
        it.AddChild("Shine", new(0f, 0.4f, 0f)).Add<PointLight>(static l => (l.Range, l.Strength, l.Color) = (1.4f, 0.5f, Palette.Lamp));
    }

    /// <summary>Only the phone shows it.</summary>
    [Template("mysteries/photo")]
    public static void BuildPhoto(SceneObject it) => it.AddChild("Focus");

    /// <summary>Nobody sees it. It is one metre wide before it is scaled.</summary>
    [Template("mysteries/trigger")]
    public static void BuildTrigger(SceneObject it) => it.Add<BoxCollider>(static c => (c.Center, c.Size, c.IsTrigger) = (new(0f, 1f, 0f), new(1f, 2f, 1f), true));

    /// <summary>Ground across the corridor, with something on it that somebody has left there; it is taken along with the lines.</summary>
    [Template("mysteries/trigger-crane")]
    public static void BuildCrane(SceneObject it)
    {
        it.Add<BoxCollider>(static c => (c.Center, c.Size, c.IsTrigger) = (new(0f, 1f, 0f), new(4f, 2f, 2.6f), true));
        var crane = it.World.Spawn("mysteries/crane");
        crane.Transform.SetParent(it.Transform, keepWorld: false);
        crane.Transform.LocalScale = new(1.6f);
        Lying.Lay(crane, default, new(0f, 35f, 0f));
    }

    /// <summary>Nobody sees it either. It is one metre wide before it is scaled.</summary>
    [Template("mysteries/slow-down")]
    public static void BuildSlowDown(SceneObject it)
    {
        it.Add<BoxCollider>(static c => (c.Center, c.Size, c.IsTrigger) = (new(0f, 0.2f, 0f), new(1f, 0.4f, 1f), true));
        it.Add<QVRTrigger_SlowDownPlayerNearWalls>();
    }

    [Template("mysteries/evening-train")]
    public static void BuildTrain(SceneObject it) => it.Add<EveningTrain>();

    /// <summary>Until the story's last day the door at which it stands is locked, and its pane has paper before it.</summary>
    [Template("mysteries/tower-lock")]
    public static void BuildTowerLock(SceneObject it)
    {
        if (MysteryBook.Instance.Day < StoryText.Days.Max(static d => d.Number))
        {
            Paper.Build(it);
            it.Add<BoxCollider>(static c => (c.Center, c.Size) = (new(0f, 1.05f, 0f), new(1.2f, 2.1f, 0.12f)));
            it.Add<TowerLock>();
        }
    }
}
