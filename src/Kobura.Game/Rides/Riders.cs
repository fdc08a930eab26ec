using Kobura.Engine;

namespace Kobura.Game.Rides;

/// <summary>Moves all riders with their seats, after all components have moved.</summary>
internal sealed class Riders : WorldSystem
{
    protected override void OnLateFrame(float seconds)
    {
        foreach (var rider in World.Live<Rider>())
        {
            ((Rider)rider).MoveWithSeat();
        }
    }
}
