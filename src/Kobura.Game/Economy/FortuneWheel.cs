/*
 * Paints the top of a large wheel of beads and turns it to a slot that the caller has already
 * chosen. SpinTo fixes distance and duration, then Turn has to be called with the passed seconds
 * until IsTurning is false; the last of these calls runs the stopped action. All of it rests on
 * _slotPosition, which counts beads from 0, has fractions during a spin and may run past the last
 * bead, so BeadIndex wraps it wherever a real bead is needed.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Economy;

/// <summary>Public members number the slots from 1.</summary>
public sealed class FortuneWheel : Widget
{
    private const float LargeWheelSpinSeconds = 4.6f;
    private const float FirstTurnSeconds = 1.27f, TurnSlowdownFactor = 1.15f;

    private const float Radius = 420f;
    private const float BeadDistance = 82f;
    private const float BeadRadius = 34f;
    private static readonly Color[] Colors =
        [Color.FromHex("#F2A541"), Color.FromHex("#E8618C"), Color.FromHex("#8C6FD6"), Color.FromHex("#3FA7D6"), Color.FromHex("#4DB58A")];
    private static readonly Color Rim = Color.FromHex("#5A3F66");
    private static readonly Color Cream = Color.FromHex("#FFF6EA");
    private static readonly Color Gold = Color.FromHex("#F7C548");
    private readonly HashSet<int> _won = [];

    private float _slotPosition;
    private float _startPosition;
    private float _slotsToTurn;
    private float _duration = LargeWheelSpinSeconds;
    /// <summary>
    /// Equal to _duration at first, so a new wheel is at rest.
    /// </summary>
    private float _passedSeconds = LargeWheelSpinSeconds;
    private Action? _stopped;

    public IReadOnlyList<Bead> Beads { get; set => Set(ref field, value); } = [new("star", "")];

    public int CurrentSlot => 1 + BeadIndex((int)MathF.Round(_slotPosition));

    public bool IsTurning => _passedSeconds < _duration;

    public void MarkWon(int slot)
    {
        _won.Add(slot);
        Repaint();
    }

    /// <param name="turns">Number of full turns before the slot; 0 for a wheel with many slots.</param>
    public void SpinTo(int slot, Action stopped, int turns = 0)
    {
        int least = turns == 0 ? 30 : turns * Beads.Count;
        _startPosition = _slotPosition = CurrentSlot - 1;
        // BeadIndex adds the slots still missing after the least distance, from 0 to Count - 1.
        // With 18 beads, start 4, slot 10 and 2 turns, least is 36 and BeadIndex(9 - 4 - 36) is 5,
        // so 41 slots lead to place 45, which wraps to index 9, slot 10.
        _slotsToTurn = least + BeadIndex(slot - 1 - (int)_startPosition - least);
        // Sum of a geometric series in which a full turn takes 1.15 times as long as the one
        // before: 2 turns take 1.27 + 1.46 = 2.73 seconds.
        _duration = turns == 0 ? LargeWheelSpinSeconds : FirstTurnSeconds * (MathF.Pow(TurnSlowdownFactor, _slotsToTurn / Beads.Count) - 1f) / (TurnSlowdownFactor - 1f);
        _passedSeconds = 0f;
        _stopped = stopped;
    }

    /// <summary>Gives whether another bead has come below the pointer.</summary>
    public bool Turn(float seconds)
    {
        if (!IsTurning)
        {
            return false;
        }

        int before = CurrentSlot;
        _passedSeconds = MathF.Min(_duration, _passedSeconds + seconds);
        float left = 1f - (_passedSeconds / _duration);
        // The cube slows the wheel down: after half the time it has gone 1 - 0.125 = 87.5 % of the
        // way. At the end left is exactly 0, so it stops on a whole slot.
        _slotPosition = _startPosition + (_slotsToTurn * (1f - (left * left * left)));
        Repaint();
        if (!IsTurning)
        {
            _stopped?.Invoke();
        }

        return CurrentSlot != before;
    }

    protected override Vector2 MeasureContent(Vector2 room) => new(room.X, 176f);

    protected override void Paint(Painter painter, Style style)
    {
        painter.PushClip(Area);
        var center = new Vector2(Area.Center.X, Area.Y + BeadRadius + 34f + Radius);
        // Painted from large to small, so that each disc leaves a ring of the one before.
        Disc(painter, center, Radius + BeadRadius + 16f, Rim);
        Disc(painter, center, Radius + BeadRadius + 8f, Cream);
        Disc(painter, center, Radius - BeadRadius - 10f, Rim);
        Disc(painter, center, Radius - BeadRadius - 14f, Color.FromHex("#FDE3EC"));
        // Whole beads that fit on each side, plus one for the cut edge: a width of 400 gives 2 +
        // 1, so 7 beads in all.
        int side = (int)(Area.Width / 2f / BeadDistance) + 1;
        int middle = (int)MathF.Round(_slotPosition);
        for (int i = middle - side; i <= middle + side; i++)
        {
            Disc(painter, PointOnWheel(center, i + 0.5f, Radius + BeadRadius + 12f), 5f, Gold);
            Paint(painter, BeadIndex(i), PointOnWheel(center, i, Radius));
        }

        var pointer = PointOnWheel(center, _slotPosition, Radius);
        painter.Border(Round(pointer, BeadRadius + 7f), Gold, BeadRadius + 7f, 6f);
        painter.PopClip();
    }

    private static void Disc(Painter painter, Vector2 center, float radius, Color color) => painter.Fill(Round(center, radius), color, radius);

    private static Rect Round(Vector2 center, float radius) => new(center.X - radius, center.Y - radius, radius * 2f, radius * 2f);

    private void Paint(Painter painter, int slot, Vector2 at)
    {
        var color = Colors[slot % Colors.Length];
        bool won = _won.Contains(slot + 1);
        var ink = won ? Color.White : Rim;
        Disc(painter, at, BeadRadius, color);
        if (!won)
        {
            Disc(painter, at, BeadRadius - 3f, Color.Lerp(color, Color.White, 0.82f));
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

    private Vector2 PointOnWheel(Vector2 center, float place, float radius)
    {
        // The place at _slotPosition has angle 0 and lies at the top, under the pointer. Each
        // further place adds 82 / 420 = 0.195 radians.
        var (sin, cos) = MathF.SinCos((place - _slotPosition) * BeadDistance / Radius);
        return center + (new Vector2(sin, -cos) * radius);
    }

    /// <summary>
    /// In C#, % keeps the sign, so with 18 beads place -1 gives -1 + 18 = 17. Beads must not be
    /// empty, or this divides by zero.
    /// </summary>
    private int BeadIndex(int place) => ((place % Beads.Count) + Beads.Count) % Beads.Count;

    public sealed record Bead(string Icon, string Text);
}
