/*
 * Starts a chat between a student or teacher and another one nearby who has time, as a weak urge.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class Chatting
{
    private const float BoundPartnerMetres = 6f;

    private const float PartnerMetres = 12f;

    [Listed]
    private static readonly Urge Chat = new(Nature.Student | Nature.Teacher, static mind => FindPartner(mind) is null ? 0f : 0.4f, Follow) { LeastRepeatSeconds = 45f };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        // Searched again, since the partner found while weighing the urge may be gone by now.
        if (FindPartner(mind) is { } friend)
        {
            yield return Wait.Run(mind.ChatWith(friend, lines: 6));
        }
    }

    /// <summary>
    /// Returns the first match, not the nearest. The partner must be close to this person's
    /// favourite place as well as to the person, so a chat does not draw people away from their
    /// place.
    /// </summary>
    private static Mind? FindPartner(Mind mind)
    {
        foreach (var other in mind.World.All<Mind>())
        {
            if (other != mind && other.HasTime && (other.Nature & (Nature.Student | Nature.Teacher)) != 0
                && Acts.IsNear(other.Transform.Position, mind.Habits.FavouritePlace, mind.Habits.IsBoundToPlace ? BoundPartnerMetres : PartnerMetres)
                && Vector3.Distance(other.Transform.Position, mind.Transform.Position) < PartnerMetres)
            {
                return other;
            }
        }

        return null;
    }
}
