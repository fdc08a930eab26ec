using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Brings an avatar that has fallen out of the world back to where it last stood.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class BackOnGround : Component
{
    /// <summary>Seconds between two places that are remembered.</summary>
    private const float KeepEvery = 1f;

    /// <summary>Metres a second of a fall after which the ground is searched.</summary>
    private const float Falling = 15f;

    /// <summary>Metres below which there is no ground any more.</summary>
    internal const float Deep = 400f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private CharacterBody _body = null!;
    private Vector3 _came, _stood;
    private float _sinceKept;

    /// <summary>Whether there is any ground below. Flying avatars need none.</summary>
    internal static bool Exists(World world, Vector3 from, Vector3 up) => world.Get<PhysicsWorld>().Raycast(from, -up, Deep, Solid);

    protected override void OnStart()
    {
        _body = Object.Get<CharacterBody>()!;
        _came = _stood = Transform.Position;
    }

    protected override void OnFrame(float seconds)
    {
        // A led or carried player may still be on the way.
        _sinceKept = _body.Enabled ? _sinceKept + seconds : 0f;
        if (_body is { Enabled: true, OnGround: true } && _sinceKept > KeepEvery)
        {
            (_stood, _sinceKept) = (Transform.Position, 0f);
        }
        else if (Vector3.Dot(_body.Velocity, _body.Up) < -Falling && !Exists(World, Transform.Position, _body.Up))
        {
            // What they stood on may be gone by the next time.
            (Transform.Position, _stood) = (_stood, _came);
            (_body.Momentum, _body.Velocity) = (Vector3.Zero, Vector3.Zero);
            World.First<FollowCamera>()?.LookAhead();
        }
    }
}
