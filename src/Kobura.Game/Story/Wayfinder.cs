using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Island;
using Kobura.Game.Minigames;
using Kobura.Game.Mysteries;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Game.Story.Photos;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Story;

[PartOf(Home.Map)]
public sealed class Wayfinder : Component
{
    private const float SearchSeconds = 0.5f;

    /// <summary>Covers a jump, during which the search can fail.</summary>
    private const double KeptWaySeconds = 1.6;

    private const float PassedCornerMetres = 1.5f;

    private const float DirectWayMetres = 8f;

    private const float MostPhotoMetres = 12f;

    private const float LowObstacleCheckMetres = 2f;

    private const float MostDetourFactor = 1.3f;

    private const float RoofSearchMetres = 30f;

    private const float CloseDoorMetres = 1.3f;

    private const float LeastDoorAngleSine = 0.3f;

    private const float ArrivalMetres = 2f;

    private const float DoorSearchMetres = 1.6f;

    private const float FrontMetres = 0.9f;

    private const float StairsFootMetres = 0.8f;

    private const float StairsSignMetres = 4f;

    /// <summary>
    /// With a smaller value, the flag would jump between two doors. With twice <see cref="ArrivalMetres"/>, it could lead the player back through a
    /// door.
    /// </summary>
    private const float LeastSavingMetres = 3f;

    private const float LeastSideSavingMetres = 1f;

    private const float SameCornerMetres = 0.2f;

    private const float KeptStrangerMetres = 15f;

    private const float PasserPenaltyMetres = 50f;

    private static readonly Vector3 Eyes = new(0f, 1.2f, 0f);
    private static readonly Vector3 Knees = new(0f, 0.35f, 0f);

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC);

    private float _secondsToSearch;
    private Viewpoint? _viewpoint;

    // The way chosen for the last target. The passage is the first door or stairs on it; without either, the target's own place.
    private SceneObject? _lastTarget;
    private Vector3? _keptPassage, _keptCorner;
    private double _keptUntil;

    /// <summary>The person or thing to which the way leads, or a door on the way there; null if nothing in this map leads on.</summary>
    public SceneObject? Target { get; private set; }

    /// <summary>The place to stand at the target; null without a target.</summary>
    public Vector3? Arrival => Target is { IsDestroyed: false } target ? target.Get<StoryDoor>()?.TriggerSpot ?? (target.Transform.Position + FrontOf(target)) : null;

    public string Icon { get; private set; } = QuestHint.Flag;

    /// <summary>The place to walk to first, such as a corner, a door or the target itself.</summary>
    public Vector3 Next { get; private set; }

    /// <summary>The corner after <see cref="Next"/>; null if Next is the last one or isn't a corner.</summary>
    public Vector3? After { get; private set; }

    public float RemainingMetres { get; private set; }

    /// <summary>Above 0 if the next part of the way is stairs that lead up, below 0 if they lead down.</summary>
    public int Climb { get; private set; }

    public event Action? Searched;

    private Navigation Ground => World.Get<Navigation>();

    public void SearchAgain() => _secondsToSearch = 0f;

    public static float Length(Vector3 from, List<NavCorner> way)
    {
        float metres = 0f;
        foreach (var corner in way)
        {
            metres += Vector3.Distance(from, corner.Position);
            from = corner.Position;
        }

        return metres;
    }

    protected override void OnLateFrame(float seconds)
    {
        _secondsToSearch -= seconds;
        if (_secondsToSearch <= 0f)
        {
            _secondsToSearch = SearchSeconds;
            ChooseTarget();
            FindWay();
            Searched?.Invoke();
        }
    }

    private void ChooseTarget()
    {
        var (round, next) = (World.First<GameField>()?.OwnRound, QuestManager.Instance.NextStep);
        var goal = round?.Goal;
        Icon = goal is not null ? round!.Game.Icon : next?.Icon ?? QuestHint.Flag;
        Target = goal ?? World.Interface.Screen<MissionPlay>()?.NearestCreep?.Object ?? World.First<Invasion>()?.Goal ?? next?.TargetObject
            ?? next?.Target switch
            {
                null or "" => null,
                QuestHint.Anybody => Stranger(),
                _ => Expected(next),
            };
    }

    /// <summary>The nearest person whom the player hasn't met. Passers-by count as far away, since they are soon gone.</summary>
    private SceneObject? Stranger()
    {
        var here = Avatar.Own(World)?.Transform.Position ?? default;
        float Far(SceneObject who) => Vector3.Distance(who.Transform.Position, here) + (who.Get<Mind>() is { Nature: Nature.Passer } ? PasserPenaltyMetres : 0f);
        var nearest = World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).Where(static w => Person.CanBeMet(w) && DialogueManager.Instance.IsStranger(w)).MinBy(Far);
        return nearest is not null && Target is { IsDestroyed: false, Tag: AllStaticMemberVariable.Tag.RESPAWN }
            && DialogueManager.Instance.IsStranger(Target) && Far(Target) < MathF.Max(KeptStrangerMetres, 2f * Far(nearest))
            ? Target
            : nearest;
    }

    /// <summary>The object that leads to a hint's target; null if the target isn't there or can't be met now.</summary>
    private static SceneObject? Expected(QuestHint hint) =>
        StoryAtlas.Instance.Toward(hint) is { } target && Person.CanBeMet(target) && !(target.Get<Mind>() is { } mind && GoingHome.IsDue(mind)) ? target : null;

    /// <summary>
    /// The way from a thing at a wall to the place in front of it. The ground nearest to the thing can be on the wall's other side.
    /// </summary>
    private static Vector3 FrontOf(SceneObject target) =>
        target.Tag is StoryLock.Tag or AllStaticQVR.Tag.QVR_ACTION_TRIGGER ? target.Transform.Forward * FrontMetres : Vector3.Zero;

    private void FindWay()
    {
        if (Target is not { IsDestroyed: false } target || Avatar.Own(World) is not { } player)
        {
            return;
        }

        if (_lastTarget != target)
        {
            (_lastTarget, _keptPassage, _keptCorner, _keptUntil) = (target, null, null, 0.0);
        }

        // For a flying player the way begins on the ground below, not on an upper floor of a house nearby.
        var from = player.Transform.Position;
        bool flies = Engagements.Of(player.Object).Does(Flying.Kind);
        if (flies && World.Get<PhysicsWorld>().Raycast(from, -Vector3.UnitY, out var below, layers: Solid))
        {
            from = below.Point;
        }

        (Climb, After) = (0, null);
        if (PlaceToReach(target, from) is not { } to)
        {
            LeadStraight(from, Arrival!.Value);
        }
        else if (Search(from, to) is not { } way)
        {
            if (World.Time.Now > _keptUntil)
            {
                LeadStraight(from, to);
            }
        }
        else
        {
            _keptUntil = World.Time.Now + KeptWaySeconds;
            if (flies)
            {
                FlyTo(player.Transform.Position, to, way);
            }
            else
            {
                WalkTo(from, to, way);
            }
        }
    }

    private void LeadStraight(Vector3 from, Vector3 to) => (Next, RemainingMetres) = (to, Vector3.Distance(from, to));

    /// <summary>Where to walk for the target; null if the player sees it from here and needn't go up to it, or if no place shows it.</summary>
    private Vector3? PlaceToReach(SceneObject target, Vector3 from)
    {
        var at = Arrival!.Value;
        if (target.Get<Photogenic>() is not null && Ground.IsReady && !Ground.NearestPoint(at, out _))
        {
            _viewpoint ??= new Viewpoint(World);
            return _viewpoint.Sees(from, at) ? null : _viewpoint.PlaceFor(target, from);
        }

        return target.Name.StartsWith(PhotoSpot.NamePrefix, StringComparison.Ordinal) && Vector3.Distance(from, at) < MostPhotoMetres
            && SightLine.IsFree(World, from + Eyes, at) ? null : at;
    }

    private List<NavCorner>? Search(Vector3 from, Vector3 to)
    {
        // Before the ground is surveyed, a search would freeze the first frame of a large yard.
        if (World.Get<Graphics>().HasWindow && !Ground.IsReady)
        {
            return null;
        }

        List<NavCorner> way = [];
        return Ground.FindPath(from, to, way) switch
        {
            NavPathState.Missing => null,

            // Things among flowers or on a table are in reach from beside them.
            NavPathState.Partial => [.. way, new(to)],

            // In a doorway the start of the way can lie in the wrong room, so both sides are tried and the shorter way counts.
            _ when Vector3.Distance(from, to) > ArrivalMetres
                && World.All<Door>().FirstOrDefault(d => Vector3.Distance(d.Transform.Position, from) < Doorway.StepMetres)?.Transform is { } door
                => new[] { -DoorSearchMetres, DoorSearchMetres }.Select(side => WayFrom(door.Position + (door.Forward * side))).MinBy(w => Length(from, w)),
            _ => way,
        };

        List<NavCorner> WayFrom(Vector3 start)
        {
            List<NavCorner> corners = [new(start)];
            Ground.FindPath(start, to, corners);
            return corners;
        }
    }

    /// <summary>Leads a flying player straight to the target, or to the last place on the way that has no roof.</summary>
    private void FlyTo(Vector3 from, Vector3 to, List<NavCorner> way)
    {
        var physics = World.Get<PhysicsWorld>();
        int last = way.FindLastIndex(c => !physics.Raycast(c.Position + Eyes, Vector3.UnitY, out _, RoofSearchMetres, Solid));
        Next = last < 0 || last == way.Count - 1 ? to : way[last].Position;
        RemainingMetres = Vector3.Distance(from, Next) + (Next == to ? 0f : Length(Next, way[(last + 1)..]));
    }

    private void WalkTo(Vector3 from, Vector3 to, List<NavCorner> way)
    {
        way = KeepChoices(from, to, way);
        var (stairs, door) = FirstPassages(from, way);
        int next = way.FindIndex(c => Vector3.Distance(c.Position, from) > PassedCornerMetres);
        if (next > 0 && !(IsFree(from, way[next].Position, Eyes) && IsFree(from, way[next].Position, Knees)))
        {
            next--;
        }

        _keptCorner = next < 0 ? null : way[next].Position;

        // A target that is visible up or down the stairs gets a sign only after the player has taken the stairs.
        bool isLast = next < 0 || next == way.Count - 1 || (stairs is null && Vector3.Distance(from, to) < DirectWayMetres && IsFree(from, to, Eyes));
        Next = isLast ? to : _keptCorner!.Value;
        RemainingMetres = Length(from, way);
        if (door is { } doorway && DoorSign(doorway, from, Math.Min(isLast ? way.Count : next + 1, stairs?.EndCornerIndex ?? way.Count)) is { } sign)
        {
            Next = sign;
        }
        else if (stairs is { } flight)
        {
            bool isNext = isLast || next >= flight.EndCornerIndex;
            Next = !isNext ? Next : Vector3.Distance(from, flight.Start) > StairsFootMetres ? flight.Start : flight.End;
            Climb = !isNext && Vector3.Distance(Next, flight.Start) > StairsSignMetres ? 0 : flight.GoesUp ? 1 : -1;
        }

        After = Next == _keptCorner && next + 1 < way.Count ? way[next + 1].Position : null;
    }

    /// <summary>Keeps the chosen door or stairs, and the chosen side of an obstacle such as a planter, unless others save much.</summary>
    private List<NavCorner> KeepChoices(Vector3 from, Vector3 to, List<NavCorner> way)
    {
        var (stairs, door) = FirstPassages(from, way);
        var passage = door?.Back ?? stairs?.Start ?? to;
        if (_keptPassage is { } kept && Vector3.Distance(kept, from) > ArrivalMetres && Vector3.Distance(kept, passage) > ArrivalMetres
            && WayOver(kept, LeastSavingMetres) is { } before)
        {
            way = before;
        }
        else
        {
            _keptPassage = passage;
        }

        return _keptCorner is { } corner && Vector3.Distance(corner, from) >= SameCornerMetres
            && !way.Exists(c => Vector3.Distance(c.Position, corner) < SameCornerMetres)
            ? WayOver(corner, LeastSideSavingMetres) ?? way
            : way;

        List<NavCorner>? WayOver(Vector3 place, float saving)
        {
            List<NavCorner> over = [];
            return Ground.FindPath(from, place, over) == NavPathState.Complete
                && Ground.FindPath(place, to, over) == NavPathState.Complete && Length(from, over) < Length(from, way) + saving ? over : null;
        }
    }

    private (Flight? Stairs, Doorway? Door) FirstPassages(Vector3 from, List<NavCorner> way)
    {
        var stairs = Flight.First(Ground, from, way);
        return (stairs, Doorway.First(World, from, way.Take(stairs?.EndCornerIndex + 1 ?? way.Count)));
    }

    /// <summary>Where a door's sign stands; null if the door is neither in sight nor next on the way.</summary>
    private Vector3? DoorSign(Doorway door, Vector3 from, int corner)
    {
        float metres = Vector3.Distance(from, door.Middle);
        bool isInSight = metres > CloseDoorMetres && door.WayMetres < MostDetourFactor * metres && IsFree(from, door.Front, Eyes)
            && IsFree(from, from + (Vector3.Normalize(door.Front - from) * MathF.Min(LowObstacleCheckMetres, Vector3.Distance(from, door.Front))), Knees);
        bool isNext = door.CornerIndex < corner || (door.CornerIndex == corner && door.CornerMetres < CloseDoorMetres);
        if (!isInSight && !(isNext && IsFree(from, door.Front, Knees)))
        {
            return null;
        }

        // Seen from the side, a door seems to be part of the wall, so the sign stands in front of it.
        return metres <= ArrivalMetres ? door.Back
            : MathF.Abs(Vector3.Dot(door.Middle - from, door.Back - door.Middle)) < metres * LeastDoorAngleSine ? door.Front
            : door.Middle;
    }

    private bool IsFree(Vector3 from, Vector3 to, Vector3 height) => World.Get<PhysicsWorld>().CanSee(from + height, to + height, Solid);
}
