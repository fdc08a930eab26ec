using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Returns an avatar that has fallen out of the world to its last place on the ground.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class BackOnGround : Component
{
    private const float SaveSeconds = 1f;

    private const float LeastFallMetresPerSecond = 15f;

    internal const float GroundSearchMetres = 400f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private CharacterBody _body = null!;
    private Vector3 _startPosition, _lastGroundPosition;
    private float _secondsSinceSaved;

    internal static bool HasGroundBelow(World world, Vector3 from, Vector3 up) => world.Get<PhysicsWorld>().Raycast(from, -up, GroundSearchMetres, Solid);

    protected override void OnStart()
    {
        _body = Object.Get<CharacterBody>()!;
        _startPosition = _lastGroundPosition = Transform.Position;
    }

    protected override void OnFrame(float seconds)
    {
        // A player who is led or carried may not be at a safe place yet.
        _secondsSinceSaved = _body.Enabled ? _secondsSinceSaved + seconds : 0f;
        if (_body is { Enabled: true, OnGround: true } && _secondsSinceSaved > SaveSeconds)
        {
            (_lastGroundPosition, _secondsSinceSaved) = (Transform.Position, 0f);
        }
        else if (Vector3.Dot(_body.Velocity, _body.Up) < -LeastFallMetresPerSecond && !HasGroundBelow(World, Transform.Position, _body.Up))
        {
            // The ground at this place may be gone, too. After another fall the avatar returns to its starting place.
            (Transform.Position, _lastGroundPosition) = (_lastGroundPosition, _startPosition);
            (_body.ExtraVelocity, _body.Velocity) = (Vector3.Zero, Vector3.Zero);
            World.First<FollowCamera>()?.LookAhead();
        }
    }
}
