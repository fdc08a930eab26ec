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

/// <summary>Answers where the player has to go next for the followed quest or mission, and how far it is.</summary>
[PartOf(Home.Map)]
public sealed class Wayfinder : Component
{
    private const float LookEvery = 0.5f;

    // Metres to a corner that counts as passed, unless a wall or a flower pot stands before the next one.
    private const float Passed = 1.5f;

    // Metres within which a visible person needs no way.
    private const float InSight = 8f;

    // Metres within which a visible thing can be photographed.
    private const float ForPicture = 12f;

    // A door that one sees is shown at once, over flower beds too, unless one stands right before what is in the way, or has a long way round.
    private const float InTheWay = 2f;

    /// <summary>A way is straight if it is no more than this many times as long as the direct line.</summary>
    private const float Detour = 1.3f;

    // Metres above a place within which a roof keeps flying players away from it.
    private const float HighestRoof = 30f;

    // From a door post to the middle of its door, and a step.
    private const float AtDoor = 1.3f;

    // The sine of the angle to a wall from which on one sees a door in it.
    private const float Slanting = 0.3f;

    /// <summary>Metres: to a door in whose doorway the player stands, and of a step through a door.</summary>
    private const float Behind = 1f;

    /// <summary>Metres to a target or door that counts as reached.</summary>
    private const float NearMetres = 2f;

    // From a door to where it no longer matters that one came through it.
    private const float Clear = 1.6f;

    // From the back of a locker to its front.
    private const float InFront = 0.9f;

    // Metres to the foot of stairs: at which the way leads on to their end, and at which the sign mentions them.
    private const float AtStairs = 0.8f, BeforeStairs = 4f;

    // Another door or flight of stairs must save so many metres, or the flag would jump between two. Less than twice "NearMetres", so that the flag
    // doesn't lead back through it.
    private const float Saving = 3f;

    // The same for the other side of a planter, and how near two corners are the same.
    private const float Clearly = 1f, Same = 0.2f;

    // Metres up to which the way stays with a walking person.
    private const float FarAway = 15f;

    // Metres added to the distance of passers-by, who are soon gone.
    private const float Leaving = 50f;
    private static readonly Vector3 Eyes = new(0f, 1.2f, 0f);
    private static readonly Vector3 Knees = new(0f, 0.35f, 0f);

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC);

    private readonly List<NavCorner> _way = [];

    // The door or flight of stairs that the way takes first.
    private (SceneObject Target, Vector3 At)? _kept;

    // The corner that it leads to now.
    private (SceneObject Target, Vector3 At)? _corner;

    // The last target to which a way was found, and when.
    private (SceneObject? Target, double At) _found;

    /// <summary>Seconds for which the last target stays while no way is found, such as during a jump.</summary>
    private const double Leap = 1.6;

    private float _untilLook;
    private Viewpoint? _viewpoint;

    /// <summary>The person or thing to which the way leads, or a door on the way there; null if nothing in this map leads on.</summary>
    public SceneObject? Target { get; private set; }

    /// <summary>Where one stands at the target; null if there is none.</summary>
    public Vector3? Arrival => Target is { IsDestroyed: false } target ? target.Get<StoryDoor>()?.Landing ?? (target.Transform.Position + FrontOf(target)) : null;

    /// <summary>Marks the way: that of a party game has the game's own icon, not a quest's.</summary>
    public string Icon { get; private set; } = QuestHint.Flag;

    /// <summary>The place to walk to first: a corner, a door, or the target itself.</summary>
    public Vector3 Next { get; private set; }

    /// <summary>Where the way goes on after a corner; null if that is a door, stairs or the end.</summary>
    public Vector3? After { get; private set; }

    /// <summary>The whole way.</summary>
    public float Metres { get; private set; }

    /// <summary>Above 0 if the next part of the way is stairs that lead up, below 0 if they lead down.</summary>
    public int Climb { get; private set; }

    /// <summary>Raised each time after it has looked.</summary>
    public event Action? Looked;

    /// <summary>Looks again at once, as what there is to do has changed.</summary>
    public void Look() => _untilLook = 0f;

    protected override void OnLateFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            var next = QuestManager.Instance.Next;
            string name = next?.Target ?? "";
            var round = World.First<GameField>()?.Round;
            var caught = round?.Goal;
            Icon = caught is not null ? round!.Game.Icon : next?.Icon ?? QuestHint.Flag;
            Target = caught ?? World.Interface.Screen<MissionPlay>()?.Nearest?.Object ?? World.First<Invasion>()?.Goal
                ?? next?.Thing ?? (name == QuestHint.Anybody ? Stranger() : name.Length > 0 ? Expected(next!) : null);
            FindWay();
            Looked?.Invoke();
        }
    }

    /// <summary>The nearest ground to a thing at a wall can be on the wall's other side.</summary>
    private static Vector3 FrontOf(SceneObject target) =>
        target.Tag is StoryLock.Tag or AllStaticQVR.Tag.QVR_ACTION_TRIGGER ? target.Transform.Forward * InFront : Vector3.Zero;

    private void FindWay()
    {
        if (Target is not { IsDestroyed: false } || Avatar.Own(World) is not { } player)
        {
            return;
        }

        // A flight past a house isn't on its upper floors.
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
            if (_viewpoint.Sees(from, to) || _viewpoint.For(Target, from) is not { } place)
            {
                (Next, Metres) = (to, Vector3.Distance(from, to));
                return;
            }

            to = place;
        }

        if (Target.Name.StartsWith(PhotoSpot.Mark, StringComparison.Ordinal) && Vector3.Distance(from, to) < ForPicture && SightLine.IsFree(World, from + Eyes, to))
        {
            // It hangs over the ground, and one needn't go up to it.
            (Next, Metres) = (to, Vector3.Distance(from, to));
            return;
        }

        // Before the ground is surveyed this would freeze the first frame of a large yard.
        var found = World.Get<Graphics>().HasWindow && !World.Get<Navigation>().IsReady ? NavPathState.Pending : Search(from, to);
        if (found == NavPathState.Partial)
        {
            // What lies among flowers or on a table is in reach from beside it.
            _way.Add(new(to));
        }
        else if (found != NavPathState.Complete)
        {
            if (_found.Target != Target || World.Time.Now - _found.At > Leap)
            {
                (Next, Metres) = (to, Vector3.Distance(from, to));
            }

            return;
        }

        _found = (Target, World.Time.Now);

        if (flies)
        {
            FlyTo(player.Transform.Position, to);
            return;
        }

        var stairs = KeepTo(Target, from, to);
        stairs = KeepSide(Target, from, to) ? Flight.First(World.Get<Navigation>(), from, _way) : stairs;
        int next = _way.FindIndex(c => Vector3.Distance(c.Position, from) > Passed);
        if (next > 0 && !(IsFree(_way[next].Position, Eyes) && IsFree(_way[next].Position, Knees)))
        {
            next--;
        }

        _corner = next < 0 ? null : (Target, _way[next].Position);

        // What one sees up or down the stairs has no sign before one has taken them.
        bool isLast = next < 0 || next == _way.Count - 1 || (stairs is null && Vector3.Distance(from, to) < InSight && IsFree(to, Eyes));
        int last = stairs?.Corner ?? _way.Count;
        var door = DoorInSight(last, from, p => IsFree(p, Eyes) && IsFree(start + (Vector3.Normalize(p - start) * MathF.Min(InTheWay, Vector3.Distance(start, p))), Knees))
            ?? DoorBefore(Math.Min(isLast ? _way.Count : next + 1, last), from, p => IsFree(p, Knees));
        Next = door ?? (isLast ? to : _way[next].Position);
        Metres = Length(from, _way);
        if (door is null && stairs is { } flight)
        {
            bool isHere = isLast || next >= flight.Corner;
            Next = !isHere ? Next : Vector3.Distance(from, flight.Foot) > AtStairs ? flight.Foot : flight.End;
            Climb = !isHere && Vector3.Distance(Next, flight.Foot) > BeforeStairs ? 0 : flight.GoesUp ? 1 : -1;
        }

        After = next >= 0 && next + 1 < _way.Count && Next == _way[next].Position ? _way[next + 1].Position : null;

        bool IsFree(Vector3 place, Vector3 height) => World.Get<PhysicsWorld>().CanSee(
            start + height, place + height, Solid);
    }

    /// <summary>In flight there are no ways, only the entrance.</summary>
    private void FlyTo(Vector3 from, Vector3 to)
    {
        var physics = World.Get<PhysicsWorld>();
        int last = _way.FindLastIndex(c => !physics.Raycast(c.Position + Eyes, Vector3.UnitY, out _, HighestRoof, Solid));
        Next = last < 0 || last == _way.Count - 1 ? to : _way[last].Position;
        Metres = Vector3.Distance(from, Next) + (Next == to ? 0f : Length(Next, _way[(last + 1)..]));
    }

    /// <summary>The start of a way is rounded, so in a doorway it can lie in the wrong room: the shorter way from either side counts.</summary>
    private NavPathState Search(Vector3 from, Vector3 to)
    {
        var ways = World.Get<Navigation>();
        var found = ways.FindPath(from, to, _way);
        if (found == NavPathState.Complete && Vector3.Distance(from, to) > NearMetres
            && World.All<Door>().FirstOrDefault(d => Vector3.Distance(d.Transform.Position, from) < Behind) is { } door)
        {
            var (before, behind) = (From(Clear), From(-Clear));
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

    /// <summary>Keeps the door or stairs chosen before, unless others save much. Gives the first stairs.</summary>
    private Flight? KeepTo(SceneObject target, Vector3 from, Vector3 to)
    {
        var ways = World.Get<Navigation>();
        var stairs = Flight.First(ways, from, _way);
        if (_kept is { } kept && kept.Target == target && Vector3.Distance(kept.At, from) > NearMetres && Vector3.Distance(kept.At, First()) > NearMetres)
        {
            List<NavCorner> way = [];
            if (ways.FindPath(from, kept.At, way) == NavPathState.Complete
                && ways.FindPath(kept.At, to, way) == NavPathState.Complete && Length(from, way) < Length(from, _way) + Saving)
            {
                _way.Clear();
                _way.AddRange(way);
                return Flight.First(ways, from, _way);
            }
        }

        _kept = (target, First());
        return stairs;

        Vector3 First()
        {
            var before = from;
            for (int i = 0; i <= (stairs?.Corner ?? _way.Count - 1); i++)
            {
                var after = _way[i].Position;
                if (World.All<Door>().FirstOrDefault(d => d.IsBetween(before, after)) is { } door)
                {
                    return door.Transform.Position + Through(door, after - before);
                }

                before = after;
            }

            return stairs?.Foot ?? to;
        }
    }

    /// <summary>Keeps the chosen side of a planter, unless the other one is clearly shorter.</summary>
    private bool KeepSide(SceneObject target, Vector3 from, Vector3 to)
    {
        var ways = World.Get<Navigation>();
        List<NavCorner> way = [];
        if (_corner is not { } kept || kept.Target != target || Vector3.Distance(kept.At, from) < Same || _way.Exists(c => Vector3.Distance(c.Position, kept.At) < Same)
            || ways.FindPath(from, kept.At, way) != NavPathState.Complete
            || ways.FindPath(kept.At, to, way) != NavPathState.Complete || Length(from, way) > Length(from, _way) + Clearly)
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

    /// <summary>The first door on the way up to one of its corners, if one gets there more or less straight; null if something hides it.</summary>
    private Vector3? DoorInSight(int last, Vector3 from, Func<Vector3, bool> isFree)
    {
        var (start, metres) = (from, 0f);
        for (int i = 0; i <= last && i < _way.Count; i++)
        {
            var to = _way[i].Position;
            if (World.All<Door>().FirstOrDefault(d => d.IsBetween(from, to)) is { } door)
            {
                var at = door.Transform.Position;
                bool isStraight = metres + Vector3.Distance(from, at) < Detour * Vector3.Distance(start, at);
                return isStraight && Vector3.Distance(start, at) > AtDoor && isFree(at - Through(door, to - from)) ? Sign(door, to - from, start) : null;
            }

            metres += Vector3.Distance(from, to);
            from = to;
        }

        return null;
    }

    /// <summary>
    /// The door itself, as what lies behind it seems to be in the wall beside; who is nearly there is led on through it. A door that one sees
    /// from the side seems to be in that wall, too: then the place before it is shown.
    /// </summary>
    private static Vector3 Sign(Door door, Vector3 way, Vector3 start)
    {
        var (at, through) = (door.Transform.Position, Through(door, way));
        float far = Vector3.Distance(at, start);
        return far <= NearMetres ? at + through : MathF.Abs(Vector3.Dot(at - start, door.Transform.Forward)) < far * Slanting ? at - through : at;
    }

    /// <summary>A step through a door that one comes to on that way.</summary>
    private static Vector3 Through(Door door, Vector3 way) => door.Transform.Forward * MathF.CopySign(Behind, Vector3.Dot(way, door.Transform.Forward));

    /// <summary>
    /// The first door that the way goes through, up to one of its corners or right behind it. Null also while something stands before it,
    /// such as a pot of flowers.
    /// </summary>
    private Vector3? DoorBefore(int corner, Vector3 from, Func<Vector3, bool> isFree)
    {
        var start = from;
        for (int i = 0; i <= corner && i < _way.Count; i++)
        {
            var to = _way[i].Position;
            if (World.All<Door>().FirstOrDefault(d => d.IsBetween(from, to)) is { } door && (i < corner || Vector3.Distance(door.Transform.Position, from) < AtDoor))
            {
                return isFree(door.Transform.Position - Through(door, to - from)) ? Sign(door, to - from, start) : null;
            }

            from = to;
        }

        return null;
    }

    /// <summary>What leads there; null before the target shows, and once its people go home.</summary>
    private static SceneObject? Expected(QuestHint hint) =>
        StoryAtlas.Instance.Toward(hint) is { } target && Person.CanBeMet(target) && !(target.Get<Mind>() is { } mind && GoingHome.Calls(mind)) ? target : null;

    /// <summary>
    /// The nearest person whom the player hasn't met; the same one until they have, or until that one is far away and another much nearer. Passers-by are
    /// soon gone.
    /// </summary>
    private SceneObject? Stranger()
    {
        var here = Avatar.Own(World)?.Transform.Position ?? default;
        float Far(SceneObject who) => Vector3.Distance(who.Transform.Position, here) + (who.Get<Mind>() is { Nature: Nature.Passer } ? Leaving : 0f);
        var nearest = World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).Where(static w => Person.CanBeMet(w) && DialogueManager.Instance.IsStranger(w)).MinBy(Far);
        return Target is { IsDestroyed: false, Tag: AllStaticMemberVariable.Tag.RESPAWN }
            && DialogueManager.Instance.IsStranger(Target) && Far(Target) < MathF.Max(FarAway, 2f * Far(nearest!))
            ? Target
            : nearest;
    }
}
