using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A screen that stays open below menus and uses the edges of the window.</summary>
public abstract class HomeScreen : Screen, INoticeFrame
{
    /// <summary>Width of the game's name at the left edge of the window. Notices leave as much free on both sides.</summary>
    public const float LogoEnd = 372f;

    /// <summary>The edges of the window that this screen uses. Side menus leave them free.</summary>
    public abstract Edges Taken { get; }

    public Edges NoticeMargin => new(LogoEnd, 0f, LogoEnd, 0f);
}
