/*
 * Shows pop-ups as cards in one column and gives each a limited life. Show adds an entry to
 * _popups and its card to the column, OnFrame ages, fades and slides the cards, and Remove takes
 * both away together. A click, the end of a pop-up's time and RemoveOrdinary all end in Remove.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>Holds the pop-ups of <see cref="MyNotifications"/> in a corner of the window. A click closes one.</summary>
public sealed partial class NotificationCanvas : Screen
{
    private const float Fade = 0.2f;
    private readonly List<Popup> _popups = [];

    public override ScreenKind Kind => ScreenKind.Hud;

    public override int Order => 290;

    public void Show(string title, string text, float seconds, bool isLarge, bool isLasting)
    {
        // The click handler captures the variable, not its value, so the null is gone by the time
        // somebody clicks.
        Popup popup = null!;
        popup = new Popup(Card(title, text, isLarge, () => Remove(popup)), seconds, isLasting);
        _popups.Add(popup);
        _column.Children.Add(popup.Card);
    }

    public void RemoveOrdinary()
    {
        // Loops over a copy, because Remove changes _popups.
        foreach (var popup in _popups.Where(static p => !p.IsLasting).ToArray())
        {
            Remove(popup);
        }
    }

    protected override void OnFrame(float seconds)
    {
        // Side menus take their room from notices, and from these as well.
        _column.Margin = Interface.NoticeMargin with { Right = Interface.NoticeMargin.Right + Edge, Bottom = Edge };
        foreach (var popup in _popups.ToArray())
        {
            popup.Age += World.Time.RealDelta;
            if (popup.Age >= popup.Lasts)
            {
                Remove(popup);
                continue;
            }

            // The nearer end of its life decides: a pop-up of 4 seconds has 0.5 at age 0.1 and
            // again at 3.9, which gives half opacity and a shift of 8.
            float shown = Math.Clamp(MathF.Min(popup.Age, popup.Lasts - popup.Age) / Fade, 0f, 1f);
            popup.Card.Opacity = shown;
            popup.Card.Shift = new Vector2((1f - shown) * (1f - shown) * 32f, 0f);
        }
    }

    private void Remove(Popup popup)
    {
        _popups.Remove(popup);
        popup.Card.Remove();
    }

    private sealed class Popup(Widget card, float lasts, bool isLasting)
    {
        public Widget Card { get; } = card;

        public float Lasts { get; } = lasts;

        public bool IsLasting { get; } = isLasting;

        public float Age { get; set; }
    }
}
