using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A screen that says which room notices have while no menu lies over it.</summary>
public interface INoticeFrame
{
    Edges NoticeMargin { get; }

    /// <summary>Gives notices the room that they usually have where the player is.</summary>
    static void Restore(UserInterface all) => all.NoticeMargin = all.Screens.OfType<INoticeFrame>().LastOrDefault()?.NoticeMargin ?? 0f;
}
