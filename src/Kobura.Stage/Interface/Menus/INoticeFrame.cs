using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A screen that limits the area for notices while no menu is open.</summary>
public interface INoticeFrame
{
    Edges NoticeMargin { get; }

    static void RestoreNoticeMargin(UserInterface all) => all.NoticeMargin = all.Screens.OfType<INoticeFrame>().LastOrDefault()?.NoticeMargin ?? 0f;
}
