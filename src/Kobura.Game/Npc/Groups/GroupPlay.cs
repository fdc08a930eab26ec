/*
 * Defines the activities that a small outdoor group can take up. Each pairs a name with roles, and
 * a role gives a place around the group's middle and the movements for it. An activity can also
 * bring a prop on the ground, a sound or a component that moves things. The activities are
 * private, and Find picks one by name from what Doors.All returns.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

/// <summary>An outdoor activity of a small group.</summary>
public sealed record GroupPlay(string Name, params IReadOnlyList<GroupRole> Roles)
{
    private const string WatchingMovement = "idle-2";

    [Listed]
    private static readonly GroupPlay Ball = new("Ball", [.. Ring(3, 2f, 50f).Select(static at => new GroupRole(at))])
    {
        AddMovingThings = static it => it.Add<PassedBall>(),
    };

    [Listed]
    private static readonly GroupPlay Picnic = new("Picnic", [.. Ring(3, 1.5f, 40f).Select(static at => new GroupRole(at)
    {
        Body = ["sit-kneel"], Arms = ["eat", "talk", "drink", "clap", "listen", "talk-lively"],
    })])
    {
        GroundProp = Outdoors.Picnic,
    };

    [Listed]
    private static readonly GroupPlay Kite = new(
        "Kite",
        new(Vector2.Zero) { Body = ["hold-line"], IsFacingForward = true },
        new(new(-1.5f, 0.5f)) { Body = ["point", "cheer", WatchingMovement, "clap"], IsFacingForward = true },
        new(new(1.4f, -0.3f)) { Body = ["clap", WatchingMovement, "wave-both", "point"], IsFacingForward = true })
    {
        AddMovingThings = static it => it.Add<FlyingKite>(),
    };

    [Listed]
    private static readonly GroupPlay Band = new(
        "Band",
        new(new(0f, 0.3f)) { Body = ["sing"], IsFacingForward = true, HeldInstrument = ("RightHand/now", "MIC") },
        new(new(-1.3f, -0.1f)) { Body = ["guitar"], IsFacingForward = true, HeldInstrument = ("Lap", "GUITAR") },
        new(new(1.3f, -0.1f)) { Body = ["violin"], IsFacingForward = true, HeldInstrument = ("Shoulder", "VIOLIN") })
    {
        Sound = "instrumentGuitar",
    };

    internal Prop? GroundProp { get; init; }

    /// <summary>Sound that plays while at least two people take part; empty for none.</summary>
    public string Sound { get; init; } = "";

    public Action<SceneObject>? AddMovingThings { get; init; }

    /// <summary>
    /// First throws if no activity has this name, so callers must pass an existing one, in the same
    /// upper and lower case.
    /// </summary>
    public static GroupPlay Find(string name) => Doors.All<GroupPlay>().First(p => p.Name == name);

    /// <summary>
    /// Spaces the places evenly on a circle, clockwise as seen from above, beginning at turn
    /// degrees from straight ahead. Sine goes to the right and cosine to the front, so Ring(3, 2f,
    /// 50f) gives 50, 170 and 290 degrees, the first at about (1.53, 1.29).
    /// </summary>
    private static IEnumerable<Vector2> Ring(int count, float radius, float turn = 0f) =>
        Enumerable.Range(0, count).Select(i => MathF.SinCos((i * MathF.Tau / count) + (turn * MathF.PI / 180f))).Select(a => new Vector2(a.Sin, a.Cos) * radius);
}
