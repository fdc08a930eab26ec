using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A screen with a card in the upper left corner: what flies past there begins below it.</summary>
public interface ICornerCard
{
    /// <summary>Where it lies; null while it doesn't show.</summary>
    Rect? Covered { get; }
}
