/*
 * Finds somebody seated whom a standing character blocks and sends the character to a free spot in
 * front of them, 1.4 metres ahead. SitterAt serves the strength and Follow alike, so a sitter who
 * has got up in between causes no walk.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>People who stand in front of a seat step aside when somebody sits down on it.</summary>
internal static class MakingWay
{
    private const float BlockingMetres = 0.6f;

    private const float AsideMetres = 1.4f;

    // Stepping aside comes before greeting the player, which is still possible afterwards.
    private const float UrgeStrength = 4.5f;

    [Listed]
    private static readonly Urge Step = new(Nature.People, static mind => SitterAt(mind) is null ? 0f : UrgeStrength, Follow) { CanInterrupt = true };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (SitterAt(mind) is { } sitter)
        {
            yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, sitter.Position + (sitter.Forward * AsideMetres), 0.5f)));
            yield return Wait.Run(mind.Linger(turns: 1));
        }
    }

    /// <summary>
    /// Avatars are checked before other sitters, and whoever is seated themselves makes way for
    /// nobody.
    /// </summary>
    private static Transform? SitterAt(Mind mind)
    {
        if (mind.Object.Get<Sitter>()?.IsSeated == true)
        {
            return null;
        }

        foreach (var avatar in mind.World.Live<Avatar>())
        {
            // For avatars closeness is enough, whichever side the character stands on.
            if (Acts.IsNear(avatar.Transform.Position, mind.Transform.Position, BlockingMetres) && avatar.Object.Get<ThirdPersonCharacter>()?.isSitting() == true)
            {
                return avatar.Transform;
            }
        }

        // A character with a destination is leaving anyway, so just those without one are compared
        // with the seated characters.
        if (mind.Object.Get<NavAgent>()?.Destination is null)
        {
            foreach (Sitter sitter in mind.World.Live<Sitter>())
            {
                var way = mind.Transform.Position - sitter.Transform.Position;
                // The dot product is positive in front of the sitter: facing (0, 0, 1), an offset
                // of (0.2, 0, 0.4) gives 0.4, while (0, 0, -0.4) behind the back gives -0.4.
                if (sitter.IsSeated && Acts.IsNear(sitter.Transform.Position, mind.Transform.Position, BlockingMetres) && Vector3.Dot(way, sitter.Transform.Forward) > 0f)
                {
                    return sitter.Transform;
                }
            }
        }

        return null;
    }
}
