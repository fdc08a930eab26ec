using Kobura.Engine;

namespace Kobura.Game.Rides;

/// <summary>Keeps all riders in their seats: the last word in each frame, when everything that others move is in its place.</summary>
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
