/*
 * Paints the viewfinder over the phone's picture: an icon for each mark from the last call of
 * Show, and two rings in the middle that become thicker and change colour with HasFocus. Mark
 * positions are shares of the widget's area, so they fit any size.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Story.Photos;

internal sealed class PhotoMarks : Widget
{
    private const float Size = 26f;

    private const float RingDiameter = 130f, SmallRingDiameter = 24f;

    /// <summary>
    /// Half the ring plus half an icon, (130 + 26) / 2 = 78: a mark counts as soon as its icon
    /// touches the ring from outside.
    /// </summary>
    public const float FocusRadius = (RingDiameter + Size) / 2f;

    private readonly List<(Vector3 At, bool IsTaken)> _marks = [];

    public bool HasFocus { get; set; }

    /// <param name="marks">Position of each mark, as Camera.ToView returns it.</param>
    public void Show(IEnumerable<(Vector3 At, bool IsTaken)> marks)
    {
        _marks.Clear();
        _marks.AddRange(marks);
    }

    protected override void Paint(Painter painter, Style style)
    {
        painter.KeepMoving();
        foreach (var (at, isTaken) in _marks)
        {
            // Only marks in front of the camera are painted.
            if (at.Z > 0f)
            {
                painter.Icon(
                    isTaken ? "check" : "star-full", new Vector2(Area.X + (at.X * Area.Width), Area.Y + (at.Y * Area.Height)),
                    Size, isTaken ? Color.White.WithAlpha(0.6f) : Palette.Lamp);
            }
        }

        var color = HasFocus ? Palette.LeafLight : Color.White.WithAlpha(0.55f);
        Circle(RingDiameter, HasFocus ? 5f : 2f);
        Circle(SmallRingDiameter, HasFocus ? 4f : 2f);

        void Circle(float size, float width) =>
            painter.Border(new Rect(Area.X + ((Area.Width - size) / 2f), Area.Y + ((Area.Height - size) / 2f), size, size), color, size / 2f, width);
    }
}
