using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>One of the things to shoot at in the paint range.</summary>
public sealed class RangeTarget : Component
{
    /// <summary>With which others it has to go for a challenge; null for what only is fun.</summary>
    public RangeGroup? Group { get; set; }

    /// <summary>Told when a shot has finished it.</summary>
    public event Action? Gone;

    protected override void OnStart() => Object.Get<Life>()!.RanOut += _ => Gone?.Invoke();
}
