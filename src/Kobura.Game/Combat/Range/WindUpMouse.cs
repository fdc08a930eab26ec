/*
 * Lets a mouse run to random places around its start, with pauses between. _secondsLeft serves
 * both states: the time a run may still take, or the rest of a pause.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed class WindUpMouse : Component
{
    private const float RunMetresPerSecond = 1.5f;

    private const float MostRunSeconds = 5f, LeastPauseSeconds = 5f, MostPauseSeconds = 10f;

    private Vector3 _home, _goal;
    /// <summary>
    /// The first run begins after one second, not after a full pause.
    /// </summary>
    private float _secondsLeft = 1f;
    private bool _isRunning;

    /// <summary>Farthest distances from the starting place, along X and along Z.</summary>
    public Vector2 RunMetres { get; set; } = new(3f, 3f);

    protected override void OnStart() => (_home, _goal) = (Transform.Position, Transform.Position);

    protected override void OnFrame(float seconds)
    {
        _secondsLeft -= seconds;
        // Height is left out, so the mouse neither climbs nor tips towards its goal.
        var way = (_goal - Transform.Position) with { Y = 0f };
        // Five seconds reach 7.5 m, so a longer run ends before its goal.
        if (_isRunning && way.Length() > 0.1f && _secondsLeft > 0f)
        {
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Angles.Look(way), MathF.Min(1f, seconds * 9f));
            Transform.Position += Vector3.Normalize(way) * (RunMetresPerSecond * seconds);
            return;
        }

        if (_isRunning)
        {
            (_isRunning, _secondsLeft) = (false, LeastPauseSeconds + (World.Random.NextSingle() * (MostPauseSeconds - LeastPauseSeconds)));
        }
        else if (_secondsLeft <= 0f)
        {
            (_isRunning, _secondsLeft) = (true, MostRunSeconds);
            // Each factor runs from -1 to 1, so 3 metres give -3 to 3. Measured from _home, so the
            // mouse never strays farther with each run.
            _goal = _home + new Vector3((World.Random.NextSingle() - 0.5f) * 2f * RunMetres.X, 0f, (World.Random.NextSingle() - 0.5f) * 2f * RunMetres.Y);
        }
    }
}
