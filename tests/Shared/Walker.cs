/*
 * Turns a path from the world's navigation into stick input, corner by corner. SetOut finds the
 * path, and Steer then aims at the next corner until none is left.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Tests.Shared;

/// <summary>Moves the avatar along a path with the gamepad's stick. Call <see cref="Steer"/> before each frame.</summary>
public sealed class Walker(World world, Transform avatar, Transform camera)
{
    private readonly List<NavCorner> _way = [];
    private int _next;

    public bool SetOut(Vector3 to)
    {
        _way.Clear();
        _next = 0;
        return world.Get<Navigation>().FindPath(avatar.Position, to, _way) == NavPathState.Complete;
    }

    /// <summary>Returns whether the avatar has arrived.</summary>
    public bool Steer(float push = 1f)
    {
        // One call can skip several close corners. The last has the smaller radius, so that the
        // avatar stops nearer to its goal.
        while (_next < _way.Count && Flat(_way[_next].Position - avatar.Position).Length() < (_next == _way.Count - 1 ? 0.25f : 0.35f))
        {
            _next++;
        }

        if (_next == _way.Count)
        {
            Push(Vector2.Zero);
            return true;
        }

        var wish = Vector2.Normalize(Flat(_way[_next].Position - avatar.Position));
        var ahead = Vector2.Normalize(Flat(camera.Forward));
        // Turns the wish into the camera's view. With the camera facing (0, 1) and a wish of (1,
        // 0), the stick gets (1, 0), fully right.
        Push(new Vector2((wish.X * ahead.Y) - (wish.Y * ahead.X), Vector2.Dot(wish, ahead)) * push);
        return false;
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);

    private void Push(Vector2 stick)
    {
        world.Input.SetAxis("Pad.X", stick.X);
        world.Input.SetAxis("Pad.Y", stick.Y);
    }
}
