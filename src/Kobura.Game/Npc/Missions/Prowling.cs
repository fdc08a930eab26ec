/*
 * Gives monsters two urges: to wander around their favourite place, and to run from the player.
 * Prowl has a constant strength of 0.3, while Flee jumps from 0 to 1 when the player is near and
 * may interrupt; both walk by way of Go.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Things;

namespace Kobura.Game.Npc;

internal static class Prowling
{
    private const float FearMetres = 4f;

    private const float FlightMetres = 12f;

    [Listed]
    private static readonly Urge Prowl = new(Nature.Monster, static _ => 0.3f, static mind => Go(mind, mind.Habits.FavouritePlace, 1f));

    /// <summary>
    /// The target lies 12 m from the creep, straight away from the player. The small offset keeps
    /// Normalize from dividing by zero when both stand on the same point.
    /// </summary>
    [Listed]
    private static readonly Urge Flee = new(Nature.Monster, static mind => NearPlayer(mind) is null ? 0f : 1f, static mind =>
        Go(mind, mind.Transform.Position + (Vector3.Normalize(mind.Transform.Position - NearPlayer(mind)!.Transform.Position + new Vector3(0.01f, 0f, 0f)) * FlightMetres), 1.9f))
    {
        CanInterrupt = true,
        LeastRepeatSeconds = 6f,
    };

    private static IEnumerable<Wait> Go(Mind mind, Vector3 near, float hurry)
    {
        yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, near, 7f), hurry));
        mind.Object.Get<Animal>()?.Stand();
        // Rests for 1 to 5 seconds, so monsters fall out of step with each other.
        yield return Wait.Seconds(1f + (mind.World.Random.NextSingle() * 4f));
    }

    private static SceneObject? NearPlayer(Mind mind) =>
        Avatar.Own(GameState.World)?.Object is { } player && Acts.IsNear(player.Transform.Position, mind.Transform.Position, FearMetres) ? player : null;
}
