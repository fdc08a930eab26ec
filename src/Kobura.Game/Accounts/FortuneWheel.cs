/*
 * Shows a wheel of numbered beads and turns it to a slot chosen by the caller. SpinTo sets the
 * goal, and the owner then calls Turn with the time that has passed until IsTurning is false; the
 * callback runs in that last call. The single state of the wheel is its rotation in whole turns,
 * from which both Current and Paint work out where the beads are.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Accounts;

/// <summary>
/// A round of numbered beads that turns below a pointer. Won beads are coloured. It comes to rest exactly on the bead it is
/// told to.
/// </summary>
public sealed class FortuneWheel : Widget
{
    private const float Duration = 4.6f;
    private const int Rounds = 4;
    private static readonly Color[] Colors =
        [Color.FromHex("#F2A541"), Color.FromHex("#E8618C"), Color.FromHex("#8C6FD6"), Color.FromHex("#3FA7D6"), Color.FromHex("#4DB58A")];
    private static readonly Color Rim = Color.FromHex("#5A3F66");
    private static readonly Color Cream = Color.FromHex("#FFF6EA");
    private static readonly Color Gold = Color.FromHex("#F7C548");
    private readonly HashSet<int> _won = [];
    private float _from;
    private float _way;
    /// <summary>
    /// Starts at the full duration, so a new wheel is at rest.
    /// </summary>
    private float _passed = Duration;
    private Action? _stopped;

    public int Slots { get; set; } = 27;

    /// <summary>The slot below the pointer, from 1.</summary>
    public int Current => 1 + ((((int)MathF.Round(-Turned * Slots) % Slots) + Slots) % Slots);

    public bool IsTurning => _passed < Duration;

    /// <summary>In whole turns.</summary>
    private float Turned { get; set; }

    public void Light(int slot)
    {
        _won.Add(slot);
        Repaint();
    }

    /// <summary>Turns some rounds and stops with that slot below the pointer.</summary>
    public void SpinTo(int slot, Action stopped)
    {
        // Dropping the whole turns leaves the beads where they are and keeps the number small,
        // however often the wheel is spun.
        _from = Turned - MathF.Floor(Turned);
        // Slot s lies (s - 1) / Slots of a turn clockwise from slot 1, so the wheel must turn the
        // rest of the round. Slot 10 of 27 gives 1 - 9/27 = 0.667, and the rotation ends at 4.667.
        // Current then rounds -126, takes it modulo 27 to 9, and adds 1: slot 10. The slot must be
        // from 1 to Slots.
        float target = 1f - ((slot - 1f) / Slots);
        // Taking off the start makes the end independent of it. The way is always more than three
        // turns and at most five.
        _way = Rounds + target - _from;
        _passed = 0f;
        _stopped = stopped;
    }

    /// <summary>Lets time pass; says whether another bead came below the pointer.</summary>
    public bool Turn(float seconds)
    {
        if (!IsTurning)
        {
            return false;
        }

        int before = Current;
        // Held at the duration, so a long step can't carry the wheel past its goal.
        _passed = MathF.Min(Duration, _passed + seconds);
        float left = 1f - (_passed / Duration);
        // Fast at first, then ever slower: after half the time 1 - 0.5³ = 87.5% of the way is
        // done. At the end nothing is left and the rotation is the start plus the whole way.
        Turned = _from + (_way * (1f - (left * left * left)));
        Repaint();
        // The rotation is final by now, so the callback can read Current.
        if (!IsTurning)
        {
            _stopped?.Invoke();
        }

        return Current != before;
    }

    protected override Vector2 MeasureContent(Vector2 room) => new(MathF.Min(room.X, room.Y));

    protected override void Paint(Painter painter, Style style)
    {
        float size = MathF.Min(Area.Width, Area.Height);
        var center = Area.Center;
        painter.Shadow(Round(center, size / 2f), Rim.WithAlpha(0.3f), size / 2f, 14f);
        Disc(painter, center, size * 0.5f, Rim);
        Disc(painter, center, size * 0.485f, Cream);
        float ring = size * 0.42f;
        // Half the distance between two neighbours on the ring, less 8% so that they don't touch.
        // A size of 400 with 27 slots gives a ring of 168 and beads of about 18.
        float bead = MathF.PI * ring / Slots * 0.92f;
        var text = new Style { TextSize = bead * 0.85f, Bold = true };
        for (int slot = 1; slot <= Slots; slot++)
        {
            // Angle 0 is at the top and grows clockwise, which is why y takes the negative cosine.
            float angle = (Turned + ((slot - 1f) / Slots)) * MathF.Tau;
            var at = center + (new Vector2(MathF.Sin(angle), -MathF.Cos(angle)) * ring);
            bool won = _won.Contains(slot);
            var color = Colors[slot % Colors.Length];
            Disc(painter, at, bead, color);
            // A pale disc, a little smaller, covers a bead that isn't won and leaves its colour as
            // a rim.
            if (!won)
            {
                Disc(painter, at, bead - 2.5f, Color.Lerp(color, Color.White, 0.82f));
            }

            painter.Text(slot.ToString(CultureInfo.InvariantCulture), Round(at, bead), text, won ? Color.White : Rim, Align.Center);
        }

        Disc(painter, center, size * 0.325f, Rim);
        Disc(painter, center, size * 0.31f, Color.FromHex("#FDE3EC"));
        painter.Text(Current.ToString(CultureInfo.InvariantCulture), Round(center, size * 0.2f), new Style { TextSize = size * 0.2f, Bold = true }, Rim, Align.Center);

        // The pointer is a golden ring around the bead on top.
        painter.Border(Round(center - new Vector2(0f, ring), bead + 6f), Gold, bead + 6f, 5f);
    }

    private static void Disc(Painter painter, Vector2 center, float radius, Color color) => painter.Fill(Round(center, radius), color, radius);

    private static Rect Round(Vector2 center, float radius) => new(center.X - radius, center.Y - radius, radius * 2f, radius * 2f);
}
