using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

/// <summary>Keeps the school clock at a fixed hour until the visit ends.</summary>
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
