using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>One of the things to shoot at in the paint range.</summary>
public sealed class RangeTarget : Component
{
    // A bottle has to be seen from behind the counters, however coarsely the world is drawn.
    private const float Prominence = 5f;

    /// <summary>With which others it has to go for a challenge; null for what only is fun.</summary>
    public RangeGroup? Group { get; set; }

    /// <summary>Raised when a shot has finished it.</summary>
    public event Action? Gone;

    protected override void OnStart()
    {
        Object.Get<Life>()!.RanOut += _ => Gone?.Invoke();
        foreach (var renderer in Object.AllBelow<MeshRenderer>())
        {
            renderer.Prominence = Prominence;
        }
    }
}
