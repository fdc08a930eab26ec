using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Story;

/// <summary>A mark in the corner of a text that waits for a click.</summary>
internal sealed class MoreMark : Row
{
    public MoreMark(Input input)
    {
        (Name, Gap, Across, Anchor, Margin) = ("more", 6f, Align.Center, Kobura.Engine.Anchor.BottomRight, new Edges(0f, 0f, 18f, 12f));
        Children.Add([input.UsesGamepad ? KeyMark.Of(Key.PadSouth) : null, new Icon("down", 22f)]);
    }

    public void Show(bool isRead, WorldTime time) => (Visible, Shift) = (isRead, new(0f, 3f * MathF.Sin((float)time.RealNow * 5f)));
}
