/*
 * Makes a thing bob and turn above its parent's origin, as a function of world time alone.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Story;

public sealed class Hovering : Component
{
    private const float LeastHeightMetres = 0.04f;

    private const float AmplitudeMetres = 0.035f;

    private const float TurnDegreesPerSecond = 40f;

    protected override void OnFrame(float seconds)
    {
        float now = (float)(World.Time.Now % 3600d);
        // The sine moves the height between 0.04 m and 0.11 m.
        Transform.LocalPosition = new Vector3(0f, LeastHeightMetres + (AmplitudeMetres * (1f + MathF.Sin(now * 1.8f))), 0f);
        Transform.LocalAngles = new Vector3(0f, now * TurnDegreesPerSecond % 360f, 0f);
    }
}
