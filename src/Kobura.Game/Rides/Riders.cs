using Kobura.Engine;

namespace Kobura.Game.Rides;

/// <summary>Moves all riders with their seats. This system runs last in each frame, after all movements.</summary>
internal sealed class Riders : WorldSystem
{
    protected override void OnLateFrame(float seconds)
    {
        foreach (var rider in World.Live<Rider>())
        {
            ((Rider)rider).Follow();
        }
    }
}
