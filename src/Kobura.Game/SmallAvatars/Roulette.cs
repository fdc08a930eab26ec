/*
 * Draws a wheel of prizes with an arrow that turns over them, and brings the arrow to rest on a
 * given field. Start lets it turn at an even speed, StopAt plans the run-out, and Turn, which the
 * owner calls with the seconds passed, moves the arrow in both phases. _onStopped tells the phases
 * apart: it is null while the arrow turns freely and holds the callback from StopAt onwards.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.SmallAvatars;

namespace Kobura.Game.SmallAvatars;

public sealed class Roulette : Widget
{
    /// <summary>
    /// Field n lies at n times 45 degrees, so field 1 is at 45 and field 8 at the top. CurrentField
    /// makes 1 of an arrow at 50 degrees and 8 of one at 350.
    /// </summary>
    private const float DegreesPerSecond = 300f, FieldDegrees = 45f, PrizeCircleRadius = 112f, PrizeRadius = 34f, EdgeWidth = 12f;

    /// <summary>
    /// Comes to 316, the smallest width and height at which Paint doesn't shrink the wheel.
    /// </summary>
    private const float WheelWidth = 2f * (PrizeCircleRadius + PrizeRadius + EdgeWidth), LeastHeight = 150f;

    private const float LeastRunOutTurns = 1f, RunOutSeconds = 2.2f;

    private static readonly Color Rim = Color.FromHex("#5A3F66"), Cream = Color.FromHex("#FFF6EA"), Gold = Color.FromHex("#F7C548");

    private float _arrowDegrees, _runOutStartDegrees, _runOutDegrees, _secondsSinceStop = RunOutSeconds;
    private Action? _onStopped;

    public bool IsTurning { get; private set; }

    /// <summary>Counted from 1.</summary>
    public int CurrentField => ((int)MathF.Round(_arrowDegrees / FieldDegrees) + 7) % 8 + 1;

    public void Start()
    {
        (IsTurning, _onStopped, _secondsSinceStop) = (true, null, RunOutSeconds);
        Repaint();
    }

    /// <summary>
    /// Needs a turning wheel: otherwise Turn returns at once and stopped isn't called.
    /// </summary>
    public void StopAt(int field, Action stopped)
    {
        (_runOutStartDegrees, _secondsSinceStop, _onStopped) = (_arrowDegrees, 0f, stopped);
        // One full turn plus the way forward to the field, which the double remainder keeps from 0
        // to below 360. With the arrow at 300 and field 2, 90 - 300 = -210 becomes 150, so the
        // run-out is 510 and ends at 810 % 360 = 90.
        _runOutDegrees = (LeastRunOutTurns * 360f) + ((((field * FieldDegrees) - _arrowDegrees) % 360f) + 360f) % 360f;
    }

    /// <summary>
    /// True when the arrow has moved on to another field, so that the caller can play a click.
    /// </summary>
    public bool Turn(float seconds)
    {
        if (!IsTurning)
        {
            return false;
        }

        int before = CurrentField;
        if (_onStopped is null)
        {
            _arrowDegrees = (_arrowDegrees + (DegreesPerSecond * seconds)) % 360f;
        }
        else
        {
            _secondsSinceStop = MathF.Min(RunOutSeconds, _secondsSinceStop + seconds);
            float left = 1f - (_secondsSinceStop / RunOutSeconds);
            // Slows down towards the end: after half the time, left is 0.5 and three quarters of
            // the way are done.
            _arrowDegrees = (_runOutStartDegrees + (_runOutDegrees * (1f - (left * left)))) % 360f;
            if (_secondsSinceStop >= RunOutSeconds)
            {
                // Cleared before the callback, so that a Start from inside it isn't undone.
                IsTurning = false;
                _onStopped();
            }
        }

        Repaint();
        return CurrentField != before;
    }

    protected override Vector2 MeasureContent(Vector2 room) => new(room.X, LeastHeight);

    protected override void Paint(Painter painter, Style style)
    {
        var center = Area.Center;
        // Shrinks but doesn't enlarge: an area 158 high gives a size of 0.5.
        float size = MathF.Min(1f, MathF.Min(Area.Width, Area.Height) / WheelWidth), radius = PrizeCircleRadius * size, bead = PrizeRadius * size;
        Disc(painter, center, radius + bead + (10f * size), Rim);
        Disc(painter, center, radius + bead + (4f * size), Cream);
        for (int i = 1; i <= RoulettePrize.All.Count; i++)
        {
            var prize = RoulettePrize.All[i - 1];
            var at = center + (DirectionOf(i * FieldDegrees) * radius);
            bool isUnder = i == CurrentField;
            Disc(painter, at, bead, isUnder ? Gold : Color.White);
            painter.Icon(prize.Icon, at - new Vector2(0f, 9f * size), 24f * size, Rim);
            var under = new Rect(at.X - (24f * size), at.Y + (4f * size), 48f * size, 22f * size);
            painter.Text($"{prize.Amount}", under, new Style { TextSize = 15f * size, Bold = true }, Rim, Align.Center);
        }

        var way = DirectionOf(_arrowDegrees);
        var tip = center + (way * (radius - bead - (8f * size)));
        // At a right angle to the arrow, to spread the two strokes of its head.
        var side = new Vector2(-way.Y, way.X) * (13f * size);
        painter.Line(center, tip, Rim, 9f * size);
        painter.Line(tip, tip - (way * 20f * size) + side, Rim, 9f * size);
        painter.Line(tip, tip - (way * 20f * size) - side, Rim, 9f * size);
        Disc(painter, center, 15f * size, Rim);
    }

    /// <summary>Clockwise from the top.</summary>
    private static Vector2 DirectionOf(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180f);
        return new Vector2(sin, -cos);
    }

    /// <summary>
    /// A square whose corner radius is half its side comes out as a circle.
    /// </summary>
    private static void Disc(Painter painter, Vector2 center, float radius, Color color) =>
        painter.Fill(new(center.X - radius, center.Y - radius, radius * 2f, radius * 2f), color, radius);
}
