/*
 * Stops the school clock at Hour while this component exists: OnStart first saves the clock's hour
 * and running state, and OnDestroy puts both back.
 */
using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

public sealed class VisitHour : Component
{
    private float _hourBefore;
    private bool _wasRunning;

    public float Hour { get; set; }

    protected override void OnStart()
    {
        var clock = SchoolClock.Instance;
        (_hourBefore, _wasRunning) = (clock.Hour, clock.IsRunning);
        clock.IsRunning = false;
        clock.Set(Hour);
    }

    protected override void OnDestroy()
    {
        var clock = SchoolClock.Instance;
        clock.IsRunning = _wasRunning;
        clock.Set(_hourBefore);
    }
}
