using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>Lets a thing float slowly up and down and turn.</summary>
public sealed class Hovering : Component
{
    /// <summary>Least height in metres above the thing's place.</summary>
    private const float Lowest = 0.04f;

    /// <summary>Metres that the thing floats up and down from the middle of its way.</summary>
    private const float Rise = 0.035f;

    /// <summary>Turning speed in degrees a second.</summary>
    private const float TurnSpeed = 40f;

    protected override void OnFrame(float seconds)
    {
        float now = (float)(World.Time.Now % 3600d);
        Transform.LocalPosition = new Vector3(0f, Lowest + (Rise * (1f + MathF.Sin(now * 1.8f))), 0f);
        Transform.LocalAngles = new Vector3(0f, now * TurnSpeed % 360f, 0f);
    }
}
