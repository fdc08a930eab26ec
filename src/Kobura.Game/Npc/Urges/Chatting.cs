using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Starts a conversation with another idle student or teacher.</summary>
internal static class Chatting
{
    private const float NearHeart = 6f;

    private const float InSight = 12f;

    [Listed]
    private static readonly Urge Chat = new(Nature.Student | Nature.Teacher, static mind => Friend(mind) is null ? 0f : 0.4f, Follow) { Rests = 45f };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (Friend(mind) is { } friend)
        {
            yield return Wait.Run(mind.ChatWith(friend, lines: 6));
        }
    }

    private static Mind? Friend(Mind mind)
    {
        foreach (var other in mind.World.All<Mind>())
        {
            if (other != mind && other.HasTime && (other.Nature & (Nature.Student | Nature.Teacher)) != 0
                && Acts.IsNear(other.Transform.Position, mind.Habits.Heart, mind.Habits.Stays ? NearHeart : InSight)
                && Vector3.Distance(other.Transform.Position, mind.Transform.Position) < InSight)
            {
                return other;
            }
        }

        return null;
    }
}
