using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>Lets a thing float slowly up and down and turn.</summary>
public sealed class Hovering : Component
{
    private const float Lowest = 0.04f;

    private const float Rise = 0.035f;

    private const float TurnSpeed = 40f;

    protected override void OnFrame(float seconds)
    {
        float now = (float)(World.Time.Now % 3600d);
        Transform.LocalPosition = new Vector3(0f, Lowest + (Rise * (1f + MathF.Sin(now * 1.8f))), 0f);
        Transform.LocalAngles = new Vector3(0f, now * TurnSpeed % 360f, 0f);
    }
}
