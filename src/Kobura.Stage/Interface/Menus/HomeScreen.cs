using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A screen that stays open while a side menu is open.</summary>
public abstract class HomeScreen : Screen, INoticeFrame
{
    public const float LogoAreaWidth = 372f;

    /// <summary>Widths of the strips along the window's edges that this screen's own controls cover.</summary>
    public abstract Edges Taken { get; }

    public Edges NoticeMargin => new(LogoAreaWidth, 0f, LogoAreaWidth, 0f);
}
