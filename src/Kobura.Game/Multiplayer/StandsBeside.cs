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

/// <summary>Keeps bodies that another game moves at a distance from other bodies.</summary>
internal static class StandsBeside
{
    internal const float ArmInArmMetres = 0.32f;

    // For bodies of the usual size.
    private const float FaceToHipsMetres = 0.46f, BodyClearanceMetres = 0.6f;

    // A head this far above or below another body isn't too close to it.
    private const float HeadClearanceMetres = 0.3f;

    private const float LeastUprightShare = 0.8f;

    private const float LeastLyingLengthMetres = 0.25f;

    private static readonly string[] HeadAndHips = ["Head", "Hips"], HeadHipsAndLegs = [.. HeadAndHips, "LeftLeg", "RightLeg", "LeftFoot", "RightFoot"];

    private const float DifferentSizeRatio = 1.5f;

    private const float SameGroundMetres = 0.25f;

    private const float MostMetresToCradle = 0.15f;

    private const float MostMetresToSeat = 1f;

    // For bodies of the usual size.
    private const float NeighbourMetres = 2f;

    /// <summary>Must be called after everything else has moved the body.</summary>
    /// <param name="kept">The bodies already placed in this frame. Of the students that other games move, only these make a student give way.
    /// Otherwise two could push each other onto a third.</param>
    public static void Keep(Skeleton body, HashSet<SceneObject> kept)
    {
        if (RemoteObjectOf(body.Object) is not { } it)
        {
            return;
        }

        bool isAnimal = body.Object.Get<Animal>() is not null, isStudent = IsStudent(it);
        Vector3? way = null;
        var before = it.Transform.Position;
        SceneObject[] others = [.. it.World.Live<Person>().Select(static p => p.Object).Where(IsInTheWay).OrderBy(Rank)];
        // Twice, since each move can bring the body close to another one.
        foreach (var other in others.Concat(others))
        {
            if (!MayBeClose(it, other, isAnimal))
            {
                way = GiveWay(it, body, other, FaceToHipsMetres, way);
            }
        }

        kept.Add(it);
        if (it.Transform.Position != before)
        {
            it.Get<PetFollower>()?.Rest();
        }

        static bool IsStudent(SceneObject who) => who.Get<Person>() is not null && who.Get<Avatar>() is null;

        static int Rank(SceneObject other) => other.Get<Avatar>() is not { } player ? 0 : player.IsOwn ? 2 : 1;

        bool IsInTheWay(SceneObject other)
        {
            float around = NeighbourMetres * MathF.Max(it.Transform.WorldScale.Y, other.Transform.WorldScale.Y);
            return other != it && Vector3.DistanceSquared(it.Transform.Position, other.Transform.Position) < around * around
                && (!isStudent || !IsStudent(other) || kept.Contains(other) || other.Get<Animator>() is { IsLed: false });
        }
    }

    /// <param name="face">Least metres between a face and the other body's hips.</param>
    /// <param name="begun">Direction in which the body has already moved aside; null if it hasn't.</param>
    /// <returns>The direction for the next call.</returns>
    public static Vector3? GiveWay(SceneObject who, Skeleton body, SceneObject other, float face, Vector3? begun = null)
    {
        if (other.Get<Skeleton>() is not { } others)
        {
            return begun;
        }

        // An animal that moves its head while sniffing doesn't push anybody away.
        bool isAnimal = body.Object.Get<Animal>() is not null, lies = !IsAtStandingHeight(other, "Hips");
        string[] own = isAnimal || IsAtStandingHeight(who, "Hips") ? HeadAndHips : HeadHipsAndLegs, theirs = lies ? HeadHipsAndLegs : HeadAndHips;
        float size = who.Transform.WorldScale.Y, othersSize = other.Transform.WorldScale.Y;
        var (up, hips) = (other.Transform.Up, Place(others, "Hips", isAnimal && !lies)!.Value);

        // The body moves straight away from the other one, or to the side if the other one lies or crawls.
        var (way, length) = (Level(who.Transform.Position - hips), Level(others["Head"]!.Position - hips));
        if (lies && length.Length() > LeastLyingLengthMetres * othersSize)
        {
            var side = Vector3.Cross(up, length);
            way = Vector3.Dot(side, way) < 0f ? -side : side;
        }

        way = lies && begun is { } on ? on : way.Length() > 0.01f ? Vector3.Normalize(way) : other.Transform.Right;
        var before = who.Transform.Position;
        foreach (string part in own)
        {
            foreach (string othersPart in theirs)
            {
                if ((HeadAndHips.Contains(part) || HeadAndHips.Contains(othersPart))
                    && Place(body, part, isAnimal) is { } at && Place(others, othersPart, isAnimal && !lies) is { } from)
                {
                    PushAway(at - from, othersPart == "Head" ? HeadClearanceMetres : BodyClearanceMetres, part == "Head" ? HeadClearanceMetres : BodyClearanceMetres, (size + othersSize) / 2f * (part == othersPart ? ArmInArmMetres : face));
                }
            }
        }

        return !lies || who.Transform.Position == before ? begun : way;

        static Vector3? Place(Skeleton whose, string part, bool isUsual) =>
            !isUsual ? whose[part]?.Position : whose.Modelled(part) is { } usual ? whose.Transform.Point(usual) : null;

        Vector3 Level(Vector3 it) => it - (Vector3.Dot(it, up) * up);

        void PushAway(Vector3 between, float under, float over, float least)
        {
            var gap = Level(between);
            float along = Vector3.Dot(gap, way), needed = (least * least) - gap.LengthSquared() + (along * along);
            if (Vector3.Dot(between, up) / MathF.Max(size, othersSize) is var high && high > -under && high < over && needed > 0f && MathF.Sqrt(needed) > along)
            {
                who.Transform.Position += way * (MathF.Sqrt(needed) - along);
            }
        }
    }

    internal static bool IsAtStandingHeight(SceneObject who, string part) =>
        who.Get<Skeleton>() is not { } bones || who.Transform.InversePoint(bones[part]!.Position).Y > LeastUprightShare * bones.Modelled(part)!.Value.Y;

    internal static bool IsVisible(SceneObject who) => who.Get<Disguise>() is not { IsUnseen: true };

    /// <summary>The object that another game moves with this body, such as a disguised player; null if there is none to keep at a distance.</summary>
    private static SceneObject? RemoteObjectOf(SceneObject body) =>
        body.Get<Animal>() is null ? body.Get<Animator>() is { IsLed: true } && body.Get<Monster>() is null ? body : null
        : body.Get<PetFollower>() is { Owner: var owner } ? Avatar.IsMine(owner) ? null : body
        : body.GetAbove<NetView>() is { IsMovedHere: false, Enabled: true, Object: var it } && it.Get<Monster>() is null && it.Get<Carrier>() is null
            && (it == body || Disguise.HidesAsAnimal(it)) ? it : null;

    private static bool MayBeClose(SceneObject it, SceneObject other, bool isAnimal) =>
        !IsVisible(other)
        || (it.Get<Avatar>() is null && !isAnimal ? LiesInArmsOf(other, it) || it.Get<Puppet>()?.EndedBy == other
            : (!isAnimal && StandsOnSameGround(it, other)) || IsPutThereByTheGame(it, other));

    private static bool StandsOnSameGround(SceneObject it, SceneObject other)
    {
        float size = it.Transform.WorldScale.Y, others = other.Transform.WorldScale.Y;
        return MathF.Max(size, others) < DifferentSizeRatio * MathF.Min(size, others)
            && MathF.Abs(Vector3.Dot(it.Transform.Position - other.Transform.Position, other.Transform.Up)) < SameGroundMetres;
    }

    private static bool IsPutThereByTheGame(SceneObject it, SceneObject other)
    {
        var leader = it.Get<Companion>()?.Leader;
        if (leader?.Object == other || other.Get<Companion>()?.Leader?.Object == it)
        {
            return true;
        }

        var (up, way) = (other.Transform.Up, it.Transform.Position - other.Transform.Position);
        return (way - (Vector3.Dot(way, up) * up)).Length() > Sitter.LapMetres
            && (leader is not null || it.Get<Rider>()?.Carrier is not null
                || it.World.Live<Seat>().Any(s => ((Seat)s).Sitter == it && Vector3.Distance(s.Transform.Position, it.Transform.Position) < MostMetresToSeat));
    }

    internal static bool IsCarriedInArms(SceneObject it) =>
        it.Get<Animator>()?.StateName() == "Cradled" && it.World.Live<Person>().Any(p => p.Object != it && LiesInArmsOf(p.Object, it));

    private static bool LiesInArmsOf(SceneObject other, SceneObject it) =>
        it.Get<Animator>()?.StateName() == "Cradled" && other.Get<Animator>()?.StateName(PersonController.ArmsLayer) == "Cradle"
        && Vector3.Distance(it.Transform.Position, Carrying.Cradled.Place(other, it).At) < MostMetresToCradle;
}
