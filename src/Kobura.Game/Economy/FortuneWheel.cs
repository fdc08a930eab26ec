using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Economy;

/// <summary>The visible top of a turning wheel with a bead for each slot. Slots are numbered from 1.</summary>
public sealed class FortuneWheel : Widget
{
    private const float Usual = 4.6f;
    private const float FirstTurn = 1.27f, Slower = 1.15f;

    private const float Radius = 420f;
    private const float Distance = 82f;
    private const float BeadSize = 34f;
    private static readonly Color[] Colors =
        [Color.FromHex("#F2A541"), Color.FromHex("#E8618C"), Color.FromHex("#8C6FD6"), Color.FromHex("#3FA7D6"), Color.FromHex("#4DB58A")];
    private static readonly Color Rim = Color.FromHex("#5A3F66");
    private static readonly Color Cream = Color.FromHex("#FFF6EA");
    private static readonly Color Gold = Color.FromHex("#F7C548");
    private readonly HashSet<int> _won = [];

    private float _at;
    private float _from;
    private float _way;
    private float _duration = Usual;
    private float _passed = Usual;
    private Action? _stopped;

    public IReadOnlyList<Bead> Beads { get; set => Set(ref field, value); } = [new("star", "")];

    public int Current => 1 + Slot((int)MathF.Round(_at));

    public bool IsTurning => _passed < _duration;

    public void Light(int slot)
    {
        _won.Add(slot);
        Repaint();
    }

    /// <param name="turns">Number of full turns before the slot; 0 for a wheel with many slots.</param>
    public void SpinTo(int slot, Action stopped, int turns = 0)
    {
        int least = turns == 0 ? 30 : turns * Beads.Count;
        _from = _at = Current - 1;
        _way = least + Slot(slot - 1 - (int)_from - least);
        _duration = turns == 0 ? Usual : FirstTurn * (MathF.Pow(Slower, _way / Beads.Count) - 1f) / (Slower - 1f);
        _passed = 0f;
        _stopped = stopped;
    }

    /// <summary>Gives whether another bead has come below the pointer.</summary>
    public bool Turn(float seconds)
    {
        if (!IsTurning)
        {
            return false;
        }

        int before = Current;
        _passed = MathF.Min(_duration, _passed + seconds);
        float left = 1f - (_passed / _duration);
        _at = _from + (_way * (1f - (left * left * left)));
        Repaint();
        if (!IsTurning)
        {
            _stopped?.Invoke();
        }

        return Current != before;
    }

    protected override Vector2 MeasureContent(Vector2 room) => new(room.X, 176f);

    protected override void Paint(Painter painter, Style style)
    {
        painter.PushClip(Area);
        var center = new Vector2(Area.Center.X, Area.Y + BeadSize + 34f + Radius);
        Disc(painter, center, Radius + BeadSize + 16f, Rim);
        Disc(painter, center, Radius + BeadSize + 8f, Cream);
        Disc(painter, center, Radius - BeadSize - 10f, Rim);
        Disc(painter, center, Radius - BeadSize - 14f, Color.FromHex("#FDE3EC"));
        int side = (int)(Area.Width / 2f / Distance) + 1;
        int middle = (int)MathF.Round(_at);
        for (int i = middle - side; i <= middle + side; i++)
        {
            Disc(painter, On(center, i + 0.5f, Radius + BeadSize + 12f), 5f, Gold);
            Paint(painter, Slot(i), On(center, i, Radius));
        }

        var pointer = On(center, _at, Radius);
        painter.Border(Round(pointer, BeadSize + 7f), Gold, BeadSize + 7f, 6f);
        painter.PopClip();
    }

    private static void Disc(Painter painter, Vector2 center, float radius, Color color) => painter.Fill(Round(center, radius), color, radius);

    private static Rect Round(Vector2 center, float radius) => new(center.X - radius, center.Y - radius, radius * 2f, radius * 2f);

    private void Paint(Painter painter, int slot, Vector2 at)
    {
        var color = Colors[slot % Colors.Length];
        bool won = _won.Contains(slot + 1);
        var ink = won ? Color.White : Rim;
        Disc(painter, at, BeadSize, color);
        if (!won)
        {
            Disc(painter, at, BeadSize - 3f, Color.Lerp(color, Color.White, 0.82f));
        }

        var bead = Beads[slot];
        if (bead.Text.Length == 0)
        {
            painter.Icon(bead.Icon, at, 30f, ink);
            return;
        }

        painter.Icon(bead.Icon, at - new Vector2(0f, 9f), 22f, ink);
        painter.Text(bead.Text, Round(at + new Vector2(0f, 13f), 24f), new Style { TextSize = 16f, Bold = true }, ink, Align.Center);
    }

    private Vector2 On(Vector2 center, float place, float radius)
    {
        var (sin, cos) = MathF.SinCos((place - _at) * Distance / Radius);
        return center + (new Vector2(sin, -cos) * radius);
    }

    private int Slot(int place) => ((place % Beads.Count) + Beads.Count) % Beads.Count;

    public sealed record Bead(string Icon, string Text);
}
