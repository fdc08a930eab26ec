using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>A way in which an avatar accompanies another one, such as on its back. Mark a static field with [Listed] to add one.</summary>
/// <param name="Key">Sorts the ways. Players' games send each other a way's number in this order.</param>
/// <param name="Place">Gives the companion's position and turn in the world, from the leader and the companion.</param>
public sealed record Companionship(string Key, Func<SceneObject, SceneObject, (Vector3 At, Quaternion Turn)> Place)
{
    private const float StepSeconds = 0.4f;

    public static IReadOnlyList<Companionship> All { get; } = [.. Doors.All<Companionship>().OrderBy(static c => c.Key, StringComparer.Ordinal)];

    public float ArrivalSeconds { get; init; } = 0.5f;

    /// <summary>Free ground needed in front of the leader; 0 if the players don't face each other.</summary>
    public float RoomMetres { get; init; }

    public (string Leader, string Companion) Movements { get; init; } = ("", "");

    public bool CanWalk { get; init; }

    public (string Leader, string Companion) AnimatorFlags { get; init; } = ("", "");

    /// <summary>"Left" or "Right"; null for none.</summary>
    public (string Leader, string Companion)? Hands { get; init; }

    public bool HandsMeet => Hands is not null || Touches.Leader.Count + Touches.Companion.Count > 0;

    public bool NeedsHands => HandsMeet || AnimatorFlags != ("", "");

    /// <summary>How far the companion steps towards the leader, and when. Both times are seconds since the companion joined.</summary>
    public (float Metres, float From, float To) Approach { get; init; }

    public float ApproachMetresAt(float since, SceneObject leader, SceneObject other) =>
        Approach.Metres * MeanSize(leader, other) * Eased((since - Approach.From) / StepSeconds) * Eased((Approach.To - since) / StepSeconds);

    internal static float MeanSize(SceneObject one, SceneObject other) => (one.Transform.WorldScale.Y + other.Transform.WorldScale.Y) / 2f;

    internal static float Eased(float part)
    {
        part = Math.Clamp(part, 0f, 1f);
        return part * part * (3f - (2f * part));
    }

    /// <summary>Texts between the names of leader and companion; empty for none.</summary>
    public (string Start, string End) OnlookerTexts { get; init; } = ("", "");

    public (IReadOnlyList<Touch> Leader, IReadOnlyList<Touch> Companion) Touches { get; init; } = ([], []);

    public bool Embraces => !CanWalk && Touches.Leader.Count > 0;
}
