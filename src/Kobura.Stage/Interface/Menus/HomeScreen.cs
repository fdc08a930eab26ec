using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A screen that menus open beside, and that keeps edges of the window for itself.</summary>
public abstract class HomeScreen : Screen, INoticeFrame
{
    /// <summary>Where notices may begin, from the left: behind the game's name.</summary>
    public const float LogoEnd = 372f;

    /// <summary>What it takes of the window's edges; what stands beside a side menu leaves it free.</summary>
    public abstract Edges Taken { get; }

    public Edges NoticeMargin => new(LogoEnd, 0f, LogoEnd, 0f);
}
