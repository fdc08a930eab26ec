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
    private const int PeopleLayers = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc) | (1 << AllStaticMemberVariable.Layer.TARGETS);

    // From nearer, the head would fill the view.
    private const float LeastHeadMetres = 0.95f, ExtraReappearMetres = 0.12f;

    private const float HeadRadiusMetres = 0.27f;

    private const float MostHeadRadiusShare = 0.17f;

    private const float FaintHeadOpacity = 0.3f;

    private const float LeastAimingHeadMetres = 0.55f;

    // The sphere to the back must be smaller, because a search misses everything that the sphere touches at its start.
    private const float SideSearchRadius = 0.18f;
    private const float BackSearchRadius = 0.14f;

    private const float UsualAsideMetres = 0.28f;

    // The leaves of doors stand out of the wall behind the camera.
    private const float DoorSearchMetres = 1f;

    private const float InsideRoomMetres = 0.7f;

    private const float BodyRadiusMetres = 0.35f;

    private static readonly float[] CloserDistanceShares = [1f, 0.75f, 0.55f];

    private const float LeastGainShare = 0.1f;

    // In narrow places, the avatar's head would otherwise hide the person in front.
    private const float ExtraAsideShare = 0.7f;

    private const float PastHeadMetres = 1.5f;

    private const float SideGapMetres = 0.3f;

    private const float ForesightSeconds = 0.3f;

    private const float EnoughRoomMetres = 2.4f;

    private const float LeastMetresPerDegree = 0.014f;

    private const float CrampedMetres = 1.1f;
    private const float MostRiseMetres = 0.5f;

    private const float LeastApproachMetresPerSecond = 1.5f;

    internal const float NearPlaneMetres = 0.08f;

    private const float UncutHeadMetres = 0.5f;

    private const float MostSlimMetres = 1.25f, LeastFreeSideMetres = 1.4f;

    private const float CloseThingMetres = 1.2f;

    private const float TrunkDistancePerWidth = 3.2f, HiddenThingSeconds = 0.4f;

    private const float RollingThingOpacity = 0.5f;

    private const float PillarFootMetres = 0.1f;

    private const float SlimSearchMetres = 1.4f, MostCutAsideMetres = 0.75f;

    private const float MostPostWidthMetres = 0.3f;

    private const float MostCutMetres = 1.8f, MostPastPostMetres = 1.35f;

    private const float LeastRoomMetres = 1.6f;
    private static readonly float[] AsideShares = [0f, 0.25f, -0.25f, 0.45f, -0.45f, 0.6f, -0.6f, 0.7f, -0.7f];

    // A narrow view shows a room from behind its corners.
    private const float CornerViewDegrees = 40f;

    // Keeps people equally large in the narrow view.
    private const float CornerDistanceFactor = 1.34f;

    // Prevents flickering at doors.
    private const float WallCutSeconds = 0.5f;

    private const int FramesPerSearch = 10;

    private const float UnturnedSeconds = 0.5f;

    private const float StandingMetresPerSecond = 0.15f;

    private const float WidestAspectRatio = 1.8f;

    private readonly List<Collider> _inTheWay = [];
    private WallView _walls = null!;

    // Metres behind and beside the head, and field of view in degrees, for a view through a wall; zeros for none.
    private (float Far, float Aside, float View) _throughWall;
    private int _framesUntilWallSearch;

    // Part of the distance at which the view is clear, and whether this is over the other shoulder.
    private (float Part, bool IsOther) _clearestPlace = (1f, false);
    private int _framesUntilPlaceSearch;

    private float _distance = 3.6f;
    private float _distanceSpeed;
    private float _aside;
    private float _asideSpeed;

    // From 0 for enough room to 1.
    private float _narrowness;
    private float _smoothNarrowness;

    private float _sinceWallView;
    private bool _hidesAvatar, _isHeadInTheWay;
    private bool _isCramped;

    private bool _looksPastHead;
    private SceneObject? _hiddenThing;
    private float _hiddenSecondsLeft;

    /// <summary>1 for the right shoulder, -1 for the left one, 0 for neither.</summary>
    public int Side { get; set; } = 1;

    public float AsideFactor { get; set; } = 1f;

    private bool IsStandingStill => _sincePlayerTurn > UnturnedSeconds && _smoothSpeed < StandingMetresPerSecond;

    private Vector3 PlaceBehind(Quaternion turn, float seconds)
    {
        _looksPastHead = Target.Object.Get<Hands>() is { LookAhead: true }
            || (Object.Get<DialogueReader>()?.Target is { } named && named.Get<Person>() is not null && IsBetweenAvatarAndCamera(named.Transform.Position));
        var head = Target.Position + (Up * _eyeHeight);
        var (right, back) = (Vector3.Transform(Side < 0 ? -Vector3.UnitX : Vector3.UnitX, turn), Vector3.Transform(-Vector3.UnitZ, turn));
        float aside = MetresAside(head, right);

        // Beside a wall, a player who aims looks over the other shoulder, until the usual one has clearly more room.
        float favour = _aside < 0f ? 1.6f : 1f;
        if (CloseUpMetres > 0f && aside < CloseUpAsideMetres / 2f * favour)
        {
            float other = MetresAside(head, -right);
            aside = other * favour > aside ? -other : aside;
        }

        float rise = MetresToWall(head, Up, MostRiseMetres * Math.Clamp(1f - (_distance / CrampedMetres), 0f, 1f), BackSearchRadius);
        var shoulder = (Up * rise) + (right * aside);

        // Metres that the camera may be behind the head, now and in a moment.
        float allowed = MathF.Min(FreeMetres(head + shoulder, back), FreeMetres(PredictedHead(head) + shoulder, back));
        allowed = MathF.Min(allowed, MetresInSight(head, shoulder + (back * allowed)));
        if (CloseUpMetres <= 0f && !_looksPastHead && allowed > LeastHeadMetres)
        {
            (allowed, aside) = ClearestPlace(head, Up * rise, right, back, turn, allowed, aside);
        }

        _narrowness = Math.Clamp((EnoughRoomMetres - allowed) / (EnoughRoomMetres - CrampedMetres), 0f, 1f);
        _smoothNarrowness += (_narrowness - _smoothNarrowness) * SmoothShare(seconds, 0.4f);
        _isCramped = allowed < LeastHeadMetres;
        _throughWall = allowed < LeastRoomMetres && CloseUpMetres <= 0f ? ViewThroughWalls(head, right, back, aside, turn) : default;
        (float throughWall, aside) = (_throughWall.Far, _throughWall.Far > 0f ? _throughWall.Aside : aside);
        allowed = MathF.Max(allowed, throughWall);
        _aside = Spring(_aside, aside, ref _asideSpeed, 0.12f, seconds);
        float closer = _distance - (LeastApproachMetresPerSecond * seconds);
        _distance = Spring(_distance, allowed, ref _distanceSpeed, allowed < _distance ? 0.09f : 0.3f, seconds);
        _distance = allowed < _distance ? MathF.Max(allowed, MathF.Min(_distance, closer)) : _distance;

        // Things that got in the way faster than the camera could move are cut away.
        var place = _smoothPosition + (Up * (_eyeHeight + rise)) + (right * _aside) + (back * _distance);
        float length = Vector3.Distance(head, place);
        _sinceWallView = throughWall > 0f || (IsBehindWall(head, place) && _walls.Sees(Target.Position, head, place, turn)) ? 0f : _sinceWallView + seconds;
        if (_sinceWallView == 0f || (_sinceWallView < WallCutSeconds && _walls.AreCutsBetween(head, place)))
        {
            return _walls.LookThrough(Target.Position, head, place, turn);
        }

        _walls.EndCuts();
        _sinceWallView = WallCutSeconds;

        // Metres of the view that lie behind the first obstacle.
        float behindObstacle = World.Get<PhysicsWorld>().SphereCast(head, BackSearchRadius, place - head, out var hit, length, ~PeopleLayers) ? length - hit.Distance + BackSearchRadius : 0f;
        if (behindObstacle > MostCutMetres)
        {
            // Behind a wall the camera moves closer at once.
            float nearer = IsSlim(hit.Collider) ? 0f : behindObstacle - MostCutMetres;
            (_distance, place, length) = (_distance - nearer, place - (back * nearer), length - nearer);
            behindObstacle = nearer > 0f ? MostCutMetres : 0f;
        }

        float inTheWay = MathF.Min(MathF.Max(behindObstacle, MetresOfSlimThings(place, turn, length - UncutHeadMetres)), length - UncutHeadMetres);
        if (inTheWay > 0f)
        {
            _walls.LookPast(Target.Position, head, place - (back * inTheWay), -back);
            if (behindObstacle > 0f && _walls.HasCutFurniture(place, turn))
            {
                _walls.EndCuts();
                place = Vector3.Lerp(head, place, MathF.Min(1f, hit.Distance / length));
            }
        }

        return place;
    }

    private bool IsBetweenAvatarAndCamera(Vector3 feet)
    {
        var (way, back) = ((feet - Target.Position) with { Y = 0f }, Vector3.Transform(-Vector3.UnitZ, Angles.ToRotation(0f, _yaw, 0f)));
        float far = Vector3.Dot(way, back);
        return far > BodyRadiusMetres && far < _wantedDistance && Vector3.Distance(way, back * far) < BodyRadiusMetres;
    }

    /// <summary>Zeros if every view would show more than the room.</summary>
    private (float Far, float Aside, float View) ViewThroughWalls(Vector3 head, Vector3 right, Vector3 back, float aside, Quaternion turn)
    {
        bool Sees((float Far, float Aside, float View) from) => _walls.Sees(Target.Position, head, head + (right * from.Aside) + (back * from.Far), turn, from.View);
        if (_framesUntilWallSearch > 0 && _throughWall.Far > 0f && Sees(_throughWall))
        {
            _framesUntilWallSearch--;
            return _throughWall;
        }

        _framesUntilWallSearch = FramesPerSearch;
        foreach (var (view, away) in (ReadOnlySpan<(float, float)>)[(FieldOfViewBehind, 1f), (CornerViewDegrees, CornerDistanceFactor)])
        {
            for (float far = MathF.Min(_wantedDistance, LeastRoomMetres); far > LeastHeadMetres; far -= 0.25f)
            {
                foreach (float by in AsideShares)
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

    private (float Far, float Aside) ClearestPlace(Vector3 head, Vector3 rise, Vector3 right, Vector3 back, Quaternion turn, float far, float aside)
    {
        if (--_framesUntilPlaceSearch <= 0)
        {
            _framesUntilPlaceSearch = FramesPerSearch;
            var before = _clearestPlace;
            float least = FilledAt(before) - LeastGainShare;
            if (least + LeastGainShare > (before == (1f, false) ? WallView.MostHiddenShare : 0f))
            {
                foreach (float part in CloserDistanceShares)
                {
                    foreach (bool isOther in (ReadOnlySpan<bool>)[false, true])
                    {
                        float filled = (part * far) < LeastHeadMetres + ExtraReappearMetres ? 1f : FilledAt((part, isOther)) + ((1f - part) * LeastGainShare);
                        (_clearestPlace, least) = filled < least ? ((part, isOther), filled) : (_clearestPlace, least);
                    }
                }
            }
            else if (before != (1f, false) && FilledAt((1f, false)) <= WallView.MostHiddenShare / 2f)
            {
                _clearestPlace = (1f, false);
            }
        }

        return At(_clearestPlace);

        (float Far, float Aside) At((float Part, bool IsOther) way)
        {
            float by = way.IsOther ? -MetresAside(head, -right) : aside;
            var shoulder = rise + (right * by);
            float free = way.IsOther ? FreeMetres(head + shoulder, back) : far;
            return (way.Part * (way.IsOther ? MathF.Min(free, MetresInSight(head, shoulder + (back * free))) : far), by);
        }

        float FilledAt((float Part, bool IsOther) way)
        {
            var (away, by) = At(way);
            return away < LeastHeadMetres ? 1f : _walls.HiddenShareAt(head + rise + (right * by) + (back * away), turn);
        }
    }

    /// <summary>A close view that the player has chosen by the wheel doesn't count.</summary>
    private bool IsHeadInTheWay()
    {
        if (IsBesidePanel || _throughWall.Far > 0f || (CloseUpMetres <= 0f && _distance > _wantedDistance - ExtraReappearMetres) || Vector3.Dot(Target.Forward, _camera.Transform.Forward) < 0.3f)
        {
            return false;
        }

        var seen = _camera.ToView(_smoothPosition + (Up * _eyeHeight), WidestAspectRatio);
        float half = HeadRadiusMetres / (MathF.Max(seen.Z, 0.1f) * 2f * MathF.Tan(float.DegreesToRadians(_camera.FieldOfView / 2f)));
        float more = _isHeadInTheWay ? 1.2f : 1f;
        return half * more > MostHeadRadiusShare && new Vector2((seen.X - 0.5f) * WidestAspectRatio, seen.Y - 0.5f).Length() < half * more;
    }

    private bool IsBehindWall(Vector3 head, Vector3 eye) =>
        World.Get<PhysicsWorld>().SphereCast(head, BackSearchRadius, eye - head, out var hit, Vector3.Distance(head, eye), ~PeopleLayers)
            && !StandsAlone(hit.Collider, head, Vector3.Normalize(eye - head));

    /// <summary>Less than 0 if a wall moves the camera past the head to the other side.</summary>
    private float MetresAside(Vector3 head, Vector3 right)
    {
        float most = CloseUpMetres > 0f ? CloseUpAsideMetres : IsBesidePanel ? 0f : _looksPastHead ? PastHeadMetres : UsualAsideMetres * Math.Abs(Side) * AsideFactor * (1f + (ExtraAsideShare * _smoothNarrowness));
        float aside = MathF.Min(most, MetresToWall(head, right, most + SideGapMetres, SideSearchRadius) - SideGapMetres);
        return aside >= 0f ? aside : -MathF.Min(-aside, MathF.Max(0f, MetresToWall(head, -right, SideGapMetres, SideSearchRadius) - 0.05f));
    }

    private float DegreesToMoreRoom(float heading)
    {
        var head = Target.Position + (Up * _eyeHeight);
        float best = 0f, most = float.MinValue;
        for (int step = -5; step <= 5; step++)
        {
            float by = step * 22f;
            var turn = ViewRotation(_yaw + by);
            var (right, back) = (Vector3.Transform(Vector3.UnitX, turn), Vector3.Transform(-Vector3.UnitZ, turn));
            var shoulder = right * MetresAside(head, right);
            float free = MathF.Min(EnoughRoomMetres, FreeMetres(head + shoulder, back));
            free = MathF.Min(free, MetresInSight(head, shoulder + (back * free)));
            float worth = free - (MathF.Abs(by) * LeastMetresPerDegree) - (MathF.Abs(Angles.Difference(_yaw + by, heading)) * 0.006f);
            (best, most) = worth > most ? (by, worth) : (best, most);
        }

        return best;
    }

    private Vector3 PredictedHead(Vector3 head)
    {
        var way = (Mover?.Velocity ?? Vector3.Zero) * ForesightSeconds;
        way -= Up * Vector3.Dot(way, Up);
        float length = way.Length();
        return length < 0.01f ? head : head + (way * (MetresToWall(head, way, length, SideSearchRadius) / length));
    }

    /// <param name="enough">Metres of free space that are enough.</param>
    public void TurnToRoom(float enough = EnoughRoomMetres)
    {
        var head = Target.Position + (Up * _eyeHeight);
        _yaw += ((ReadOnlySpan<float>)[0f, 45f, -45f, 90f, -90f, 135f, -135f, 180f]).ToArray()
            .MaxBy(by => MathF.Min(enough, MetresToWall(head, Vector3.Transform(-Vector3.UnitZ, ViewRotation(_yaw + by)), _wantedDistance, BackSearchRadius)));
    }

    private float MetresToWall(Vector3 from, Vector3 way, float distance, float radius) =>
        World.Get<PhysicsWorld>().SphereCast(from, radius, way, out var hit, distance, ~PeopleLayers) ? hit.Distance : distance;

    /// <summary>Metres before the camera to cut away with slim things; 0 if something larger would be cut, too.</summary>
    private float MetresOfSlimThings(Vector3 eye, Quaternion turn, float most)
    {
        var physics = World.Get<PhysicsWorld>();
        var ahead = Vector3.Transform(Vector3.UnitZ, turn);
        _inTheWay.Clear();
        if (most <= 0f || physics.OverlapBox(eye + (ahead * most / 2f), new Vector3(SlimSearchMetres * 2f, 1.6f, most), turn, _inTheWay, ~PeopleLayers) == 0)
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
                float broad = MathF.Max(thing.Bounds.Size.X, thing.Bounds.Size.Z) * TrunkDistancePerWidth;
                if (hides || Vector3.Dot(way, ahead) < MathF.Max(CloseThingMetres, broad))
                {
                    // Players play with rolling things, so these never disappear.
                    if (thing.Body is { IsKinematic: false })
                    {
                        trunk = thing.Object;
                        continue;
                    }

                    // A tree that is cut open would show the inside of its crown.
                    bool isTree = thing.Object.Get<Canopy>() is not null;
                    trunk = isTree || (broad > CloseThingMetres && HasOwnModel(thing)) ? thing.Object : trunk;
                    if (isTree || beside > MostCutAsideMetres)
                    {
                        continue;
                    }

                    // The cut includes the last corner of the thing and its foot.
                    var half = (thing.Bounds.Size / 2f) + new Vector3(PillarFootMetres);
                    far = MathF.Max(far, Vector3.Dot(thing.Bounds.Center - eye, ahead) + Vector3.Dot(half, Vector3.Abs(ahead)));
                }
            }
        }

        bool looksPast = far > 0f && far < most && HasOnlySlimThings(eye, turn, far);
        HideThing(looksPast && trunk?.Get<Canopy>() is null ? null : trunk);
        return looksPast ? far : 0f;
    }

    /// <summary>After a call with null, the thing reappears a moment later.</summary>
    private void HideThing(SceneObject? trunk)
    {
        if (trunk is not null && trunk != _hiddenThing)
        {
            ShowHiddenThing();
            _hiddenThing = trunk;
            Fading.Ask(trunk, this, trunk.Get<RigidBody>() is null ? 0f : RollingThingOpacity);
        }

        _hiddenSecondsLeft = trunk is null ? _hiddenSecondsLeft : HiddenThingSeconds;
    }

    private void ShowHiddenThing()
    {
        if (_hiddenThing is not null)
        {
            Fading.Ask(_hiddenThing, this, 1f);
        }

        _hiddenThing = null;
    }

    private bool HasOnlySlimThings(Vector3 eye, Quaternion turn, float far)
    {
        float up = far * 1.15f * MathF.Tan(_camera.FieldOfView * MathF.PI / 360f);
        for (int i = 0; i < 9; i++)
        {
            var corner = eye + Vector3.Transform(new Vector3(((i % 3) - 1) * up * WidestAspectRatio, ((i / 3) - 1) * up, far), turn);
            if (World.Get<PhysicsWorld>().Raycast(eye, corner - eye, out var hit, Vector3.Distance(eye, corner), ~PeopleLayers)
                && !StandsAlone(hit.Collider, eye, Vector3.Transform(Vector3.UnitZ, turn)))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Slim posts don't stop the camera.</summary>
    private float FreeMetres(Vector3 from, Vector3 way)
    {
        float free = MetresToDoor(from, way);
        float gone = 0f;
        for (int things = 0; things < 3 && World.Get<PhysicsWorld>().SphereCast(from + (way * gone), BackSearchRadius, way, out var hit, free - gone, ~PeopleLayers); things++)
        {
            gone += hit.Distance;
            var size = hit.Collider.Bounds.Size;
            if (!StandsAlone(hit.Collider, from + (way * gone), way) || (MathF.Max(size.X, size.Z) > MostPostWidthMetres && free - gone > MostCutMetres))
            {
                return gone;
            }

            gone = MathF.Min(free, gone + BackSearchRadius + hit.Collider.Bounds.Size.X + hit.Collider.Bounds.Size.Z);
        }

        return free;
    }

    /// <summary>While the player stands still, the camera stays so near behind a lamp post that the post can be cut away.</summary>
    private float MetresInSight(Vector3 head, Vector3 way)
    {
        float far = way.Length();
        return !World.Get<PhysicsWorld>().SphereCast(head, BackSearchRadius, way, out var hit, far, ~PeopleLayers) ? far
            : !StandsAlone(hit.Collider, head, Vector3.Normalize(way)) ? hit.Distance
            : IsStandingStill && hit.Distance > UncutHeadMetres ? MathF.Min(far, hit.Distance + MostPastPostMetres)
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
        var side = Vector3.Normalize(Vector3.Cross(Up, way)) * LeastFreeSideMetres;
        return IsClear(side) && IsClear(-side);

        bool IsClear(Vector3 aside) =>
            World.Get<PhysicsWorld>().CanSee(before, before + aside, ~PeopleLayers) && World.Get<PhysicsWorld>().CanSee(before + aside, before + aside + (way * 1.2f), ~PeopleLayers);
    }

    private static bool HasOwnModel(Collider thing) => thing.Object.Get<MeshRenderer>() is not null && thing.Object.Components.Count(static c => c is Collider) == 1;

    private static bool IsSlim(Collider thing) => MathF.Max(thing.Bounds.Size.X, thing.Bounds.Size.Z) < MostSlimMetres;

    /// <summary>Open doors only stop the camera while the avatar is well inside the room.</summary>
    private float MetresToDoor(Vector3 from, Vector3 way)
    {
        float free = CloseUpMetres > 0f ? MathF.Min(_wantedDistance, CloseUpMetres) : _wantedDistance;
        foreach (var door in World.Live<Door>())
        {
            var (to, here) = (from + (way * (_wantedDistance + DoorSearchMetres)), (Door)door);
            if (here.BlocksView(from, to, out float at) || (here.IsBetween(from, to, out at) && Plane.DotCoordinate(here.LeafSurfaceFacing(from), Target.Position) > InsideRoomMetres))
            {
                free = MathF.Min(free, MathF.Max(0f, at - BackSearchRadius));
            }
        }

        return free;
    }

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
