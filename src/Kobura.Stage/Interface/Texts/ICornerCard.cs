using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A screen with cards in the upper left corner. Floating texts begin below them.</summary>
public interface ICornerCard
{
    /// <summary>The area of the cards; null while none is visible.</summary>
    Rect? Covered { get; }

    static Rect CoveredCorner(UserInterface all, ICornerCard? but = null) => all.Screens.OfType<ICornerCard>().Where(s => s != but).Select(static s => s.Covered).OfType<Rect>()
        .Aggregate(default(Rect), static (a, b) => new Rect(0f, 0f, MathF.Max(a.Width, b.Right), MathF.Max(a.Height, b.Bottom)));
}
