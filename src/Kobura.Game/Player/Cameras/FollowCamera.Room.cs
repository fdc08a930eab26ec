using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

// Finds room for the camera between walls.
public sealed partial class FollowCamera
{
    private const int People = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc) | (1 << AllStaticMemberVariable.Layer.TARGETS);

    // Metres below which the avatar's head would fill the view, so that the avatar disappears, and extra metres until it reappears.
    private const float TooNear = 0.95f, Again = 0.12f;

    // Half the width of a head in metres, part of the view's height above which it is in the way, and its opacity then.
    private const float HalfHead = 0.27f, Large = 0.17f, Faint = 0.3f;

    // Metres below which the avatar disappears while aiming or with the phone out.
    private const float AtArmsLength = 0.55f;

    // Metres that the camera keeps from walls: to the side, then to the back. The later cast must be thinner, because a cast misses everything that
    // it touches at its start.
    private const float ShoulderGap = 0.18f;
    private const float WallGap = 0.14f;

    /// <summary>Usual distance in metres from the head to the side of it at which the camera looks past.</summary>
    private const float Shoulder = 0.28f;

    // Extra metres in which the camera searches for closed doors, whose leaves stand out of the wall.
    private const float BeforeDoor = 1f;

    // Metres behind a door from which on avatar and camera are in the room there.
    private const float Indoors = 0.7f;

    // Metres to the side of the line to the avatar, and along it, within which a person hides the avatar.
    private const float HalfBody = 0.35f;

    // Parts of the distance at which the camera searches for a clearer view, over either shoulder.
    private static readonly float[] Parts = [1f, 0.75f, 0.55f];

    /// <summary>Part of the view that a new place must leave free in addition.</summary>
    private const float Clearer = 0.1f;

    // Extra offset to the side for a very close camera, so that the avatar's head doesn't hide the person in front.
    private const float Wider = 0.7f;

    // Metres to the side from which the camera looks past the avatar's head at a person right before it.
    private const float PastHead = 1.5f;

    /// <summary>Metres that the camera keeps from walls at its side.</summary>
    private const float Elbow = 0.3f;

    // Seconds of the avatar's way that the camera looks ahead. It comes closer before a wall gets in the way.
    private const float Foresight = 0.3f;

    // Metres of free space behind the avatar from which on walls don't affect the camera.
    private const float Roomy = 2.4f;

    // Metres of free space that each degree of a turn must gain. With enough space the view stays.
    private const float Reluctance = 0.014f;

    // Metres of free space behind the avatar below which the camera rises, and metres that it rises to look over the head.
    private const float Cramped = 1.1f;
    private const float OverHead = 0.5f;

    // Least speed in metres a second at which the camera comes out of a wall.
    private const float SlowestIn = 1.5f;

    /// <summary>Distance in metres from which on things are visible.</summary>
    internal const float NearEdge = 0.08f;

    /// <summary>Metres before the head within which nothing is cut away.</summary>
    private const float BackOfHead = 0.5f;

    // Width in metres below which a thing is slim instead of a wall, and free metres that it needs on both sides.
    private const float Slim = 1.25f, FreeBeside = 1.4f;

    /// <summary>Metres within which a slim thing is right before the lens.</summary>
    private const float AtTheLens = 1.2f;

    // Factor for the width of a trunk: at a smaller distance it fills much of the view. Then the seconds until it reappears.
    private const float Broad = 3.2f, Away = 0.4f;

    // Opacity of a loose thing in the way.
    private const float Rolling = 0.5f;

    // Metres by which the foot of a pillar is wider than its collider.
    private const float Foot = 0.1f;

    // Metres to each side within which trunks are searched, and within which slim things are cut away.
    private const float Sight = 1.4f, AtTheEdge = 0.75f;

    // Width in metres up to which a post may stay, metres before the camera that can be cut away, and metres from the head past a post.
    private const float Post = 0.3f;
    private const float CutAway = 1.8f, PastPost = 1.35f;

    // Metres of free space behind the avatar below which the camera looks through the wall. Then its offsets to the side, as parts of its distance.
    private const float LeastRoom = 1.6f;
    private static readonly float[] Asides = [0f, 0.25f, -0.25f, 0.45f, -0.45f, 0.6f, -0.6f, 0.7f, -0.7f];

    // Degrees of a narrow view that shows a room from behind its corners, and the factor for its distance that keeps people equally large.
    private const float CornerView = 40f, CornerAway = 1.34f;

    // Seconds for which a wall stays away although the view shows a little more than the room. This prevents flickering at doors.
    private const float Passing = 0.5f;

    /// <summary>Frames between two searches for a clear place.</summary>
    private const int FramesBetween = 10;

    // Seconds without a turn of the view, and speed in metres a second, below which the player stands still.
    private const float Calm = 0.5f, Still = 0.15f;

    // Width of the widest usual screen, in parts of its height.
    private const float Wide = 1.8f;

    private readonly List<Collider> _inTheWay = [];
    private WallView _walls = null!;

    // Place and field of view for the present look through a wall.
    private (float Far, float Aside, float View) _through;
    private int _untilSearch;

    // Part of the distance at which the view is clear, and whether this is over the other shoulder.
    private (float Part, bool IsOther) _clearest = (1f, false);
    private int _untilClearer;

    private float _distance = 3.6f;
    private float _distanceSpeed;
    private float _aside;
    private float _asideSpeed;
    private float _tightness;
    private float _closeness;
    private float _sinceSeen;
    private bool _hidesAvatar, _isHeadInTheWay;
    private bool _isCramped;

    // Whether the camera looks past the avatar's head, at an opponent or at the person of the prompt.
    private bool _looksAhead;
    private SceneObject? _trunk;
    private float _trunkAway;

    /// <summary>The shoulder over which the camera looks: 1 for the right one, -1 for the left one, 0 for neither.</summary>
    public int Side { get; set; } = 1;

    /// <summary>Factor for the distance between the head and the line of sight; 1 is usual.</summary>
    public float Offset { get; set; } = 1f;

    private bool Rests => _sinceLook > Calm && _speed < Still;

    private Vector3 Behind(Quaternion turn, float seconds)
    {
        _looksAhead = Target.Object.Get<Hands>() is { LookAhead: true }
            || (Object.Get<DialogueReader>()?.Target is { } named && named.Get<Person>() is not null && IsBehind(named.Transform.Position));
        var head = Target.Position + (Up * _height);
        var (right, back) = (Vector3.Transform(Side < 0 ? -Vector3.UnitX : Vector3.UnitX, turn), Vector3.Transform(-Vector3.UnitZ, turn));
        float aside = Aside(head, right);
        float rise = Room(head, Up, OverHead * Math.Clamp(1f - (_distance / Cramped), 0f, 1f), WallGap);
        var shoulder = (Up * rise) + (right * aside);
        float soon = MathF.Min(Free(head + shoulder, back), Free(Soon(head) + shoulder, back));
        soon = MathF.Min(soon, InSight(head, shoulder + (back * soon)));
        if (CloseUp <= 0f && !_looksAhead && soon > TooNear)
        {
            (soon, aside) = Clearest(head, Up * rise, right, back, turn, soon, aside);
        }

        _tightness = Math.Clamp((Roomy - soon) / (Roomy - Cramped), 0f, 1f);
        _closeness += (_tightness - _closeness) * Soft(seconds, 0.4f);
        _isCramped = soon < TooNear;
        _through = soon < LeastRoom && CloseUp <= 0f ? ThroughWalls(head, right, back, aside, turn) : default;
        (float through, aside) = (_through.Far, _through.Far > 0f ? _through.Aside : aside);
        soon = MathF.Max(soon, through);
        _aside = Spring(_aside, aside, ref _asideSpeed, 0.12f, seconds);
        float closer = _distance - (SlowestIn * seconds);
        _distance = Spring(_distance, soon, ref _distanceSpeed, soon < _distance ? 0.09f : 0.3f, seconds);
        _distance = soon < _distance ? MathF.Max(soon, MathF.Min(_distance, closer)) : _distance;

        // The camera cuts away things that got in the way faster than it could move.
        var place = _focus + (Up * (_height + rise)) + (right * _aside) + (back * _distance);
        float length = Vector3.Distance(head, place);
        _sinceSeen = through > 0f || (IsBehindWall(head, place) && _walls.Sees(Target.Position, head, place, turn)) ? 0f : _sinceSeen + seconds;
        if (_sinceSeen == 0f || (_sinceSeen < Passing && _walls.AreBetween(head, place)))
        {
            return _walls.Stand(Target.Position, head, place, turn);
        }

        _walls.Leave();
        _sinceSeen = Passing;
        float between = World.Get<PhysicsWorld>().SphereCast(head, WallGap, place - head, out var hit, length, ~People) ? length - hit.Distance + WallGap : 0f;
        if (between > CutAway)
        {
            // Behind a wall the camera moves closer at once.
            float nearer = IsSlim(hit.Collider) ? 0f : between - CutAway;
            (_distance, place, length) = (_distance - nearer, place - (back * nearer), length - nearer);
            between = nearer > 0f ? CutAway : 0f;
        }

        float inTheWay = MathF.Min(MathF.Max(between, BehindSlimThings(place, turn, length - BackOfHead)), length - BackOfHead);
        if (inTheWay > 0f)
        {
            _walls.LookPast(Target.Position, head, place - (back * inTheWay), -back);
            if (between > 0f && _walls.OpensThings(place, turn))
            {
                _walls.Leave();
                place = Vector3.Lerp(head, place, MathF.Min(1f, hit.Distance / length));
            }
        }

        return place;
    }

    /// <summary>Whether a person stands between the avatar and a camera straight behind it.</summary>
    private bool IsBehind(Vector3 feet)
    {
        var (way, back) = ((feet - Target.Position) with { Y = 0f }, Vector3.Transform(-Vector3.UnitZ, Angles.ToRotation(0f, _yaw, 0f)));
        float far = Vector3.Dot(way, back);
        return far > HalfBody && far < _wanted && Vector3.Distance(way, back * far) < HalfBody;
    }

    /// <summary>The camera's place for a view through the walls behind the avatar; zeros if the view would show more than the room.</summary>
    private (float Far, float Aside, float View) ThroughWalls(Vector3 head, Vector3 right, Vector3 back, float aside, Quaternion turn)
    {
        bool Sees((float Far, float Aside, float View) from) => _walls.Sees(Target.Position, head, head + (right * from.Aside) + (back * from.Far), turn, from.View);
        if (_untilSearch > 0 && _through.Far > 0f && Sees(_through))
        {
            _untilSearch--;
            return _through;
        }

        _untilSearch = FramesBetween;
        foreach (var (view, away) in (ReadOnlySpan<(float, float)>)[(WidthBehind, 1f), (CornerView, CornerAway)])
        {
            for (float far = MathF.Min(_wanted, LeastRoom); far > TooNear; far -= 0.25f)
            {
                foreach (float by in Asides)
                {
                    var from = (far * away, by == 0f ? aside : by * far, view);
                    if (Sees(from))
                    {
                        return from;
                    }
                }
            }
        }

        return default;
    }

    /// <summary>A place where nothing right before the lens fills much of the view: closer to the avatar, or over the other shoulder.</summary>
    private (float Far, float Aside) Clearest(Vector3 head, Vector3 rise, Vector3 right, Vector3 back, Quaternion turn, float far, float aside)
    {
        if (--_untilClearer <= 0)
        {
            _untilClearer = FramesBetween;
            var before = _clearest;
            float least = FilledAt(before) - Clearer;
            if (least + Clearer > (before == (1f, false) ? WallView.Filled : 0f))
            {
                foreach (float part in Parts)
                {
                    foreach (bool isOther in (ReadOnlySpan<bool>)[false, true])
                    {
                        float filled = (part * far) < TooNear + Again ? 1f : FilledAt((part, isOther)) + ((1f - part) * Clearer);
                        (_clearest, least) = filled < least ? ((part, isOther), filled) : (_clearest, least);
                    }
                }
            }
            else if (before != (1f, false) && FilledAt((1f, false)) <= WallView.Filled / 2f)
            {
                _clearest = (1f, false);
            }
        }

        return At(_clearest);

        (float Far, float Aside) At((float Part, bool IsOther) way)
        {
            float by = way.IsOther ? -Aside(head, -right) : aside;
            var shoulder = rise + (right * by);
            float free = way.IsOther ? Free(head + shoulder, back) : far;
            return (way.Part * (way.IsOther ? MathF.Min(free, InSight(head, shoulder + (back * free))) : far), by);
        }

        float FilledAt((float Part, bool IsOther) way)
        {
            var (away, by) = At(way);
            return away < TooNear ? 1f : _walls.FilledAt(head + rise + (right * by) + (back * away), turn);
        }
    }

    /// <summary>
    /// Whether the back of the avatar's head fills the middle of the view, as beside a wall. This doesn't count in a view through a wall,
    /// or in a close view that the player has chosen by the wheel.
    /// </summary>
    private bool IsHeadInTheWay()
    {
        if (IsBesidePanel || _through.Far > 0f || (CloseUp <= 0f && _distance > _wanted - Again) || Vector3.Dot(Target.Forward, _camera.Transform.Forward) < 0.3f)
        {
            return false;
        }

        var seen = _camera.ToView(_focus + (Up * _height), Wide);
        float half = HalfHead / (MathF.Max(seen.Z, 0.1f) * 2f * MathF.Tan(float.DegreesToRadians(_camera.FieldOfView / 2f)));
        float more = _isHeadInTheWay ? 1.2f : 1f;
        return half * more > Large && new Vector2((seen.X - 0.5f) * Wide, seen.Y - 0.5f).Length() < half * more;
    }

    private bool IsBehindWall(Vector3 head, Vector3 eye) =>
        World.Get<PhysicsWorld>().SphereCast(head, WallGap, eye - head, out var hit, Vector3.Distance(head, eye), ~People)
            && !StandsAlone(hit.Collider, head, Vector3.Normalize(eye - head));

    /// <summary>Metres from the head to the side for a look over a shoulder. The camera keeps away from walls at its side.</summary>
    private float Aside(Vector3 head, Vector3 right)
    {
        float most = CloseUp > 0f ? CloseAside : IsBesidePanel ? 0f : _looksAhead ? PastHead : Shoulder * Math.Abs(Side) * Offset * (1f + (Wider * _closeness));
        float aside = MathF.Min(most, Room(head, right, most + Elbow, ShoulderGap) - Elbow);
        return aside >= 0f ? aside : -MathF.Min(-aside, MathF.Max(0f, Room(head, -right, Elbow, ShoulderGap) - 0.05f));
    }

    /// <summary>Degrees to turn for a view with more space. Directions behind the avatar's way are preferred.</summary>
    private float Roomier(float heading)
    {
        var head = Target.Position + (Up * _height);
        float best = 0f, most = float.MinValue;
        for (int step = -5; step <= 5; step++)
        {
            float by = step * 22f;
            var turn = Turned(_yaw + by);
            var (right, back) = (Vector3.Transform(Vector3.UnitX, turn), Vector3.Transform(-Vector3.UnitZ, turn));
            var shoulder = right * Aside(head, right);
            float free = MathF.Min(Roomy, Free(head + shoulder, back));
            free = MathF.Min(free, InSight(head, shoulder + (back * free)));
            float worth = free - (MathF.Abs(by) * Reluctance) - (MathF.Abs(Angles.Difference(_yaw + by, heading)) * 0.006f);
            (best, most) = worth > most ? (by, worth) : (best, most);
        }

        return best;
    }

    /// <summary>The position of the avatar's head in a moment, unless a wall stops it.</summary>
    private Vector3 Soon(Vector3 head)
    {
        var way = (Mover?.Velocity ?? Vector3.Zero) * Foresight;
        way -= Up * Vector3.Dot(way, Up);
        float length = way.Length();
        return length < 0.01f ? head : head + (way * (Room(head, way, length, ShoulderGap) / length));
    }

    /// <summary>Turns the camera to a side with enough space. Small turns are preferred.</summary>
    /// <param name="enough">Metres of free space that are enough.</param>
    public void TurnToRoom(float enough = Roomy)
    {
        var head = Target.Position + (Up * _height);
        _yaw += ((ReadOnlySpan<float>)[0f, 45f, -45f, 90f, -90f, 135f, -135f, 180f]).ToArray()
            .MaxBy(by => MathF.Min(enough, Room(head, Vector3.Transform(-Vector3.UnitZ, Turned(_yaw + by)), _wanted, WallGap)));
    }

    private float Room(Vector3 from, Vector3 way, float distance, float radius) =>
        World.Get<PhysicsWorld>().SphereCast(from, radius, way, out var hit, distance, ~People) ? hit.Distance : distance;

    /// <summary>
    /// Metres before the camera to cut away, so that slim things such as lamp posts and trunks don't hide the avatar. 0 if there are
    /// none, or if something larger would be cut away with them.
    /// </summary>
    private float BehindSlimThings(Vector3 eye, Quaternion turn, float most)
    {
        var physics = World.Get<PhysicsWorld>();
        var ahead = Vector3.Transform(Vector3.UnitZ, turn);
        _inTheWay.Clear();
        if (most <= 0f || physics.OverlapBox(eye + (ahead * most / 2f), new Vector3(Sight * 2f, 1.6f, most), turn, _inTheWay, ~People) == 0)
        {
            return 0f;
        }

        float far = 0f;
        SceneObject? trunk = null;
        foreach (var thing in _inTheWay)
        {
            if (StandsAlone(thing, eye, ahead))
            {
                var way = thing.Bounds.Center - eye;
                way -= Up * Vector3.Dot(way, Up);
                float beside = MathF.Abs(Vector3.Dot(way, Vector3.Transform(Vector3.UnitX, turn))) - (thing.Bounds.Size.X / 2f);

                bool hides = beside < 0.2f;
                float broad = MathF.Max(thing.Bounds.Size.X, thing.Bounds.Size.Z) * Broad;
                if (hides || Vector3.Dot(way, ahead) < MathF.Max(AtTheLens, broad))
                {
                    // Players play with rolling things, so these never disappear.
                    if (thing.Body is { IsKinematic: false })
                    {
                        trunk = thing.Object;
                        continue;
                    }

                    // A tree that is cut open would show the inside of its crown.
                    bool isTree = thing.Object.Get<Canopy>() is not null;
                    trunk = isTree || (broad > AtTheLens && IsOnItsOwn(thing)) ? thing.Object : trunk;
                    if (isTree || beside > AtTheEdge)
                    {
                        continue;
                    }

                    // The cut includes the last corner of the thing and its foot.
                    var half = (thing.Bounds.Size / 2f) + new Vector3(Foot);
                    far = MathF.Max(far, Vector3.Dot(thing.Bounds.Center - eye, ahead) + Vector3.Dot(half, Vector3.Abs(ahead)));
                }
            }
        }

        bool looksPast = far > 0f && far < most && IsOpen(eye, turn, far);
        HideTrunk(looksPast && trunk?.Get<Canopy>() is null ? null : trunk);
        return looksPast ? far : 0f;
    }

    /// <summary>
    /// Hides a trunk or a machine that fills much of the view, except for its shadow, if a cut would also remove the ground around it.
    /// Parts of a building stay.
    /// </summary>
    private void HideTrunk(SceneObject? trunk)
    {
        if (trunk is not null && trunk != _trunk)
        {
            ShowTrunk();
            _trunk = trunk;
            Fading.Ask(trunk, this, trunk.Get<RigidBody>() is null ? 0f : Rolling);
        }

        _trunkAway = trunk is null ? _trunkAway : Away;
    }

    private void ShowTrunk()
    {
        if (_trunk is not null)
        {
            Fading.Ask(_trunk, this, 1f);
        }

        _trunk = null;
    }

    /// <summary>Whether only slim things are in the view up to a distance.</summary>
    private bool IsOpen(Vector3 eye, Quaternion turn, float far)
    {
        float up = far * 1.15f * MathF.Tan(_camera.FieldOfView * MathF.PI / 360f);
        for (int i = 0; i < 9; i++)
        {
            var corner = eye + Vector3.Transform(new Vector3(((i % 3) - 1) * up * Wide, ((i / 3) - 1) * up, far), turn);
            if (World.Get<PhysicsWorld>().Raycast(eye, corner - eye, out var hit, Vector3.Distance(eye, corner), ~People)
                && !StandsAlone(hit.Collider, eye, Vector3.Transform(Vector3.UnitZ, turn)))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Free metres for the camera in a direction. Lamp posts and trunks don't stop the camera.</summary>
    private float Free(Vector3 from, Vector3 way)
    {
        float free = FreeOfDoors(from, way);
        float gone = 0f;
        for (int things = 0; things < 3 && World.Get<PhysicsWorld>().SphereCast(from + (way * gone), WallGap, way, out var hit, free - gone, ~People); things++)
        {
            gone += hit.Distance;
            var size = hit.Collider.Bounds.Size;
            if (!StandsAlone(hit.Collider, from + (way * gone), way) || (MathF.Max(size.X, size.Z) > Post && free - gone > CutAway))
            {
                return gone;
            }

            gone = MathF.Min(free, gone + WallGap + hit.Collider.Bounds.Size.X + hit.Collider.Bounds.Size.Z);
        }

        return free;
    }

    /// <summary>
    /// Metres that the camera may move in a direction and still see the head. Walls and door posts end this way. For a standing avatar the camera
    /// comes so near to a lamp post that the post can be cut away.
    /// </summary>
    private float InSight(Vector3 head, Vector3 way)
    {
        float far = way.Length();
        return !World.Get<PhysicsWorld>().SphereCast(head, WallGap, way, out var hit, far, ~People) ? far
            : !StandsAlone(hit.Collider, head, Vector3.Normalize(way)) ? hit.Distance
            : Rests && hit.Distance > BackOfHead ? MathF.Min(far, hit.Distance + PastPost)
            : far;
    }

    /// <summary>Whether a thing is slim and leaves room on both sides, unlike a piece of wall beside a door.</summary>
    private bool StandsAlone(Collider thing, Vector3 at, Vector3 way)
    {
        if (!IsSlim(thing))
        {
            return false;
        }

        // The test starts beside the thing's middle, since the camera may only graze the thing.
        var (middle, size) = (thing.Bounds.Center, thing.Bounds.Size);
        var before = middle + (Up * Vector3.Dot(at - middle, Up)) - (way * (MathF.Max(size.X, size.Z) + 0.1f));
        var side = Vector3.Normalize(Vector3.Cross(Up, way)) * FreeBeside;
        return IsClear(side) && IsClear(-side);

        bool IsClear(Vector3 aside) =>
            World.Get<PhysicsWorld>().CanSee(before, before + aside, ~People) && World.Get<PhysicsWorld>().CanSee(before + aside, before + aside + (way * 1.2f), ~People);
    }

    /// <summary>Whether a thing has a model of its own instead of being a part of a building.</summary>
    private static bool IsOnItsOwn(Collider thing) => thing.Object.Get<MeshRenderer>() is not null && thing.Object.Components.Count(static c => c is Collider) == 1;

    private static bool IsSlim(Collider thing) => MathF.Max(thing.Bounds.Size.X, thing.Bounds.Size.Z) < Slim;

    /// <summary>Free metres for the camera up to a door. Closed doors stop it, and so do open doors behind a player inside the room.</summary>
    private float FreeOfDoors(Vector3 from, Vector3 way)
    {
        float free = CloseUp > 0f ? MathF.Min(_wanted, CloseUp) : _wanted;
        foreach (var door in World.Live<Door>())
        {
            var (to, here) = (from + (way * (_wanted + BeforeDoor)), (Door)door);
            if (here.Closes(from, to, out float at) || (here.IsBetween(from, to, out at) && Plane.DotCoordinate(here.SideTo(from), Target.Position) > Indoors))
            {
                free = MathF.Min(free, MathF.Max(0f, at - WallGap));
            }
        }

        return free;
    }

    /// <summary>Moves a value like a damped spring: smoothly, and never past its goal.</summary>
    private static float Spring(float from, float to, ref float speed, float time, float seconds)
    {
        float rate = 1f / time;
        float way = from - to;
        float pull = (speed + (way * rate)) * seconds;
        float left = MathF.Exp(-rate * seconds);
        speed = (speed - (rate * pull)) * left;
        return to + ((way + pull) * left);
    }
}
