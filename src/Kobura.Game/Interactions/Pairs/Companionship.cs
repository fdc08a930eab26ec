using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>
/// A way in which an avatar goes along with another one: before it, at its hand, on its back. Mark a static one with [Listed];
/// <see cref="Companion"/> keeps the avatar there in everybody's game.
/// </summary>
/// <param name="Key">Puts them into the order in which they are numbered among players.</param>
/// <param name="Place">Where and how turned the second one is beside the first.</param>
public sealed record Companionship(string Key, Func<SceneObject, SceneObject, (Vector3 At, Quaternion Turn)> Place)
{
    // Seconds of the step towards the other one, and of that back.
    private const float Step = 0.4f;

    public static IReadOnlyList<Companionship> All { get; } = [.. Doors.All<Companionship>().OrderBy(static c => c.Key, StringComparer.Ordinal)];

    /// <summary>Seconds in which the second one comes to that place.</summary>
    public float Coming { get; init; } = 0.5f;

    /// <summary>Metres of free ground that they need before the leader; 0 if they needn't turn to each other.</summary>
    public float Room { get; init; }

    /// <summary>What the bodies of both do as soon as they are together; empty for what they do anyway.</summary>
    public (string Leader, string Companion) Movements { get; init; } = ("", "");

    /// <summary>The movements are for the arms alone, so that both can walk.</summary>
    public bool Walks { get; init; }

    /// <summary>What the animators of both are told as long as they are together; empty for nothing.</summary>
    public (string Leader, string Companion) Holds { get; init; } = ("", "");

    /// <summary>Hands that meet, "Left" or "Right"; null if none do.</summary>
    public (string Leader, string Companion)? Hands { get; init; }

    /// <summary>Their hands are at each other, or at the other one's body.</summary>
    public bool Meets => Hands is not null || Touches.Leader.Count + Touches.Companion.Count > 0;

    /// <summary>What the hands hold otherwise is out of sight meanwhile.</summary>
    public bool NeedsHands => Meets || Holds != ("", "");

    /// <summary>Metres by which they are nearer to each other for a while, from and to so many seconds after the start.</summary>
    public (float Metres, float From, float To) Nearer { get; init; }

    /// <summary>Metres by which they are nearer to each other so many seconds after the start; small ones have shorter arms.</summary>
    public float NearerAt(float since, SceneObject leader, SceneObject other) =>
        Nearer.Metres * MeanSize(leader, other) * Eased((since - Nearer.From) / Step) * Eased((Nearer.To - since) / Step);

    internal static float MeanSize(SceneObject one, SceneObject other) => (one.Transform.WorldScale.Y + other.Transform.WorldScale.Y) / 2f;

    internal static float Eased(float part)
    {
        part = Math.Clamp(part, 0f, 1f);
        return part * part * (3f - (2f * part));
    }

    /// <summary>What those near read between both names at the start and at the end; empty for nothing.</summary>
    public (string Start, string End) Told { get; init; } = ("", "");

    /// <summary>Where both lay their hands on the other one; empty if they don't.</summary>
    public (IReadOnlyList<Touch> Leader, IReadOnlyList<Touch> Companion) Touches { get; init; } = ([], []);

    /// <summary>Both stand still and hold each other.</summary>
    public bool Embraces => !Walks && Touches.Leader.Count > 0;
}
