using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>
/// A way in which an avatar accompanies another one: in front, at its hand, or on its back. Mark a static field with [Listed].
/// <see cref="Companion"/> keeps the avatar in its place in all players' games.
/// </summary>
/// <param name="Key">Sorts the ways, whose numbers are sent between players.</param>
/// <param name="Place">Gives the companion's position and turn in the world, from the leader and the companion.</param>
public sealed record Companionship(string Key, Func<SceneObject, SceneObject, (Vector3 At, Quaternion Turn)> Place)
{
    // Seconds of the step towards the other player, and of the step back.
    private const float Step = 0.4f;

    public static IReadOnlyList<Companionship> All { get; } = [.. Doors.All<Companionship>().OrderBy(static c => c.Key, StringComparer.Ordinal)];

    /// <summary>Seconds in which the companion moves to its place.</summary>
    public float Coming { get; init; } = 0.5f;

    /// <summary>Metres of free ground needed in front of the leader; 0 if the players don't face each other.</summary>
    public float Room { get; init; }

    /// <summary>Movements of leader and companion at the start; empty for none.</summary>
    public (string Leader, string Companion) Movements { get; init; } = ("", "");

    /// <summary>Whether the movements use only the arms, so that both players can walk.</summary>
    public bool Walks { get; init; }

    /// <summary>Settings of both animators during the company; empty for none.</summary>
    public (string Leader, string Companion) Holds { get; init; } = ("", "");

    /// <summary>Hands that meet, "Left" or "Right"; null for none.</summary>
    public (string Leader, string Companion)? Hands { get; init; }

    /// <summary>Whether the players touch each other with their hands.</summary>
    public bool Meets => Hands is not null || Touches.Leader.Count + Touches.Companion.Count > 0;

    /// <summary>Whether other things in the hands are hidden.</summary>
    public bool NeedsHands => Meets || Holds != ("", "");

    /// <summary>Metres by which the players come closer for a while, and the seconds after the start at which this begins and ends.</summary>
    public (float Metres, float From, float To) Nearer { get; init; }

    /// <summary>Metres by which the players are closer at a time after the start. Small players have shorter arms.</summary>
    public float NearerAt(float since, SceneObject leader, SceneObject other) =>
        Nearer.Metres * MeanSize(leader, other) * Eased((since - Nearer.From) / Step) * Eased((Nearer.To - since) / Step);

    internal static float MeanSize(SceneObject one, SceneObject other) => (one.Transform.WorldScale.Y + other.Transform.WorldScale.Y) / 2f;

    internal static float Eased(float part)
    {
        part = Math.Clamp(part, 0f, 1f);
        return part * part * (3f - (2f * part));
    }

    /// <summary>Texts between both names for players nearby, at the start and at the end; empty for none.</summary>
    public (string Start, string End) Told { get; init; } = ("", "");

    /// <summary>Places where each player's hands touch the other one; empty for none.</summary>
    public (IReadOnlyList<Touch> Leader, IReadOnlyList<Touch> Companion) Touches { get; init; } = ([], []);

    public bool Embraces => !Walks && Touches.Leader.Count > 0;
}
