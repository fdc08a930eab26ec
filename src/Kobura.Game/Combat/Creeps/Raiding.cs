/*
 * Gives creeps two urges: walking from corner to corner, and chasing this game's own player.
 * Patrol scores 0.6 and Chase 3, and Chase may interrupt. Prey decides both whether a chase can
 * begin and, at each check, whether it goes on. The routines keep their place and mood in the
 * Creep, and steer through the mind or its NavAgent.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

internal static class Raiding
{
    /// <summary>
    /// The gap between the first two keeps a chase from flickering at the edge: a player at 12 m
    /// isn't noticed by a calm creep, but a running chase lasts up to 17 m.
    /// </summary>
    private const float NoticeMetres = 10f, GiveUpMetres = 17f, BumpMetres = 0.95f;

    private const float CheckSeconds = 0.25f, MostChaseSeconds = 14f;

    private const float BumpMetresPerSecond = 4.5f;

    [Listed]
    private static readonly Urge Patrol = new(Nature.Monster, static mind => mind.Object.Get<Creep>() is { PatrolCorners.Count: > 0 } ? 0.6f : 0f, WalkToNextCorner);

    [Listed]
    private static readonly Urge Chase =
        new(Nature.Monster, static mind => mind.Object.Get<Creep>() is { } creep && Prey(mind, creep.IsCross ? GiveUpMetres : NoticeMetres) is not null ? 3f : 0f, Hunt)
        {
            CanInterrupt = true, LeastRepeatSeconds = 2.5f,
        };

    /// <summary>
    /// Null if the player is missing, too far away, out of life or in a respite, so each of these
    /// also ends a running chase.
    /// </summary>
    private static SceneObject? Prey(Mind mind, float within) =>
        Avatar.Own(mind.World)?.Object is { } player && Acts.IsNear(player.Transform.Position, mind.Transform.Position, within)
            && player.Get<Life>() is { IsOut: false } && player.Get<Respite>() is not { IsOn: true } ? player : null;

    private static IEnumerable<Wait> WalkToNextCorner(Mind mind)
    {
        var creep = mind.Object.Get<Creep>()!;
        // Wraps around after the last corner: with four corners, 3 is followed by 0. Patrol's
        // score makes sure that there is at least one, as the remainder needs a count above zero.
        creep.CornerIndex = (creep.CornerIndex + 1) % creep.PatrolCorners.Count;
        yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, creep.PatrolCorners[creep.CornerIndex], 2f), 0.65f + (mind.World.Random.NextSingle() * 0.85f)));
        yield return Wait.Seconds(0.5f + mind.World.Random.NextSingle());
    }

    private static IEnumerable<Wait> Hunt(Mind mind)
    {
        var creep = mind.Object.Get<Creep>()!;
        var legs = mind.Object.Get<NavAgent>()!;
        float usual = legs.Speed;
        creep.HasNoticed = true;
        try
        {
            legs.Speed = usual * 1.7f;
            // Looks for the prey anew every 0.25 seconds, so the destination follows a moving
            // player, for at most 56 rounds.
            for (float after = 0f; after < MostChaseSeconds && Prey(mind, GiveUpMetres) is { } player; after += CheckSeconds)
            {
                legs.Destination = player.Transform.Position;
                var way = (player.Transform.Position - mind.Transform.Position) with { Y = 0f };
                if (way.Length() < BumpMetres)
                {
                    legs.Destination = null;
                    mind.Object.Get<CharacterBody>()?.Jump(2f);
                    AudioManagerArchive.Instance.PlayAt("qev_softimpact", mind.Transform.Position);
                    // The tiny Z part gives Normalize a direction even if both stand on the same
                    // spot.
                    player.Get<Life>()!.Take(new Hit(1, mind.Object) { Push = Vector3.Normalize(way + new Vector3(0f, 0f, 0.001f)) * BumpMetresPerSecond });

                    yield return Wait.Seconds(1.5f);
                    yield break;
                }

                yield return Wait.Seconds(CheckSeconds);
            }
        }
        finally
        {
            (legs.Speed, legs.Destination, creep.HasNoticed) = (usual, null, false);
        }
    }
}
