using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.SmallAvatars;

namespace Kobura.Game.SmallAvatars;

/// <summary>Eight fields around an arrow. The arrow turns until it is stopped, then runs on to a given field.</summary>
public sealed class Roulette : Widget
{
    private const float Speed = 300f, Field = 45f, Radius = 112f, BeadSize = 34f, Edge = 12f;

    private const float Widest = 2f * (Radius + BeadSize + Edge), Smallest = 150f;

    private const float LastTurns = 1f, LastTime = 2.2f;

    private static readonly Color Rim = Color.FromHex("#5A3F66"), Cream = Color.FromHex("#FFF6EA"), Gold = Color.FromHex("#F7C548");

    private float _angle, _from, _way, _passed = LastTime;
    private Action? _stopped;

    public bool IsTurning { get; private set; }

    /// <summary>Counted from 1.</summary>
    public int Current => ((int)MathF.Round(_angle / Field) + 7) % 8 + 1;

    public void Start()
    {
        (IsTurning, _stopped, _passed) = (true, null, LastTime);
        Repaint();
    }

    public void StopAt(int field, Action stopped)
    {
        (_from, _passed, _stopped) = (_angle, 0f, stopped);
        _way = (LastTurns * 360f) + ((((field * Field) - _angle) % 360f) + 360f) % 360f;
    }

    /// <summary>Returns whether the arrow has reached another field.</summary>
    public bool Turn(float seconds)
    {
        if (!IsTurning)
        {
            return false;
        }

        int before = Current;
        if (_stopped is null)
        {
            _angle = (_angle + (Speed * seconds)) % 360f;
        }
        else
        {
            _passed = MathF.Min(LastTime, _passed + seconds);
            float left = 1f - (_passed / LastTime);
            _angle = (_from + (_way * (1f - (left * left)))) % 360f;
            if (_passed >= LastTime)
            {
                IsTurning = false;
                _stopped();
            }
        }

        Repaint();
        return Current != before;
    }

    protected override Vector2 MeasureContent(Vector2 room) => new(room.X, Smallest);

    protected override void Paint(Painter painter, Style style)
    {
        var center = Area.Center;
        float size = MathF.Min(1f, MathF.Min(Area.Width, Area.Height) / Widest), radius = Radius * size, bead = BeadSize * size;
        Disc(painter, center, radius + bead + (10f * size), Rim);
        Disc(painter, center, radius + bead + (4f * size), Cream);
        for (int i = 1; i <= RoulettePrize.All.Count; i++)
        {
            var prize = RoulettePrize.All[i - 1];
            var at = center + (Way(i * Field) * radius);
            bool isUnder = i == Current;
            Disc(painter, at, bead, isUnder ? Gold : Color.White);
            painter.Icon(prize.Icon, at - new Vector2(0f, 9f * size), 24f * size, Rim);
            var under = new Rect(at.X - (24f * size), at.Y + (4f * size), 48f * size, 22f * size);
            painter.Text($"{prize.Amount}", under, new Style { TextSize = 15f * size, Bold = true }, Rim, Align.Center);
        }

        var way = Way(_angle);
        var tip = center + (way * (radius - bead - (8f * size)));
        var side = new Vector2(-way.Y, way.X) * (13f * size);
        painter.Line(center, tip, Rim, 9f * size);
        painter.Line(tip, tip - (way * 20f * size) + side, Rim, 9f * size);
        painter.Line(tip, tip - (way * 20f * size) - side, Rim, 9f * size);
        Disc(painter, center, 15f * size, Rim);
    }

    /// <summary>Clockwise from the top.</summary>
    private static Vector2 Way(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180f);
        return new Vector2(sin, -cos);
    }

    private static void Disc(Painter painter, Vector2 center, float radius, Color color) =>
        painter.Fill(new(center.X - radius, center.Y - radius, radius * 2f, radius * 2f), color, radius);
}
