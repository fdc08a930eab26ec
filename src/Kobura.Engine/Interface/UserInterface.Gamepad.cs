using System.Numerics;

namespace Kobura.Engine;

public sealed partial class UserInterface
{
    private const double Hold = 0.4;

    private const double Pace = 0.11;

    // A side panel that has rebuilt its list restores the focus itself.
    private const double RestoreTime = 0.3;

    private static readonly Key[] Ways = [Key.PadUp, Key.PadDown, Key.PadLeft, Key.PadRight];

    private readonly Panel _wayOut = new()
    {
        Name = "way-out", Role = Roles.Hud, Anchor = Anchor.TopLeft, Padding = new Edges(8f, 3f), IsPicture = true, Visible = false,
        Children =
        {
            new Row
            {
                Gap = 6f, Across = Align.Center,
                Children = { KeyMark.Of(Key.PadRightTrigger), new Label("Skip the list", Roles.Caption) { Wrap = false } },
            },
        },
    };

    private bool _knowsWayOut;

    private Key _way;

    // The opener may become visible only a moment after the screen has closed.
    private Widget? _wayBack;
    private double _goesOnAt, _lostAt;

    /// <summary>Chooses a focus if a player with a gamepad has none.</summary>
    private void KeepFocus()
    {
        double now = World.Time.RealNow;
        if (!World.Input.UsesGamepad || Top is not { UsesEnter: false } top || _popup is not null
            || Focused is { IsShown: true, IsUsable: true } || (Focused is { } focused && IsAtRest(focused)))
        {
            _lostAt = now;
        }
        else if ((top.Kind != ScreenKind.Side || now - _lostAt > RestoreTime) && Reachable() is { Count: > 0 } all)
        {
            FocusByKey(_wayBack is not null && all.Contains(_wayBack) ? _wayBack : First(all));
            _wayBack = null;
        }
    }

    private void ShowWayOut()
    {
        var list = World.Input.UsesGamepad && ShowsFocus && !_knowsWayOut && _popup is null && Focused is { IsShown: true } on
            ? ScrollView.Around(on, static s => !s.Sideways) : null;
        _wayOut.Visible = list is not null && list.ContentLength > 2f * list.Area.Height && Beyond(list) is not null;
        if (_wayOut.Visible && !(list!, list!.Area).Equals(_wayOut.Data))
        {
            _wayOut.Data = (list, list.Area);
            var at = BesidePanel(list, _wayOut.Measure(Size));
            _wayOut.Margin = new Edges(at.X, at.Y, 0f, 0f);
        }
    }

    /// <summary>A place for the hint: beside the list's panel if there is room, otherwise in the list.</summary>
    private Vector2 BesidePanel(ScrollView list, Vector2 size)
    {
        const float Gap = 8f;
        var panel = list.Area;
        for (var around = list.Parent; around is not null; around = around.Parent)
        {
            panel = around.Style.Fill.A > 0 && around.Area.Width < Size.X ? around.Area : panel;
        }

        float y = list.Area.Bottom - size.Y;
        List<Vector2> places = [new(panel.X - Gap - size.X, y), new(panel.Right + Gap, y), new(panel.X - Gap - size.X, list.Area.Y), new(panel.Right + Gap, list.Area.Y)];
        return FirstFree(places, size) ?? new Vector2(list.Area.Center.X - (size.X / 2f), y);
    }

    /// <summary>Moves the focus with the left stick or the D-pad, and repeats held directions and erasing.</summary>
    private void MoveByHolding()
    {
        double now = World.Time.RealNow;
        var stick = WayOf(new Vector2(World.Input.Axis("Pad.X"), World.Input.Axis("Pad.Y")));
        var way = stick != Key.None ? stick : Array.Find(Ways, World.Input.IsHeld);
        way = way == Key.None && _popup is PadKeyboard letters ? letters.Erasing : way;
        bool isNew = way != _way;
        _way = way;
        // A list over the game receives the D-pad, but not the stick, which moves the player.
        bool hears = HasKeyboard || (stick == Key.None && Focused is { IsShown: true });
        if (way == Key.None || !hears)
        {
            // A stick that is held for walking doesn't choose in a dialog that opens.
            _goesOnAt = double.PositiveInfinity;
        }
        else if (isNew || now >= _goesOnAt)
        {
            _goesOnAt = now + (isNew ? Hold : Pace);

            // A stick that is still held from walking doesn't choose buttons beside a conversation.
            bool isStray = stick != Key.None && Focused is null && Top is { UsesEnter: true };
            if ((!isNew || stick != Key.None) && !isStray)
            {
                Press(way, repeats: !isNew);
            }
        }
    }

    private static Key WayOf(Vector2 stick) => stick.Length() < 0.55f ? Key.None
        : MathF.Abs(stick.X) > MathF.Abs(stick.Y) ? (stick.X > 0f ? Key.PadRight : Key.PadLeft)
        : stick.Y > 0f ? Key.PadUp : Key.PadDown;
}
