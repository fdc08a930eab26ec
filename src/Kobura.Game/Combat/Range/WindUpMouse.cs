using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>A mouse that runs around near its starting place.</summary>
public sealed class WindUpMouse : Component
{
    private const float Speed = 1.5f;

    private const float Tries = 5f, Shortest = 5f, Longest = 10f;

    private Vector3 _home, _goal;
    private float _until = 1f;
    private bool _runs;

    /// <summary>Along X and Z, in both directions from the start.</summary>
    public Vector2 Room { get; set; } = new(3f, 3f);

    protected override void OnStart() => (_home, _goal) = (Transform.Position, Transform.Position);

    protected override void OnFrame(float seconds)
    {
        _until -= seconds;
        var way = (_goal - Transform.Position) with { Y = 0f };
        if (_runs && way.Length() > 0.1f && _until > 0f)
        {
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Angles.Look(way), MathF.Min(1f, seconds * 9f));
            Transform.Position += Vector3.Normalize(way) * (Speed * seconds);
            return;
        }

        if (_runs)
        {
            (_runs, _until) = (false, Shortest + (World.Random.NextSingle() * (Longest - Shortest)));
        }
        else if (_until <= 0f)
        {
            (_runs, _until) = (true, Tries);
            _goal = _home + new Vector3((World.Random.NextSingle() - 0.5f) * 2f * Room.X, 0f, (World.Random.NextSingle() - 0.5f) * 2f * Room.Y);
        }
    }
}
