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

    // Seconds that it looks ahead, so that it has come closer when a wall comes in between.
    private const float Foresight = 0.3f;

    private float _distance = 3.6f;
    private bool _hidesAvatar;

    private Vector3 Behind(Quaternion turn, float seconds)
    {
        var shoulder = OverShoulder(Target.Position, _focus, turn);
        var back = Vector3.Transform(-Vector3.UnitZ, turn);
        float free = Free(shoulder, back);
        float soon = MathF.Min(free, Free(OverShoulder(Target.Position, Soon(), turn), back));
        _distance += (soon - _distance) * Soft(seconds, soon < _distance ? 0.1f : 0.4f);
        _distance = MathF.Min(_distance, free);
        return shoulder + (back * _distance);
    }

    /// <summary>Where the avatar will be, as far as it can see.</summary>
    private Vector3 Soon()
    {
        var way = (Target.Object.Get<CharacterBody>()?.Velocity ?? Vector3.Zero) * Foresight;
        return _focus + (way with { Y = 0f });
    }

    /// <summary>The point beside the head that the camera turns about.</summary>
    private Vector3 OverShoulder(Vector3 avatar, Vector3 focus, Quaternion turn)
    {
        var head = avatar + (Vector3.UnitY * _height);
        var way = focus + (Vector3.UnitY * _height) + (Vector3.Transform(Vector3.UnitX, turn) * Shoulder) - head;
        float length = way.Length();
        return length < 0.01f ? head
            : World.Get<PhysicsWorld>().SphereCast(head, ShoulderGap, way, out var hit, length, ~People) ? head + (way * (hit.Distance / length))
            : head + way;
    }

    private float Free(Vector3 from, Vector3 way)
    {
        var physics = World.Get<PhysicsWorld>();
        if (!physics.SphereCast(from, WallGap, way, out var hit, _wanted, ~People))
        {
            return _wanted;
        }

        // A lamp post or a thin trunk is no wall: it passes.
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way)) * 0.5f;
        return physics.CanSee(from, from + (way * _wanted) + aside, ~People) && physics.CanSee(from, from + (way * _wanted) - aside, ~People)
            ? _wanted
            : hit.Distance;
    }

    private Vector3 Eye(Quaternion turn) => _focus + (Vector3.UnitY * (_height + 0.1f)) + (Vector3.Transform(Vector3.UnitZ, turn) * 0.1f);

    private void ShowAvatar(bool shows)
    {
        if (_hidesAvatar == shows)
        {
            _hidesAvatar = !shows;
            foreach (var shown in Target.Object.AllBelow<MeshRenderer>())
            {
                shown.Enabled = shows;
            }
        }
    }
}
