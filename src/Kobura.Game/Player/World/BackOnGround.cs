using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Brings an avatar that has fallen out of the world back to where it last stood.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class BackOnGround : Component
{
    private const float KeepEvery = 1f;
    private const float Falling = 15f;

    /// <summary>Metres below which there is no ground any more.</summary>
    internal const float Deep = 400f;

    private CharacterBody _body = null!;
    private Vector3 _stood;
    private float _sinceKept;

    protected override void OnStart()
    {
        _body = Object.Get<CharacterBody>()!;
        _stood = Transform.Position;
    }

    protected override void OnFrame(float seconds)
    {
        _sinceKept += seconds;
        if (_body is { Enabled: true, OnGround: true } && _sinceKept > KeepEvery)
        {
            (_stood, _sinceKept) = (Transform.Position, 0f);
        }
        else if (Vector3.Dot(_body.Velocity, _body.Up) < -Falling && !World.Get<PhysicsWorld>().Raycast(Transform.Position, -_body.Up, Deep))
        {
            Transform.Position = _stood;
            World.First<FollowCamera>()?.LookAhead();
        }
    }
}
