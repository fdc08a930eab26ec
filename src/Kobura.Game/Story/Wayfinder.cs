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

/// <summary>Finds the player's way to the present target, such as that of the followed quest, and its length.</summary>
[PartOf(Home.Map)]
public sealed class Wayfinder : Component
{
    private const float SearchSeconds = 0.5f;

    private const float PassedCornerMetres = 1.5f;

    private const float DirectWayMetres = 8f;

    private const float PhotoMetres = 12f;

    private const float ObstacleMetres = 2f;

    private const float MostDetourFactor = 1.3f;

    private const float RoofMetres = 30f;

    private const float CloseDoorMetres = 1.3f;

    private const float LeastDoorAngleSine = 0.3f;

    private const float DoorStepMetres = 1f;

    private const float ArrivalMetres = 2f;

    private const float DoorSearchMetres = 1.6f;

    private const float FrontMetres = 0.9f;

    private const float StairsFootMetres = 0.8f;

    private const float StairsSignMetres = 4f;

    /// <summary>With less, the flag would jump between two doors. With twice <see cref="ArrivalMetres"/>, it could lead back through one.</summary>
    private const float LeastSavingMetres = 3f;

    private const float LeastSideSavingMetres = 1f;

    private const float SameCornerMetres = 0.2f;

    private const float KeptStrangerMetres = 15f;

    private const float PasserPenaltyMetres = 50f;
    private static readonly Vector3 Eyes = new(0f, 1.2f, 0f);
    private static readonly Vector3 Knees = new(0f, 0.35f, 0f);

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC);

    private readonly List<NavCorner> _way = [];

    // The first door or stairs on the way; without either, the target's own place.
    private (SceneObject Target, Vector3 At)? _keptPassage;

    private (SceneObject Target, Vector3 At)? _keptCorner;

    private (SceneObject? Target, double At) _lastFound;

    /// <summary>Covers a jump, during which the search can fail.</summary>
    private const double KeptWaySeconds = 1.6;

    private float _secondsToSearch;
    private Viewpoint? _viewpoint;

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

    public void SearchAgain() => _secondsToSearch = 0f;

    protected override void OnLateFrame(float seconds)
    {
        _secondsToSearch -= seconds;
        if (_secondsToSearch <= 0f)
        {
            _secondsToSearch = SearchSeconds;
            var next = QuestManager.Instance.NextStep;
            string name = next?.Target ?? "";
            var round = World.First<GameField>()?.OwnRound;
            var caught = round?.Goal;
            Icon = caught is not null ? round!.Game.Icon : next?.Icon ?? QuestHint.Flag;
            Target = caught ?? World.Interface.Screen<MissionPlay>()?.NearestCreep?.Object ?? World.First<Invasion>()?.Goal
                ?? next?.TargetObject ?? (name == QuestHint.Anybody ? Stranger() : name.Length > 0 ? Expected(next!) : null);
            FindWay();
            Searched?.Invoke();
        }
    }

    /// <summary>
    /// The way from a thing at a wall to the place in front of it. The ground nearest to the thing can be on the wall's other side.
    /// </summary>
    private static Vector3 FrontOf(SceneObject target) =>
        target.Tag is StoryLock.Tag or AllStaticQVR.Tag.QVR_ACTION_TRIGGER ? target.Transform.Forward * FrontMetres : Vector3.Zero;

    private void FindWay()
    {
        if (Target is not { IsDestroyed: false } || Avatar.Own(World) is not { } player)
        {
            return;
        }

        // For a flying player the way begins on the ground below, not on an upper floor of a house nearby.
        var from = player.Transform.Position;
        bool flies = Engagements.Of(player.Object).Does(Flying.Kind);
        if (flies && World.Get<PhysicsWorld>().Raycast(from, -Vector3.UnitY, out var ground, layers: Solid))
        {
            from = ground.Point;
        }

        var (start, to) = (from, Arrival!.Value);
        _way.Clear();
        (Climb, After) = (0, null);

        if (Target.Get<Photogenic>() is not null && World.Get<Navigation>().IsReady && !World.Get<Navigation>().NearestPoint(to, out _))
        {
            _viewpoint ??= new Viewpoint(World);
            if (_viewpoint.Sees(from, to) || _viewpoint.PlaceFor(Target, from) is not { } place)
            {
                (Next, RemainingMetres) = (to, Vector3.Distance(from, to));
                return;
            }

            to = place;
        }

        if (Target.Name.StartsWith(PhotoSpot.NamePrefix, StringComparison.Ordinal) && Vector3.Distance(from, to) < PhotoMetres && SightLine.IsFree(World, from + Eyes, to))
        {
            // The target hangs over the ground, and the player needn't go up to it.
            (Next, RemainingMetres) = (to, Vector3.Distance(from, to));
            return;
        }

        // Before the ground is surveyed, a search would freeze the first frame of a large yard.
        var found = World.Get<Graphics>().HasWindow && !World.Get<Navigation>().IsReady ? NavPathState.Pending : Search(from, to);
        if (found == NavPathState.Partial)
        {
            // Things among flowers or on a table are in reach from beside them.
            _way.Add(new(to));
        }
        else if (found != NavPathState.Complete)
        {
            if (_lastFound.Target != Target || World.Time.Now - _lastFound.At > KeptWaySeconds)
            {
                (Next, RemainingMetres) = (to, Vector3.Distance(from, to));
            }

            return;
        }

        _lastFound = (Target, World.Time.Now);

        if (flies)
        {
            FlyTo(player.Transform.Position, to);
            return;
        }

        var stairs = KeepPassage(Target, from, to);
        stairs = KeepSide(Target, from, to) ? Flight.First(World.Get<Navigation>(), from, _way) : stairs;
        int next = _way.FindIndex(c => Vector3.Distance(c.Position, from) > PassedCornerMetres);
        if (next > 0 && !(IsFree(_way[next].Position, Eyes) && IsFree(_way[next].Position, Knees)))
        {
            next--;
        }

        _keptCorner = next < 0 ? null : (Target, _way[next].Position);

        // A target that is visible up or down the stairs gets a sign only after the player has taken the stairs.
        bool isLast = next < 0 || next == _way.Count - 1 || (stairs is null && Vector3.Distance(from, to) < DirectWayMetres && IsFree(to, Eyes));
        int last = stairs?.EndCornerIndex ?? _way.Count;
        var door = DoorInSight(last, from, p => IsFree(p, Eyes) && IsFree(start + (Vector3.Normalize(p - start) * MathF.Min(ObstacleMetres, Vector3.Distance(start, p))), Knees))
            ?? DoorBefore(Math.Min(isLast ? _way.Count : next + 1, last), from, p => IsFree(p, Knees));
        Next = door ?? (isLast ? to : _way[next].Position);
        RemainingMetres = Length(from, _way);
        if (door is null && stairs is { } flight)
        {
            bool isHere = isLast || next >= flight.EndCornerIndex;
            Next = !isHere ? Next : Vector3.Distance(from, flight.Start) > StairsFootMetres ? flight.Start : flight.End;
            Climb = !isHere && Vector3.Distance(Next, flight.Start) > StairsSignMetres ? 0 : flight.GoesUp ? 1 : -1;
        }

        After = next >= 0 && next + 1 < _way.Count && Next == _way[next].Position ? _way[next + 1].Position : null;

        bool IsFree(Vector3 place, Vector3 height) => World.Get<PhysicsWorld>().CanSee(
            start + height, place + height, Solid);
    }

    /// <summary>Leads a flying player straight to the target, or to the last place on the way that has no roof.</summary>
    private void FlyTo(Vector3 from, Vector3 to)
    {
        var physics = World.Get<PhysicsWorld>();
        int last = _way.FindLastIndex(c => !physics.Raycast(c.Position + Eyes, Vector3.UnitY, out _, RoofMetres, Solid));
        Next = last < 0 || last == _way.Count - 1 ? to : _way[last].Position;
        RemainingMetres = Vector3.Distance(from, Next) + (Next == to ? 0f : Length(Next, _way[(last + 1)..]));
    }

    /// <summary>In a doorway the start of the way can lie in the wrong room, so both sides are tried and the shorter way counts.</summary>
    private NavPathState Search(Vector3 from, Vector3 to)
    {
        var ways = World.Get<Navigation>();
        var found = ways.FindPath(from, to, _way);
        if (found == NavPathState.Complete && Vector3.Distance(from, to) > ArrivalMetres
            && World.All<Door>().FirstOrDefault(d => Vector3.Distance(d.Transform.Position, from) < DoorStepMetres) is { } door)
        {
            var (before, behind) = (From(DoorSearchMetres), From(-DoorSearchMetres));
            _way.Clear();
            _way.AddRange(Length(from, before) < Length(from, behind) ? before : behind);

            List<NavCorner> From(float side)
            {
                List<NavCorner> way = [new(door.Transform.Position + (door.Transform.Forward * side))];
                ways.FindPath(way[0].Position, to, way);
                return way;
            }
        }

        return found;
    }

    /// <summary>Keeps the chosen door or stairs, unless others save much. Returns the first stairs on the way; null for none.</summary>
    private Flight? KeepPassage(SceneObject target, Vector3 from, Vector3 to)
    {
        var ways = World.Get<Navigation>();
        var stairs = Flight.First(ways, from, _way);
        if (_keptPassage is { } kept && kept.Target == target && Vector3.Distance(kept.At, from) > ArrivalMetres && Vector3.Distance(kept.At, First()) > ArrivalMetres)
        {
            List<NavCorner> way = [];
            if (ways.FindPath(from, kept.At, way) == NavPathState.Complete
                && ways.FindPath(kept.At, to, way) == NavPathState.Complete && Length(from, way) < Length(from, _way) + LeastSavingMetres)
            {
                _way.Clear();
                _way.AddRange(way);
                return Flight.First(ways, from, _way);
            }
        }

        _keptPassage = (target, First());
        return stairs;

        Vector3 First()
        {
            var before = from;
            for (int i = 0; i <= (stairs?.EndCornerIndex ?? _way.Count - 1); i++)
            {
                var after = _way[i].Position;
                if (World.All<Door>().FirstOrDefault(d => d.IsBetween(before, after)) is { } door)
                {
                    return door.Transform.Position + StepThrough(door, after - before);
                }

                before = after;
            }

            return stairs?.Start ?? to;
        }
    }

    /// <summary>Keeps the chosen side of an obstacle such as a planter, unless the other one is clearly shorter.</summary>
    private bool KeepSide(SceneObject target, Vector3 from, Vector3 to)
    {
        var ways = World.Get<Navigation>();
        List<NavCorner> way = [];
        if (_keptCorner is not { } kept || kept.Target != target || Vector3.Distance(kept.At, from) < SameCornerMetres || _way.Exists(c => Vector3.Distance(c.Position, kept.At) < SameCornerMetres)
            || ways.FindPath(from, kept.At, way) != NavPathState.Complete
            || ways.FindPath(kept.At, to, way) != NavPathState.Complete || Length(from, way) > Length(from, _way) + LeastSideSavingMetres)
        {
            return false;
        }

        _way.Clear();
        _way.AddRange(way);
        return true;
    }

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

    /// <summary>The first door on the way up to a corner, if it is visible and the way there is nearly straight; null otherwise.</summary>
    private Vector3? DoorInSight(int last, Vector3 from, Func<Vector3, bool> isFree)
    {
        var (start, metres) = (from, 0f);
        for (int i = 0; i <= last && i < _way.Count; i++)
        {
            var to = _way[i].Position;
            if (World.All<Door>().FirstOrDefault(d => d.IsBetween(from, to)) is { } door)
            {
                var at = door.Transform.Position;
                bool isStraight = metres + Vector3.Distance(from, at) < MostDetourFactor * Vector3.Distance(start, at);
                return isStraight && Vector3.Distance(start, at) > CloseDoorMetres && isFree(at - StepThrough(door, to - from)) ? DoorSignPlace(door, to - from, start) : null;
            }

            metres += Vector3.Distance(from, to);
            from = to;
        }

        return null;
    }

    /// <summary>Seen from the side, a door seems to be part of the wall, so the sign stands in front of it.</summary>
    private static Vector3 DoorSignPlace(Door door, Vector3 way, Vector3 start)
    {
        var (at, through) = (door.Transform.Position, StepThrough(door, way));
        float far = Vector3.Distance(at, start);
        return far <= ArrivalMetres ? at + through : MathF.Abs(Vector3.Dot(at - start, door.Transform.Forward)) < far * LeastDoorAngleSine ? at - through : at;
    }

    private static Vector3 StepThrough(Door door, Vector3 way) => door.Transform.Forward * MathF.CopySign(DoorStepMetres, Vector3.Dot(way, door.Transform.Forward));

    /// <summary>The first door on the way, up to a corner or right behind it; null for none, or if an obstacle stands before the door.</summary>
    private Vector3? DoorBefore(int corner, Vector3 from, Func<Vector3, bool> isFree)
    {
        var start = from;
        for (int i = 0; i <= corner && i < _way.Count; i++)
        {
            var to = _way[i].Position;
            if (World.All<Door>().FirstOrDefault(d => d.IsBetween(from, to)) is { } door && (i < corner || Vector3.Distance(door.Transform.Position, from) < CloseDoorMetres))
            {
                return isFree(door.Transform.Position - StepThrough(door, to - from)) ? DoorSignPlace(door, to - from, start) : null;
            }

            from = to;
        }

        return null;
    }

    /// <summary>The object that leads to a hint's target; null if the target isn't there or can't be met now.</summary>
    private static SceneObject? Expected(QuestHint hint) =>
        StoryAtlas.Instance.Toward(hint) is { } target && Person.CanBeMet(target) && !(target.Get<Mind>() is { } mind && GoingHome.IsDue(mind)) ? target : null;

    /// <summary>The nearest person whom the player hasn't met. Passers-by count as far away, since they are soon gone.</summary>
    private SceneObject? Stranger()
    {
        var here = Avatar.Own(World)?.Transform.Position ?? default;
        float Far(SceneObject who) => Vector3.Distance(who.Transform.Position, here) + (who.Get<Mind>() is { Nature: Nature.Passer } ? PasserPenaltyMetres : 0f);
        var nearest = World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).Where(static w => Person.CanBeMet(w) && DialogueManager.Instance.IsStranger(w)).MinBy(Far);
        return Target is { IsDestroyed: false, Tag: AllStaticMemberVariable.Tag.RESPAWN }
            && DialogueManager.Instance.IsStranger(Target) && Far(Target) < MathF.Max(KeptStrangerMetres, 2f * Far(nearest!))
            ? Target
            : nearest;
    }
}
