using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed class RangeTarget : Component
{
    private const float DrawDistanceFactor = 5f;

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
