/*
 * Moves bodies that other games control out of the way of people near them, once everything else
 * has placed them. SteadyBodies calls Keep for one skeleton after another with a shared set of
 * those already placed. Keep finds the object to move with RemoteObjectOf, collects the people
 * around it, skips the pairs that MayBeClose lets be, and leaves the steps to a Sidestep. The
 * order of calls matters, since a student placed later gives way to one placed earlier.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Island;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Multiplayer;

/// <summary>Keeps a distance between each body that another game moves and the bodies around it.</summary>
internal static class StandsBeside
{
    // For bodies of the usual size.
    private const float LeastFaceToOthersHipsMetres = 0.46f, NeighbourMetres = 2f;

    /// <summary>
    /// Share of a part's modelled height above which it counts as standing: hips modelled at 1 m
    /// have to be higher than 0.8 m.
    /// </summary>
    private const float LeastStandingHeightShare = 0.8f;

    private const float DifferentSizeRatio = 1.5f, SameGroundMetres = 0.25f;

    private const float MostMetresToCradle = 0.15f, MostMetresToSeat = 1f;

    /// <summary>Must be called after everything else has moved the body.</summary>
    /// <param name="kept">The bodies already placed in this frame. Of two students that other games move, the one placed later gives way.
    /// Otherwise they could push each other onto a third.</param>
    public static void Keep(Skeleton body, HashSet<SceneObject> kept)
    {
        if (RemoteObjectOf(body.Object) is not { } it)
        {
            return;
        }

        bool isAnimal = body.Object.Get<Animal>() is not null, isStudent = IsStudent(it);
        var before = it.Transform.Position;
        // Made anew in each call, so its direction away from lying bodies lasts through both
        // rounds below but not into the next frame.
        var sidestep = new Sidestep(it, body, LeastFaceToOthersHipsMetres);
        // The list is fixed before the first step. This game's own player comes last, after other
        // players and people without an Avatar, so no later step in a round spoils the distance to
        // them.
        SceneObject[] others = [.. it.World.Live<Person>().Select(static p => p.Object).Where(IsInTheWay).OrderBy(Rank)];
        // Twice, since each move can bring the body close to another one.
        foreach (var other in others.Concat(others))
        {
            if (!MayBeClose(it, other, isAnimal))
            {
                sidestep.MoveAwayFrom(other);
            }
        }

        kept.Add(it);
        if (it.Transform.Position != before)
        {
            it.Get<PetFollower>()?.Rest();
        }

        static bool IsStudent(SceneObject who) => who.Get<Person>() is not null && who.Get<Avatar>() is null;

        static int Rank(SceneObject other) => other.Get<Avatar>() is not { } player ? 0 : player.IsOwn ? 2 : 1;

        // The larger body sets the radius: scales of 1 and 1.5 give 3 m. A student ignores another
        // one that is led and not yet placed, since that one will give way in its own turn.
        bool IsInTheWay(SceneObject other)
        {
            float around = NeighbourMetres * MathF.Max(it.Transform.WorldScale.Y, other.Transform.WorldScale.Y);
            return other != it && Vector3.DistanceSquared(it.Transform.Position, other.Transform.Position) < around * around
                && (!isStudent || !IsStudent(other) || kept.Contains(other) || other.Get<Animator>() is { IsLed: false });
        }
    }

    internal static bool IsAtStandingHeight(SceneObject who, string part) =>
        who.Get<Skeleton>() is not { } bones || who.Transform.InversePoint(bones[part]!.Position).Y > LeastStandingHeightShare * bones.Modelled(part)!.Value.Y;

    internal static bool IsVisible(SceneObject who) => who.Get<Disguise>() is not { IsUnseen: true };

    /// <summary>The object to move aside: the body itself, or the player who is disguised as it. Null if the body needn't keep a distance.</summary>
    private static SceneObject? RemoteObjectOf(SceneObject body) =>
        body.Get<Animal>() is null ? (body.Get<Animator>() is { IsLed: true } && body.Get<Monster>() is null ? body : null)
        : body.Get<PetFollower>() is { } pet ? (Avatar.IsMine(pet.Owner) ? null : body)
        : body.GetAbove<NetView>() is { IsMovedHere: false, Enabled: true, Object: var it } && it.Get<Monster>() is null && it.Get<Carrier>() is null
            && (it == body || Disguise.HidesAsAnimal(it)) ? it : null;

    /// <summary>
    /// True leaves the pair as it is. Which exceptions count depends on whether an animal, a person
    /// without an Avatar or a player is to be moved.
    /// </summary>
    private static bool MayBeClose(SceneObject it, SceneObject other, bool isAnimal) =>
        !IsVisible(other)
        || (isAnimal ? IsPutThereByTheGame(it, other)
            : it.Get<Avatar>() is null ? LiesInArmsOf(other, it) || it.Get<Puppet>()?.EndedBy == other
            : StandsOnSameGround(it, other) || IsPutThereByTheGame(it, other));

    /// <summary>
    /// Sizes of 1 and 1.4 with 0.2 m between their heights pass; 1 and 1.5 don't, as the ratio has
    /// to stay below the limit.
    /// </summary>
    private static bool StandsOnSameGround(SceneObject it, SceneObject other)
    {
        float size = it.Transform.WorldScale.Y, others = other.Transform.WorldScale.Y;
        return MathF.Max(size, others) < DifferentSizeRatio * MathF.Min(size, others)
            && MathF.Abs(Vector3.Dot(it.Transform.Position - other.Transform.Position, other.Transform.Up)) < SameGroundMetres;
    }

    /// <summary>
    /// A companion and its leader pass at any distance, whichever of them is moved. Others need a
    /// level gap wider than a person, and a leader, a carrier or a seat within reach.
    /// </summary>
    private static bool IsPutThereByTheGame(SceneObject it, SceneObject other)
    {
        var leader = it.Get<Companion>()?.Leader;
        if (leader?.Object == other || other.Get<Companion>()?.Leader?.Object == it)
        {
            return true;
        }

        var (up, way) = (other.Transform.Up, it.Transform.Position - other.Transform.Position);
        return (way - (Vector3.Dot(way, up) * up)).Length() > Sitter.PersonWidthMetres
            && (leader is not null || it.Get<Rider>()?.Carrier is not null
                || it.World.Live<Seat>().Any(s => ((Seat)s).Sitter == it && Vector3.Distance(s.Transform.Position, it.Transform.Position) < MostMetresToSeat));
    }

    internal static bool IsCarriedInArms(SceneObject it) => it.World.Live<Person>().Any(p => p.Object != it && LiesInArmsOf(p.Object, it));

    /// <summary>
    /// The animation states alone could also fit a neighbouring pair, so the body must be close to
    /// the place where this carrier would hold it. Without an Animator the answer is false.
    /// </summary>
    private static bool LiesInArmsOf(SceneObject other, SceneObject it) =>
        it.Get<Animator>()?.StateName() == "Cradled" && other.Get<Animator>()?.StateName(PersonController.ArmsLayer) == "Cradle"
        && Vector3.Distance(it.Transform.Position, Carrying.Cradled.Place(other, it).At) < MostMetresToCradle;
}
