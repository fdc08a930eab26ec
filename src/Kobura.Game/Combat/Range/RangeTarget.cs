using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed class RangeTarget : Component
{
    // Bottles must be visible from the counters.
    private const float DrawDistanceFactor = 5f;

    /// <summary>Null for targets that are only for fun.</summary>
    public RangeGroup? Group { get; set; }

    public event Action? Gone;

    protected override void OnStart()
    {
        Object.Get<Life>()!.RanOut += _ => Gone?.Invoke();
        foreach (var renderer in Object.AllBelow<MeshRenderer>())
        {
            renderer.Prominence = DrawDistanceFactor;
        }
    }
}
