using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Returns an avatar that has fallen out of the world to its last place on the ground.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class BackOnGround : Component
{
    private const float KeepEvery = 1f;

    private const float Falling = 15f;

    internal const float Deep = 400f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private CharacterBody _body = null!;
    private Vector3 _came, _stood;
    private float _sinceKept;

    internal static bool Exists(World world, Vector3 from, Vector3 up) => world.Get<PhysicsWorld>().Raycast(from, -up, Deep, Solid);

    protected override void OnStart()
    {
        _body = Object.Get<CharacterBody>()!;
        _came = _stood = Transform.Position;
    }

    protected override void OnFrame(float seconds)
    {
        // A player who is led or carried may not be at a safe place yet.
        _sinceKept = _body.Enabled ? _sinceKept + seconds : 0f;
        if (_body is { Enabled: true, OnGround: true } && _sinceKept > KeepEvery)
        {
            (_stood, _sinceKept) = (Transform.Position, 0f);
        }
        else if (Vector3.Dot(_body.Velocity, _body.Up) < -Falling && !Exists(World, Transform.Position, _body.Up))
        {
            // The ground at this place may be gone, too. After another fall the avatar returns to its starting place.
            (Transform.Position, _stood) = (_stood, _came);
            (_body.Momentum, _body.Velocity) = (Vector3.Zero, Vector3.Zero);
            World.First<FollowCamera>()?.LookAhead();
        }
    }
}
