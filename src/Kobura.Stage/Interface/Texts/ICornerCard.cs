using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A screen with cards in the upper left corner: what flies past there begins below them.</summary>
public interface ICornerCard
{
    /// <summary>Where they lie; null while none shows.</summary>
    Rect? Covered { get; }

    /// <summary>From the window's corner to the end of all cards, or of all but one screen's.</summary>
    static Rect Corner(UserInterface all, ICornerCard? but = null) => all.Screens.OfType<ICornerCard>().Where(s => s != but).Select(static s => s.Covered).OfType<Rect>()
        .Aggregate(default(Rect), static (a, b) => new Rect(0f, 0f, MathF.Max(a.Width, b.Right), MathF.Max(a.Height, b.Bottom)));
}
