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
    /// <summary>Metres from a place within which the spot of a person's favourite activity belongs to it.</summary>
    public const float PostReach = 6f;

    /// <summary>Most seconds of a walk before the person gives up.</summary>
    private const float LongestWay = 120f;

    /// <summary>Seconds that a walking person stops for the player.</summary>
    private const float Courtesy = 6f;

    // Metres within which a person to whom the quest leads waits for the player.
    private const float WaitsWithin = 16f;

    // Factor by which a person to whom the quest leads waits longer than others.
    private const float LongerBy = 4f;

    /// <summary>Seconds between two checks during a walk.</summary>
    private const float LookEvery = 0.2f;

    /// <summary>Number of random places that are tried for a free spot.</summary>
    private const int Tries = 12;

    /// <summary>Rating in metres of a spot behind a wall. It is lower than that of any other spot.</summary>
    private const float BehindWall = -0.5f;

    /// <summary>Metres within which a person is near the favourite place.</summary>
    private const float NearHeart = 6f;

    /// <summary>Metres within which a person is at the favourite place.</summary>
    private const float AtPost = 0.5f;

    // Metres to other people with which a spot has enough room.
    private const float Room = 0.9f;

    // Metres from a leader to the nearest places of followers at the sides.
    private const float Aside = 0.9f;

    // Metres from the place at a leader's side at which a follower stops.
    private const float AtSide = 0.2f;

    // Metres from the line between camera and player within which a follower is in the way.
    private const float InTheWay = 0.45f;

    // A person who moves by more metres than this in one frame was teleported.
    private const float Leap = 10f;

    private static readonly string[] Pastimes = [PersonController.Moving, "idle-2", "idle-3", "idle-4", "idle-8", "idle-10", "idle-11", "idle-5", "think"];

    /// <summary>Whether two places are near each other, on the same floor.</summary>
    public static bool IsNear(Vector3 a, Vector3 b, float distance) => MathF.Abs(a.Y - b.Y) < 1.5f && Vector3.Distance(a, b) < distance;

    /// <summary>A free place to stand near another place; in a crowd the place with the most room. Places behind a wall come last.</summary>
    public static Vector3 FreeSpot(World world, Vector3 near, float distance)
    {
        var (spot, most) = (near, -1f);
        for (int i = 0; i < Tries && most < Room; i++)
        {
            if (world.Get<Navigation>().RandomPoint(near, distance, out var found) && IsNear(found, near, distance)
                && (Place.AreInOneRoom(world, near, found) ? RoomAt(world, found) : BehindWall) is var room && room > most)
            {
                (spot, most) = (found, room);
            }
        }

        return spot;
    }

    /// <summary>Metres from a spot to the nearest person who stands there or walks there, on the same floor.</summary>
    private static float RoomAt(World world, Vector3 spot)
    {
        float room = float.PositiveInfinity;
        foreach (var mind in world.Live<Mind>())
        {
            Keep(mind.Transform.Position);
            Keep(mind.Object.Get<NavAgent>()?.Destination ?? mind.Transform.Position);
        }

        return room;

        void Keep(Vector3 taken) => room = MathF.Abs(taken.Y - spot.Y) < 1.5f ? MathF.Min(room, Vector3.Distance(taken, spot)) : room;
    }

    /// <summary>Gets up and walks to a place, or as near as possible. Stops for a while if a player wants to talk.</summary>
    /// <param name="hurry">Factor of the usual speed.</param>
    public static IEnumerable<Wait> WalkTo(this Mind mind, Vector3 place, float hurry = 1f)
    {
        if (mind.Object.Get<Sitter>()?.IsSeated == true)
        {
            yield return Wait.Run(mind.Rest(0f));
        }

        var agent = mind.Object.Get<NavAgent>()!;
        float usual = agent.Speed;
        try
        {
            agent.Speed *= hurry;
            agent.Destination = null;
            agent.Destination = place;
            float stopped = 0f;
            for (float walked = 0f; walked < LongestWay
                && !(agent.PathState == NavPathState.Missing || (agent.PathState != NavPathState.Pending && agent.HasArrived)); walked += LookEvery)
            {
                stopped = IsMeant(mind) ? stopped + LookEvery : mind.IsMet() ? stopped + (LookEvery / LongerBy) : 0f;
                agent.IsPaused = stopped is > 0f and < Courtesy;
                yield return Wait.Seconds(LookEvery);
            }
        }
        finally
        {
            (agent.Destination, agent.IsPaused, agent.Speed) = (null, false, usual);
        }
    }

    /// <summary>Stands for a number of turns of a few seconds each. A conversation prolongs this until it ends; an urgent need shortens it.</summary>
    public static IEnumerable<Wait> Linger(this Mind mind, int turns)
    {
        mind.IsIdle = true;
        try
        {
            for (; turns > 0 || Claims.HolderOf(mind.Object) is not null; turns = mind.Object.Get<Needs>()?.Critical is null ? turns - 1 : 0)
            {
                // Talking and waving aren't interrupted.
                if (mind.Object.Get<Animator>() is { } animator && Pastimes.Contains(animator.StateName()))
                {
                    animator.Play(Pastimes[mind.World.Random.Next(Pastimes.Length)], blend: 0.7f);
                }

                yield return Wait.Seconds(6f + (mind.World.Random.NextSingle() * 5f));
                if (mind.Habits.Pastime.Length > 0 && mind.HasTime && IsNear(mind.Transform.Position, mind.Habits.Heart, NearHeart)
                    && !Weather.Instance.RainsOn(mind.Transform.Position))
                {
                    yield return Wait.Run(mind.TakePost());
                    yield return Wait.Run(PassTime(mind, mind.Habits.Pastime));
                }
            }
        }
        finally
        {
            mind.IsIdle = false;
        }
    }

    /// <summary>Goes exactly to the place of the person's favourite activity, such as an easel, and sits down if it has a seat.</summary>
    public static IEnumerable<Wait> TakePost(this Mind mind)
    {
        if (mind.Habits is not { Turn: { } turn, Heart: var heart } || mind.Object.Get<Sitter>()?.IsSeated == true)
        {
            yield break;
        }

        if (mind.PostSeat() is { } seat)
        {
            if (seat.IsFree)
            {
                yield return Wait.Run(mind.SitDownOn(seat));
            }

            yield break;
        }

        if (!IsNear(mind.Transform.Position, heart, AtPost))
        {
            yield return Wait.Run(mind.WalkTo(heart));
        }

        mind.LookAt(mind.Transform.Position + Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0f, turn, 0f)));
    }

    /// <summary>Whether the person's favourite activity has a fixed spot that belongs to a place.</summary>
    public static bool HasPostAt(this Mind mind, SceneObject place) => mind.Habits.Turn is not null && IsNear(mind.Habits.Heart, place.Transform.Position, PostReach);

    /// <summary>The seat for the person's favourite activity, such as a piano stool; null if the person stands.</summary>
    public static Seat? PostSeat(this Mind mind) =>
        mind.Habits.Turn is null ? null : mind.World.All<Seat>().FirstOrDefault(s => IsNear(s.Transform.Position, mind.Habits.Heart, AtPost));

    private static IEnumerable<Wait> PassTime(Mind mind, string movement)
    {
        if (mind.Object.Get<Sitter>()?.IsSeated == true)
        {
            yield return Wait.Run(mind.Rest(20f + (mind.World.Random.NextSingle() * 30f)));
            mind.Object.Get<Needs>()?.Serve(Need.BORED, strong: false);
            yield break;
        }

        var thing = Handling.ThingFor(movement) is { } needed ? Handling.Hold(mind.Object, needed) : null;
        try
        {
            mind.Object.Get<Animator>()?.Play(movement, blend: 0.5f);
            yield return Wait.Seconds(8f);
            mind.Object.Get<Needs>()?.Serve(Need.BORED, strong: false);
        }
        finally
        {
            thing?.Destroy();
        }
    }

    /// <summary>Walks to a seat and sits down if it is still free.</summary>
    public static IEnumerable<Wait> SitDownOn(this Mind mind, Seat seat, float hurry = 1f)
    {
        yield return Wait.Run(mind.WalkTo(seat.Transform.Position + (seat.Transform.Forward * 0.5f), hurry));
        mind.Object.Get<Animator>()?.SetFloat(PersonController.Seated, mind.World.Random.Next(PersonController.SittingStyles) / 10f);
        if (Vector3.Distance(mind.Transform.Position, seat.Transform.Position) < 1.5f && !IsLeftToPlayer(seat))
        {
            mind.Object.Get<Sitter>()!.SitDown(seat);
        }
    }

    /// <summary>Stays seated for some seconds, and then gets up.</summary>
    public static IEnumerable<Wait> Rest(this Mind mind, float seconds)
    {
        yield return Wait.Seconds(seconds);
        var sitter = mind.Object.Get<Sitter>()!;
        sitter.StandUp();
        yield return Wait.Until(() => !sitter.IsSeated);
    }

    /// <summary>A random free seat near a place; null if there is none.</summary>
    public static Seat? FreeSeat(this Mind mind, Vector3 near, float distance)
    {
        var free = mind.World.All<Seat>().Where(s => s.IsFree && !s.IsSaddle && IsNear(s.Transform.Position, near, distance) && !IsLeftToPlayer(s)).ToArray();
        return free.Length == 0 ? null : free[mind.World.Random.Next(free.Length)];
    }

    /// <summary>Whether a seat is left to the player. A waiting player goes first on a sledge, which returns only now and then.</summary>
    private static bool IsLeftToPlayer(Seat seat) => seat.Object.GetAbove<Shuttles>() is { IsWaiting: true };

    /// <summary>Follows a person until that person is gone or the routine is stopped.</summary>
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
                // If the leader teleports, the followers do so, too.
                if (Vector3.Distance(before, whom.Transform.Position) > Leap)
                {
                    agent.Warp(FreeSpot(mind.World, whom.Transform.Position, Aside * 2f));
                    seen = null;
                }

                before = whom.Transform.Position;
                if (seen is not { } at || agent.Destination is null || Vector3.Distance(at, whom.Transform.Position) > 0.4f
                    || (agent.HasArrived && IsBeforeView(mind.Object, whom)))
                {
                    seen = whom.Transform.Position;
                    var side = SideOf(whom, mind);
                    (agent.Destination, agent.StoppingDistance) = (side ?? whom.Transform.Position, side is null ? distance : AtSide);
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

    /// <summary>A free place beside the leader; null if there is none. A follower behind the player would block the camera.</summary>
    internal static Vector3? SideOf(SceneObject whom, Mind mind)
    {
        var right = SeenRightOf(whom);
        foreach (var side in (ReadOnlySpan<Vector3>)[right * Aside, right * -Aside, right * 2f * Aside, right * -2f * Aside])
        {
            var place = whom.Transform.Position + side;
            if (Surroundings.Room(whom, Vector3.Normalize(side), side.Length()) >= side.Length() && !mind.World.All<Mind>().Any(m => m != mind && IsFor(m, place)))
            {
                return Surroundings.OnGround(whom, place);
            }
        }

        return null;

        // Places to which another person is walking also count as taken.
        static bool IsFor(Mind other, Vector3 place) => IsNear(other.Transform.Position, place, AtSide * 2f)
            || (other.Object.Get<NavAgent>()?.Destination is { } goal && IsNear(goal, place, AtSide * 2f));
    }

    /// <summary>The direction to a person's right. For the player the camera decides, as it may look at the avatar from anywhere.</summary>
    public static Vector3 SeenRightOf(SceneObject whom) =>
        Viewer(whom) is { } view ? Vector3.Normalize((view.Right with { Y = 0f }) + new Vector3(0.0001f, 0f, 0f)) : whom.Transform.Right;

    /// <summary>The player's camera if a person is the player; otherwise null.</summary>
    private static Transform? Viewer(SceneObject whom) =>
        whom == Avatar.Own(whom.World)?.Object && UIOptions.Exists ? UIOptions.Instance.mainCamera1?.Transform : null;

    private static bool IsBeforeView(SceneObject who, SceneObject whom)
    {
        if (Viewer(whom) is not { } view)
        {
            return false;
        }

        var (way, to) = ((view.Position - whom.Transform.Position) with { Y = 0f }, (who.Transform.Position - whom.Transform.Position) with { Y = 0f });
        float ahead = Vector3.Dot(way, to) / MathF.Max(way.Length(), 0.01f);
        return ahead > 0.3f && (to - (Vector3.Normalize(way + new Vector3(0.0001f, 0f, 0f)) * ahead)).Length() < InTheWay;
    }

    /// <summary>Whether the player has turned to a person, for example to talk.</summary>
    private static bool IsMeant(Mind mind) =>
        UIOptions.Exists && UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>()?.Target == mind.Object;

    public static bool IsSought(this Mind mind) => mind.World.First<Timetable>()?.Sought == mind.Object.Name;

    /// <summary>Whether the player may come to a person for a quest at any time. That person then waits.</summary>
    public static bool IsExpected(this Mind mind) => mind.World.First<Timetable>()?.IsExpected(mind.Object.Name) == true;

    /// <summary>Whether the player's quest leads to a person and the player is already near.</summary>
    public static bool IsMet(this Mind mind) =>
        mind.World.First<Wayfinder>()?.Target == mind.Object && Avatar.Own(mind.World) is { } player && IsNear(player.Transform.Position, mind.Transform.Position, WaitsWithin);
}
