using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

// Finds room for the camera between walls.
public sealed partial class FollowCamera
{
    private const int People = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc);

    // Nearer than this the avatar would fill the view.
    private const float TooNear = 0.55f;

    // The camera keeps away from walls. Each cast is thinner than the one before: what a cast touches at its start it doesn't see.
    private const float ShoulderGap = 0.18f;
    private const float WallGap = 0.14f;
    private const float Shoulder = 0.28f;
    private const float Elbow = 0.3f;

    // Seconds that it looks ahead, so that it has come closer when a wall comes in between.
    private const float Foresight = 0.3f;

    // From here on walls don't trouble it.
    private const float Roomy = 2.4f;

    private const float Closest = 1.1f;
    private const float NearEdge = 0.08f;
    private const float BackOfHead = 0.5f;

    private float _distance = 3.6f;
    private float _distanceSpeed;
    private float _aside;
    private float _asideSpeed;
    private float _tightness;
    private bool _hidesAvatar;

    private Vector3 Behind(Quaternion turn, float seconds)
    {
        var head = Target.Position + (Up * _height);
        var (right, back) = (Vector3.Transform(Vector3.UnitX, turn), Vector3.Transform(-Vector3.UnitZ, turn));
        float aside = Aside(head, right);
        float soon = MathF.Min(Free(head + (right * aside), back), Free(Soon(head) + (right * aside), back));
        _tightness = Math.Clamp((Roomy - soon) / (Roomy - Closest), 0f, 1f);
        _aside = Spring(_aside, aside, ref _asideSpeed, 0.12f, seconds);
        _distance = Spring(_distance, MathF.Max(soon, Closest), ref _distanceSpeed, soon < _distance ? 0.09f : 0.3f, seconds);

        // What came between faster than the camera could move is cut away.
        var place = _focus + (Up * _height) + (right * _aside) + (back * _distance);
        float length = Vector3.Distance(head, place);
        _camera.Near = Math.Clamp(length - Room(head, place - head, length, WallGap), NearEdge, MathF.Max(NearEdge, length - BackOfHead));
        return place;
    }

    /// <summary>How far it may look over the right shoulder. Beside a wall it keeps away from it, so that the view goes along.</summary>
    private float Aside(Vector3 head, Vector3 right)
    {
        float aside = MathF.Min(Shoulder, Room(head, right, Shoulder + Elbow, ShoulderGap) - Elbow);
        return aside >= 0f ? aside : -MathF.Min(-aside, MathF.Max(0f, Room(head, -right, Elbow, ShoulderGap) - 0.05f));
    }

    /// <summary>How many degrees to turn for a better place, rather behind where the avatar comes from.</summary>
    private float Roomier(float heading)
    {
        var head = Target.Position + (Up * _height);
        float best = 0f, most = float.MinValue;
        for (int step = -5; step <= 5; step++)
        {
            float by = step * 22f;
            var turn = Turned(_yaw + by);
            var right = Vector3.Transform(Vector3.UnitX, turn);
            float free = MathF.Min(Roomy, Free(head + (right * Aside(head, right)), Vector3.Transform(-Vector3.UnitZ, turn)));
            float worth = free - (MathF.Abs(by) * 0.006f) - (MathF.Abs(Angles.Difference(_yaw + by, heading)) * 0.006f);
            (best, most) = worth > most ? (by, worth) : (best, most);
        }

        return best;
    }

    /// <summary>Where the avatar's head will be, as far as nothing is in its way.</summary>
    private Vector3 Soon(Vector3 head)
    {
        var way = (Target.Object.Get<CharacterBody>()?.Velocity ?? Vector3.Zero) * Foresight;
        way -= Up * Vector3.Dot(way, Up);
        float length = way.Length();
        return length < 0.01f ? head : head + (way * (Room(head, way, length, ShoulderGap) / length));
    }

    private float Room(Vector3 from, Vector3 way, float distance, float radius) =>
        World.Get<PhysicsWorld>().SphereCast(from, radius, way, out var hit, distance, ~People) ? hit.Distance : distance;

    private float Free(Vector3 from, Vector3 way)
    {
        var physics = World.Get<PhysicsWorld>();
        if (!physics.SphereCast(from, WallGap, way, out var hit, _wanted, ~People))
        {
            return _wanted;
        }

        // A lamp post or a thin trunk is no wall: it passes.
        var aside = Vector3.Normalize(Vector3.Cross(Up, way)) * 0.5f;
        return physics.CanSee(from, from + (way * _wanted) + aside, ~People) && physics.CanSee(from, from + (way * _wanted) - aside, ~People)
            ? _wanted
            : hit.Distance;
    }

    /// <summary>Goes to a value like a well damped spring: never with a jerk, never too far.</summary>
    private static float Spring(float from, float to, ref float speed, float time, float seconds)
    {
        float rate = 1f / time;
        float way = from - to;
        float pull = (speed + (way * rate)) * seconds;
        float left = MathF.Exp(-rate * seconds);
        speed = (speed - (rate * pull)) * left;
        return to + ((way + pull) * left);
    }

    private void ShowAvatar(bool shows)
    {
        if (_hidesAvatar == shows)
        {
            _hidesAvatar = !shows;
            ClearView.Show(Target.Object, shows);
        }
    }
}
