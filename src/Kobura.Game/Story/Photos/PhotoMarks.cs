using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Story.Photos;

/// <summary>
/// Lies over the phone's picture: a star on each thing that the archive doesn't have yet, a faint tick on each that it has, and a
/// green circle around the one in focus.
/// </summary>
internal sealed class PhotoMarks : Widget
{
    private const float Size = 26f;
    private const float Ring = 84f;

    private readonly List<(Vector3 At, bool IsTaken, bool IsFocus)> _marks = [];

    /// <param name="marks">Where each is in the view, as cameras tell it.</param>
    public void Show(IEnumerable<(Vector3 At, bool IsTaken, bool IsFocus)> marks)
    {
        _marks.Clear();
        _marks.AddRange(marks);
    }

    protected override void Paint(Painter painter, Style style)
    {
        painter.KeepMoving();
        foreach (var (at, isTaken, isFocus) in _marks)
        {
            if (at.Z > 0f)
            {
                var middle = new Vector2(Area.X + (at.X * Area.Width), Area.Y + (at.Y * Area.Height));
                painter.Icon(isTaken ? "check" : "star-full", middle, Size, isTaken ? Color.White.WithAlpha(0.6f) : Palette.Lamp);
                if (isFocus)
                {
                    painter.Border(new Rect(middle.X - (Ring / 2f), middle.Y - (Ring / 2f), Ring, Ring), Palette.LeafLight, Ring / 2f, 4f);
                }
            }
        }
    }
}
