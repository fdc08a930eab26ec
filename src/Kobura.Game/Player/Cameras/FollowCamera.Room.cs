using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

public sealed partial class FollowCamera
{
    // From nearer, the head would fill the view.
    private const float LeastHeadMetres = 0.95f;

    private const float EnoughRoomMetres = 2.4f, LeastRoomMetres = 1.6f, CrampedMetres = 1.1f;

    private const float MostRiseMetres = 0.5f;

    // In narrow places the camera moves farther aside. Otherwise the avatar's head would hide the person in front.
    private const float UsualAsideMetres = 0.28f, ExtraAsideShare = 0.7f;

    private const float PastHeadMetres = 1.5f;

    // Must be larger than Obstacles.SearchRadius. Otherwise the search to the back would begin in contact with a side wall, and miss it.
    private const float SideSearchRadius = 0.18f, SideGapMetres = 0.3f;

    private const float BodyRadiusMetres = 0.35f, ForesightSeconds = 0.3f;

    // Doors are searched for this far behind the camera, since an open leaf stands out from its wall.
    private const float DoorSearchMetres = 1f, InsideRoomMetres = 0.7f;

    private const float LeastClearedViewShare = 0.1f;

    private const float LeastRoomGainMetresPerDegree = 0.014f;

    private const float LeastApproachMetresPerSecond = 1.5f;

    // From behind a corner, only a narrow view shows nothing but the room. The greater distance keeps people as large as usual.
    private const float CornerViewDegrees = 40f, CornerDistanceFactor = 1.34f;

    // Prevents flickering at doors.
    private const float WallCutSeconds = 0.5f;

    private const int FramesPerSearch = 10;

    private const float UnturnedSeconds = 0.5f, StandingMetresPerSecond = 0.15f;

    private static readonly float[] AsideShares = [0f, 0.25f, -0.25f, 0.45f, -0.45f, 0.6f, -0.6f, 0.7f, -0.7f];

    // Parts of the free distance, and whether the camera looks over the other shoulder.
    private static readonly (float Share, bool IsOther) UsualSpot = (1f, false);
    private static readonly (float Share, bool IsOther)[] Spots = [UsualSpot, (1f, true), (0.75f, false), (0.75f, true), (0.55f, false), (0.55f, true)];

    private WallView _walls = null!;
    private Obstacles _obstacles = null!;

    // Metres behind and beside the head, and field of view in degrees.
    private (float Far, float Aside, float View)? _throughWall;
    private int _framesUntilWallSearch;

    private (float Share, bool IsOther) _clearestSpot = UsualSpot;
    private int _framesUntilSpotSearch;

    private float _distance = 3.6f;
    private float _distanceSpeed;
    private float _aside;
    private float _asideSpeed;

    private float _freeMetres = EnoughRoomMetres;
    private float _smoothNarrowness;

    private float _sinceWallView;
    private bool _looksPastHead;

    /// <summary>1 for the right shoulder, -1 for the left one, 0 for neither.</summary>
    public int Side { get; set; } = 1;

    public float AsideFactor { get; set; } = 1f;

    /// <summary>From 0 for enough room to 1 for a cramped place.</summary>
    private float Narrowness => Math.Clamp((EnoughRoomMetres - _freeMetres) / (EnoughRoomMetres - CrampedMetres), 0f, 1f);

    private float WantedAsideMetres => IsAiming ? CloseUpAsideMetres
        : IsBesidePanel ? 0f
        : _looksPastHead ? PastHeadMetres
        : UsualAsideMetres * Math.Abs(Side) * AsideFactor * (1f + (ExtraAsideShare * _smoothNarrowness));

    private Vector3 PlaceBehind(Quaternion turn, float seconds)
    {
        _looksPastHead = LooksPastHead();
        var right = Vector3.Transform(Side < 0 ? -Vector3.UnitX : Vector3.UnitX, turn);
        var rise = Up * _obstacles.MetresToWall(Head, Up, MostRiseMetres * Math.Clamp(1f - (_distance / CrampedMetres), 0f, 1f));
        var (far, aside) = FindRoom(rise, right, turn);
        _smoothNarrowness += (Narrowness - _smoothNarrowness) * SmoothShare(seconds, 0.4f);
        Approach(far, aside, seconds);
        var place = SmoothHead + rise + (right * _aside) + (BackOf(turn) * _distance);
        if (LooksThroughWall(place, turn, seconds))
        {
            return _walls.LookThrough(Target.Position, Head, place, turn);
        }

        _walls.EndCuts();
        return ClearSight(place, turn);
    }

    /// <summary>Whether the avatar's head would hide what the player does, or a person to talk to stands between avatar and camera.</summary>
    private bool LooksPastHead()
    {
        if (Target.Object.Get<Hands>() is { LookAhead: true })
        {
            return true;
        }

        if (Object.Get<DialogueReader>()?.Target is not { } named || named.Get<Person>() is null)
        {
            return false;
        }

        var (way, back) = ((named.Transform.Position - Target.Position) with { Y = 0f }, BackOf(Angles.ToRotation(0f, _yaw, 0f)));
        float far = Vector3.Dot(way, back);
        return far > BodyRadiusMetres && far < _wantedDistance && Vector3.Distance(way, back * far) < BodyRadiusMetres;
    }

    private (float Far, float Aside) FindRoom(Vector3 rise, Vector3 right, Quaternion turn)
    {
        float aside = IsAiming ? MetresAsideInAiming(right) : MetresAside(right);
        var (shoulder, back) = (rise + (right * aside), BackOf(turn));
        _freeMetres = MetresBehind(shoulder, back, FreeMetres(PredictedHead() + shoulder, back));
        if (!IsAiming && !_looksPastHead && _freeMetres > LeastHeadMetres)
        {
            (_freeMetres, aside) = ClearestSpot(rise, right, turn, aside);
        }

        _throughWall = _freeMetres < LeastRoomMetres && !IsAiming ? ViewThroughWall(right, turn, aside) : null;
        return _throughWall is { } view ? (MathF.Max(_freeMetres, view.Far), view.Aside) : (_freeMetres, aside);
    }

    private void Approach(float distance, float aside, float seconds)
    {
        _aside = Spring(_aside, aside, ref _asideSpeed, 0.12f, seconds);
        float slowest = _distance - (LeastApproachMetresPerSecond * seconds);
        _distance = Spring(_distance, distance, ref _distanceSpeed, distance < _distance ? 0.09f : 0.3f, seconds);
        if (distance < _distance)
        {
            _distance = MathF.Max(distance, MathF.Min(_distance, slowest));
        }
    }

    private bool LooksThroughWall(Vector3 place, Quaternion turn, float seconds)
    {
        bool isBehindWall = _throughWall is not null || (_obstacles.IsBehindWall(Head, place) && _walls.Sees(Target.Position, Head, place, turn));
        _sinceWallView = isBehindWall ? 0f : _sinceWallView + seconds;
        if (isBehindWall || (_sinceWallView < WallCutSeconds && _walls.AreCutsBetween(Head, place)))
        {
            return true;
        }

        _sinceWallView = WallCutSeconds;
        return false;
    }

    /// <summary>Cuts away what got in the way faster than the camera could move.</summary>
    /// <returns>The camera's place, which is nearer if too much would be cut.</returns>
    private Vector3 ClearSight(Vector3 place, Quaternion turn)
    {
        var back = BackOf(turn);
        float length = Vector3.Distance(Head, place);
        float behindObstacle = _obstacles.MetresBehindObstacle(Head, place, out var hit);
        float tooMuch = behindObstacle - Obstacles.MostCutMetres;
        if (tooMuch > 0f && Obstacles.IsSlim(hit.Collider))
        {
            behindObstacle = 0f;
        }
        else if (tooMuch > 0f)
        {
            (_distance, place, length, behindObstacle) = (_distance - tooMuch, place - (back * tooMuch), length - tooMuch, Obstacles.MostCutMetres);
        }

        float most = length - Obstacles.UncutHeadMetres;
        float cut = MathF.Min(MathF.Max(behindObstacle, _obstacles.ClearSlimThings(place, turn, most)), most);
        if (cut <= 0f)
        {
            return place;
        }

        _walls.LookPast(Target.Position, Head, place - (back * cut), -back);
        if (behindObstacle > 0f && _walls.HasCutFurniture(place, turn))
        {
            _walls.EndCuts();
            return Vector3.Lerp(Head, place, MathF.Min(1f, hit.Distance / length));
        }

        return place;
    }

    /// <summary>Null if every view would show more than the room.</summary>
    private (float Far, float Aside, float View)? ViewThroughWall(Vector3 right, Quaternion turn, float aside)
    {
        if (_framesUntilWallSearch-- > 0 && _throughWall is { } last && ShowsRoom(last))
        {
            return last;
        }

        _framesUntilWallSearch = FramesPerSearch;
        foreach (var (view, factor) in (ReadOnlySpan<(float, float)>)[(FieldOfViewBehind, 1f), (CornerViewDegrees, CornerDistanceFactor)])
        {
            for (float far = MathF.Min(_wantedDistance, LeastRoomMetres); far > LeastHeadMetres; far -= 0.25f)
            {
                foreach (float share in AsideShares)
                {
                    var from = (far * factor, share == 0f ? aside : share * far, view);
                    if (ShowsRoom(from))
                    {
                        return from;
                    }
                }
            }
        }

        return null;

        bool ShowsRoom((float Far, float Aside, float View) from) =>
            _walls.Sees(Target.Position, Head, Head + (right * from.Aside) + (BackOf(turn) * from.Far), turn, from.View);
    }

    /// <summary>If things fill the view from the usual spot, the camera comes nearer or looks over the other shoulder.</summary>
    private (float Far, float Aside) ClearestSpot(Vector3 rise, Vector3 right, Quaternion turn, float aside)
    {
        if (--_framesUntilSpotSearch <= 0)
        {
            _framesUntilSpotSearch = FramesPerSearch;
            float filled = FilledShareAt(_clearestSpot);
            if (filled > (_clearestSpot == UsualSpot ? WallView.MostHiddenViewShare : 0f))
            {
                float least = filled - LeastClearedViewShare;
                foreach (var spot in Spots)
                {
                    bool isTooNear = spot.Share * _freeMetres < LeastHeadMetres + ExtraReappearMetres;
                    float cost = isTooNear ? 1f : FilledShareAt(spot) + ((1f - spot.Share) * LeastClearedViewShare);
                    (_clearestSpot, least) = cost < least ? (spot, cost) : (_clearestSpot, least);
                }
            }
            else if (_clearestSpot != UsualSpot && FilledShareAt(UsualSpot) <= WallView.MostHiddenViewShare / 2f)
            {
                _clearestSpot = UsualSpot;
            }
        }

        return MetresTo(_clearestSpot);

        (float Far, float Aside) MetresTo((float Share, bool IsOther) spot)
        {
            float by = spot.IsOther ? -MetresAside(-right) : aside;
            return (spot.Share * (spot.IsOther ? MetresBehind(rise + (right * by), BackOf(turn)) : _freeMetres), by);
        }

        float FilledShareAt((float Share, bool IsOther) spot)
        {
            var (far, by) = MetresTo(spot);
            return far < LeastHeadMetres ? 1f : _walls.HiddenShareAt(Head + rise + (right * by) + (BackOf(turn) * far), turn);
        }
    }

    /// <summary>Less than 0 if a wall moves the camera past the head to the other side.</summary>
    private float MetresAside(Vector3 right)
    {
        float most = WantedAsideMetres;
        float aside = MathF.Min(most, _obstacles.MetresToWall(Head, right, most + SideGapMetres, SideSearchRadius) - SideGapMetres);
        return aside >= 0f ? aside : -MathF.Min(-aside, MathF.Max(0f, _obstacles.MetresToWall(Head, -right, SideGapMetres, SideSearchRadius) - 0.05f));
    }

    /// <summary>Beside a wall, a player who aims looks over the other shoulder, until the usual one has clearly more room.</summary>
    private float MetresAsideInAiming(Vector3 right)
    {
        float aside = MetresAside(right);
        float favour = _aside < 0f ? 1.6f : 1f;
        if (aside >= CloseUpAsideMetres / 2f * favour)
        {
            return aside;
        }

        float other = MetresAside(-right);
        return other * favour > aside ? -other : aside;
    }

    private float DegreesToMoreRoom(float heading)
    {
        float best = 0f, most = float.MinValue;
        for (int step = -5; step <= 5; step++)
        {
            float by = step * 22f;
            var turn = ViewRotation(_yaw + by);
            var right = Vector3.Transform(Vector3.UnitX, turn);
            float free = MetresBehind(right * MetresAside(right), BackOf(turn), EnoughRoomMetres);
            float worth = free - (MathF.Abs(by) * LeastRoomGainMetresPerDegree) - (MathF.Abs(Angles.Difference(_yaw + by, heading)) * 0.006f);
            (best, most) = worth > most ? (by, worth) : (best, most);
        }

        return best;
    }

    private Vector3 PredictedHead()
    {
        var way = (Mover?.Velocity ?? Vector3.Zero) * ForesightSeconds;
        way -= Up * Vector3.Dot(way, Up);
        float length = way.Length();
        return length < 0.01f ? Head : Head + (way * (_obstacles.MetresToWall(Head, way, length, SideSearchRadius) / length));
    }

    public void TurnToRoom(float enough = EnoughRoomMetres) => _yaw += new[] { 0f, 45f, -45f, 90f, -90f, 135f, -135f, 180f }
        .MaxBy(by => MathF.Min(enough, _obstacles.MetresToWall(Head, BackOf(ViewRotation(_yaw + by)), _wantedDistance)));

    /// <summary>Metres that the camera can go back from a shoulder and still see the head.</summary>
    /// <param name="shoulder">Position relative to the head.</param>
    private float MetresBehind(Vector3 shoulder, Vector3 back, float most = float.MaxValue)
    {
        float free = MathF.Min(most, FreeMetres(Head + shoulder, back));
        bool isStandingStill = _sincePlayerTurn > UnturnedSeconds && _smoothSpeed < StandingMetresPerSecond;
        return MathF.Min(free, _obstacles.MetresInSight(Head, shoulder + (back * free), staysNearPosts: isStandingStill));
    }

    /// <summary>Open doors only stop the camera while the avatar is well inside the room.</summary>
    private float FreeMetres(Vector3 from, Vector3 way)
    {
        float free = IsAiming ? MathF.Min(_wantedDistance, CloseUpMetres) : _wantedDistance;
        var to = from + (way * (_wantedDistance + DoorSearchMetres));
        foreach (Door door in World.Live<Door>())
        {
            if (door.BlocksView(from, to, out float at)
                || (door.IsBetween(from, to, out at) && Plane.DotCoordinate(door.LeafSurfaceFacing(from), Target.Position) > InsideRoomMetres))
            {
                free = MathF.Min(free, MathF.Max(0f, at - Obstacles.SearchRadius));
            }
        }

        return _obstacles.FreeMetres(from, way, free);
    }

    private static Vector3 BackOf(Quaternion turn) => Vector3.Transform(-Vector3.UnitZ, turn);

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
