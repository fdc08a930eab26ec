using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

/// <summary>Sets a fixed hour of the day for a place. The time from before returns after the visit.</summary>
public sealed class VisitHour : Component
{
    private float _before;
    private bool _passed;

    public float Hour { get; set; }

    protected override void OnStart()
    {
        var clock = SchoolClock.Instance;
        (_before, _passed) = (clock.Hour, clock.Passes);
        clock.Passes = false;
        clock.Set(Hour);
    }

    protected override void OnDestroy()
    {
        var clock = SchoolClock.Instance;
        clock.Passes = _passed;
        clock.Set(_before);
    }
}
