using Kobura.Engine;

namespace Kobura.Game.Rides;

/// <summary>Keeps all riders in their seats. It runs last in each frame, after everything has moved.</summary>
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
