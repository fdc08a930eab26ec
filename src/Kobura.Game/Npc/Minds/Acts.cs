/*
 * Supplies the routines and questions from which behaviour is put together, such as walking,
 * lingering, sitting and following. Routines yield Wait steps and nest through Wait.Run, so
 * calling one does nothing until it is run. Those that change the agent's speed and destination,
 * or IsIdle, put them back in a finally block, because they may be stopped at any step. WalkTo
 * doesn't report whether it arrived, so a caller that depends on it must check the distance, as
 * SitDownOn does.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

/// <summary>Short routines of which urges consist, such as walking and resting. If stopped early, they clean up.</summary>
public static partial class Acts
{
    public const float PostToPlaceMetres = 6f;

    private const float MostWalkSeconds = 120f;

    private const float PlayerStopSeconds = 6f;

    private const float QuestMeetingMetres = 16f;

    // A student to whom the player's quest leads stops longer by this factor.
    private const float QuestStopFactor = 4f;

    private const float CheckSeconds = 0.2f;

    private const int SpotTries = 12;

    // Lower than the rating of any other spot.
    private const float SpotBehindWallRating = -0.5f;

    private const float PastimeMetres = 6f;

    private const float PostArrivalMetres = 0.5f;

    private const float EnoughRoomMetres = 0.9f;

    private const float FollowerSideMetres = 0.9f;

    private const float FollowerStopMetres = 0.2f;

    private const float ViewBlockMetres = 0.45f;

    private const float LeastTeleportMetres = 10f;

    private static readonly string[] IdleMovements = [PersonController.MovingState, "idle-2", "idle-3", "idle-4", "idle-8", "idle-10", "idle-11", "idle-5", "think"];

    /// <summary>
    /// The height limit keeps people on different floors from counting as near, even if the
    /// distance is large enough to reach the other floor.
    /// </summary>
    public static bool IsNear(Vector3 a, Vector3 b, float distance) => MathF.Abs(a.Y - b.Y) < 1.5f && Vector3.Distance(a, b) < distance;

    /// <summary>
    /// Draws up to 12 random points and keeps the one farthest from other people, stopping early at
    /// 0.9 m of room. If no point is found, it returns near itself.
    /// </summary>
    public static Vector3 FreeSpot(World world, Vector3 near, float distance)
    {
        var (spot, most) = (near, -1f);
        for (int i = 0; i < SpotTries && most < EnoughRoomMetres; i++)
        {
            // Any spot in the same room rates at least 0 and so beats one behind a wall at -0.5,
            // which in turn beats the starting value of -1. A spot behind a wall is therefore used
            // only if nothing better turns up.
            if (world.Get<Navigation>().RandomPoint(near, distance, out var found) && IsNear(found, near, distance)
                && (Place.AreInOneRoom(world, near, found) ? MetresToNearestPerson(world, found) : SpotBehindWallRating) is var room && room > most)
            {
                (spot, most) = (found, room);
            }
        }

        return spot;
    }

    private static float MetresToNearestPerson(World world, Vector3 spot)
    {
        float room = float.PositiveInfinity;
        foreach (var mind in world.Live<Mind>())
        {
            Keep(mind.Transform.Position);
            // Places that people are walking to count as taken too; otherwise two people could
            // choose the same spot before either gets there.
            Keep(mind.Object.Get<NavAgent>()?.Destination ?? mind.Transform.Position);
        }

        // Stays infinite if nobody is at this height, which ends the search in FreeSpot at once.
        return room;

        void Keep(Vector3 taken) => room = MathF.Abs(taken.Y - spot.Y) < 1.5f ? MathF.Min(room, Vector3.Distance(taken, spot)) : room;
    }

    /// <param name="hurry">Factor of the usual speed.</param>
    public static IEnumerable<Wait> WalkTo(this Mind mind, Vector3 place, float hurry = 1f)
    {
        // A seated person has to get up first, and the walk begins when that is complete.
        if (mind.Object.Get<Sitter>()?.IsSeated == true)
        {
            yield return Wait.Run(mind.StandUpAfter(0f));
        }

        var agent = mind.Object.Get<NavAgent>()!;
        float usual = agent.Speed;
        try
        {
            agent.Speed *= hurry;
            agent.Destination = null;
            agent.Destination = place;
            float stopped = 0f;
            // Ends on arrival, if there is no path, or after 120 s including pauses. While the
            // path is pending, HasArrived is ignored, as it says nothing yet about the new
            // destination.
            for (float walked = 0f; walked < MostWalkSeconds
                && !(agent.PathState == NavPathState.Missing || (agent.PathState != NavPathState.Pending && agent.HasArrived)); walked += CheckSeconds)
            {
                // Counts how long the player has held the person up. Being addressed adds 0.2 s
                // per check and reaches the limit of 6 s after 30 checks; being found through the
                // quest adds 0.05 s and lasts four times as long, about 24 s. After that the
                // person walks on, until neither applies and the count returns to 0.
                stopped = IsAddressed(mind) ? stopped + CheckSeconds : mind.IsFoundByPlayer() ? stopped + (CheckSeconds / QuestStopFactor) : 0f;
                agent.IsPaused = stopped is > 0f and < PlayerStopSeconds;
                yield return Wait.Seconds(CheckSeconds);
            }
        }
        finally
        {
            (agent.Destination, agent.IsPaused, agent.Speed) = (null, false, usual);
        }
    }

    /// <param name="turns">Each turn takes at least six seconds.</param>
    public static IEnumerable<Wait> Linger(this Mind mind, int turns)
    {
        mind.IsIdle = true;
        try
        {
            // An urgent need ends the turns early. A claim by somebody else overrides both, so the
            // person stays until the conversation is over.
            for (; turns > 0 || Claims.HolderOf(mind.Object) is not null; turns = mind.Object.Get<Needs>()?.FirstUrgent is null ? turns - 1 : 0)
            {
                // Changes the movement only if an idle one is playing, so talking or listening
                // isn't interrupted.
                if (mind.Object.Get<Animator>() is { } animator && IdleMovements.Contains(animator.StateName()))
                {
                    animator.Play(IdleMovements[mind.World.Random.Next(IdleMovements.Length)], blend: 0.7f);
                }

                yield return Wait.Seconds(6f + (mind.World.Random.NextSingle() * 5f));
                if (mind.Habits.PastimeMovement.Length > 0 && mind.HasTime && IsNear(mind.Transform.Position, mind.Habits.FavouritePlace, PastimeMetres)
                    && !Weather.Instance.RainsOn(mind.Transform.Position))
                {
                    // The order matters: TakePost may seat the person, and PassTime then behaves
                    // differently for somebody seated.
                    yield return Wait.Run(mind.TakePost());
                    yield return Wait.Run(PassTime(mind, mind.Habits.PastimeMovement));
                }
            }
        }
        finally
        {
            mind.IsIdle = false;
        }
    }

    /// <summary>A post is the exact place of a favourite activity, such as an easel or a piano stool.</summary>
    public static IEnumerable<Wait> TakePost(this Mind mind)
    {
        // Without a fixed direction any place near the favourite one will do, so there is no post
        // to take.
        if (mind.Habits is not { Turn: { } turn, FavouritePlace: var heart } || mind.Object.Get<Sitter>()?.IsSeated == true)
        {
            yield break;
        }

        if (mind.PostSeat() is { } seat)
        {
            // If the post has a seat and it is taken, the person stays where they are instead of
            // walking into whoever sits there.
            if (seat.IsFree)
            {
                yield return Wait.Run(mind.SitDownOn(seat));
            }

            yield break;
        }

        if (!IsNear(mind.Transform.Position, heart, PostArrivalMetres))
        {
            yield return Wait.Run(mind.WalkTo(heart));
        }

        mind.LookAt(mind.Transform.Position + Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0f, turn, 0f)));
    }

    public static bool HasPostAt(this Mind mind, SceneObject place) => mind.Habits.Turn is not null && IsNear(mind.Habits.FavouritePlace, place.Transform.Position, PostToPlaceMetres);

    /// <summary>
    /// A seat belongs to the post if it is within 0.5 m of the favourite place; null if there is
    /// none or the person has no fixed direction.
    /// </summary>
    public static Seat? PostSeat(this Mind mind) =>
        mind.Habits.Turn is null ? null : mind.World.All<Seat>().FirstOrDefault(s => IsNear(s.Transform.Position, mind.Habits.FavouritePlace, PostArrivalMetres));

    private static IEnumerable<Wait> PassTime(Mind mind, string movement)
    {
        // Somebody seated keeps sitting for 20 to 50 s and then gets up, without playing the
        // movement. Others play it for 8 s, holding the thing it needs, if any.
        if (mind.Object.Get<Sitter>()?.IsSeated == true)
        {
            yield return Wait.Run(mind.StandUpAfter(20f + (mind.World.Random.NextSingle() * 30f)));
            mind.Object.Get<Needs>()?.Satisfy(Need.BORED, strong: false);
            yield break;
        }

        var thing = Handling.TemplateFor(movement) is { } needed ? Handling.Hold(mind.Object, needed) : null;
        try
        {
            mind.Object.Get<Animator>()?.Play(movement, blend: 0.5f);
            yield return Wait.Seconds(8f);
            mind.Object.Get<Needs>()?.Satisfy(Need.BORED, strong: false);
        }
        finally
        {
            thing?.Destroy();
        }
    }

    public static IEnumerable<Wait> SitDownOn(this Mind mind, Seat seat, float hurry = 1f)
    {
        // Aims half a metre in front of the seat, where the person can turn and sit down.
        yield return Wait.Run(mind.WalkTo(seat.Transform.Position + (seat.Transform.Forward * 0.5f), hurry));
        // The animator takes the style as tenths, so style 3 is passed as 0.3.
        mind.Object.Get<Animator>()?.SetFloat(PersonController.SittingStyleParameter, mind.World.Random.Next(PersonController.ChairStyleCount) / 10f);
        // Both are checked after the walk, which may have ended too far away and during which the
        // seat may have become one left to the player.
        if (Vector3.Distance(mind.Transform.Position, seat.Transform.Position) < 1.5f && !IsLeftToPlayer(seat))
        {
            mind.Object.Get<Sitter>()!.SitDown(seat);
        }
    }

    /// <summary>
    /// Finishes when the sitter is no longer seated, so a caller can start walking right after it.
    /// </summary>
    public static IEnumerable<Wait> StandUpAfter(this Mind mind, float seconds)
    {
        yield return Wait.Seconds(seconds);
        var sitter = mind.Object.Get<Sitter>()!;
        sitter.StandUp();
        yield return Wait.Until(() => !sitter.IsSeated);
    }

    /// <summary>
    /// A random one of the free seats in reach, without saddles and seats left to the player; null
    /// if there is none.
    /// </summary>
    public static Seat? FreeSeat(this Mind mind, Vector3 near, float distance)
    {
        var free = mind.World.All<Seat>().Where(s => s.IsFree && !s.IsSaddle && IsNear(s.Transform.Position, near, distance) && !IsLeftToPlayer(s)).ToArray();
        return free.Length == 0 ? null : free[mind.World.Random.Next(free.Length)];
    }

    /// <summary>
    /// Seats on a shuttle that is waiting are kept free for the player.
    /// </summary>
    private static bool IsLeftToPlayer(Seat seat) => seat.Object.GetAbove<Shuttles>() is { IsWaiting: true };

    /// <summary>
    /// Has no end of its own while the followed one exists; it runs until that one is destroyed or
    /// the routine is stopped.
    /// </summary>
    public static IEnumerable<Wait> Follow(this Mind mind, SceneObject whom, float speed, float distance)
    {
        var agent = mind.Object.Get<NavAgent>()!;
        var usual = (agent.Speed, agent.StoppingDistance);
        (agent.Speed, agent.StoppingDistance) = (speed, distance);
        try
        {
            Vector3? seen = null;
            var before = whom.Transform.Position;
            while (!whom.IsDestroyed)
            {
                // More than 10 m within one frame can't be walking, so the follower is moved along
                // too. Clearing seen makes the code below plan a new way.
                if (Vector3.Distance(before, whom.Transform.Position) > LeastTeleportMetres)
                {
                    agent.Warp(FreeSpot(mind.World, whom.Transform.Position, FollowerSideMetres * 2f));
                    seen = null;
                }

                before = whom.Transform.Position;
                // A new way is planned if there is none, if the other has moved more than 0.4 m
                // since the last plan, or if the follower has arrived but stands in the camera's
                // view. Smaller moves are ignored.
                if (seen is not { } at || agent.Destination is null || Vector3.Distance(at, whom.Transform.Position) > 0.4f
                    || (agent.HasArrived && IsBlockingView(mind.Object, whom)))
                {
                    seen = whom.Transform.Position;
                    // At a free side the follower goes almost to the exact spot. If no side is
                    // free, it heads for the person and stops at the given distance.
                    var side = FreeSideOf(whom, mind);
                    (agent.Destination, agent.StoppingDistance) = (side ?? whom.Transform.Position, side is null ? distance : FollowerStopMetres);
                }

                yield return Wait.Frame;
            }
        }
        finally
        {
            agent.Destination = null;
            (agent.Speed, agent.StoppingDistance) = usual;
        }
    }

    internal static Vector3? FreeSideOf(SceneObject whom, Mind mind)
    {
        var right = SeenRightOf(whom);
        // Tries the right at 0.9 m, then the left, then both again at 1.8 m. A side counts as free
        // if nothing is in the way and no other mind stands there or is heading there.
        foreach (var side in (ReadOnlySpan<Vector3>)[right * FollowerSideMetres, right * -FollowerSideMetres, right * 2f * FollowerSideMetres, right * -2f * FollowerSideMetres])
        {
            var place = whom.Transform.Position + side;
            if (Surroundings.FreeMetres(whom, Vector3.Normalize(side), side.Length()) >= side.Length() && !mind.World.All<Mind>().Any(m => m != mind && IsFor(m, place)))
            {
                return Surroundings.OnGround(whom, place);
            }
        }

        return null;

        static bool IsFor(Mind other, Vector3 place) => IsNear(other.Transform.Position, place, FollowerStopMetres * 2f)
            || (other.Object.Get<NavAgent>()?.Destination is { } goal && IsNear(goal, place, FollowerStopMetres * 2f));
    }

    /// <summary>
    /// For the player's own avatar, right is meant as seen by the camera, so a follower appears
    /// beside the avatar on the screen. The small offset avoids normalizing a zero vector.
    /// </summary>
    public static Vector3 SeenRightOf(SceneObject whom) =>
        CameraOf(whom) is { } view ? Vector3.Normalize((view.Right with { Y = 0f }) + new Vector3(0.0001f, 0f, 0f)) : whom.Transform.Right;

    private static Transform? CameraOf(SceneObject whom) =>
        whom == Avatar.Own(whom.World)?.Object && UIOptions.Exists ? UIOptions.Instance.mainCamera1?.Transform : null;

    private static bool IsBlockingView(SceneObject who, SceneObject whom)
    {
        if (CameraOf(whom) is not { } view)
        {
            return false;
        }

        var (way, to) = ((view.Position - whom.Transform.Position) with { Y = 0f }, (who.Transform.Position - whom.Transform.Position) with { Y = 0f });
        // Length of the follower's offset along the line from the person to the camera. With the
        // camera 4 m behind and the follower 1 m behind and 0.3 m aside, ahead is 1 and the
        // sideways rest 0.3 m, below 0.45, so the view is blocked.
        float ahead = Vector3.Dot(way, to) / MathF.Max(way.Length(), 0.01f);
        return ahead > 0.3f && (to - (Vector3.Normalize(way + new Vector3(0.0001f, 0f, 0f)) * ahead)).Length() < ViewBlockMetres;
    }

    private static bool IsAddressed(Mind mind) =>
        UIOptions.Exists && UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>()?.Target == mind.Object;

    public static bool IsSought(this Mind mind) => mind.World.First<Timetable>()?.SoughtPerson == mind.Object.Name;

    public static bool IsNeededByQuest(this Mind mind) => mind.World.First<Timetable>()?.IsNeededByQuest(mind.Object.Name) == true;

    /// <summary>
    /// True if the wayfinder points to this person and the player's avatar is within 16 m; WalkTo
    /// then makes the person wait.
    /// </summary>
    public static bool IsFoundByPlayer(this Mind mind) =>
        mind.World.First<Wayfinder>()?.Target == mind.Object && Avatar.Own(mind.World) is { } player && IsNear(player.Transform.Position, mind.Transform.Position, QuestMeetingMetres);
}
