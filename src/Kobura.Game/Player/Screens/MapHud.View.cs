/*
 * Lays out what the player sees over the map: clock and buttons at the top right, hints at the
 * bottom left, offers at the bottom, and a phone, photo and crosshair that start invisible. Build
 * fills Corner from left to right and then puts everything under one root. The helpers at the end
 * make rows that pair an action's key badges with a text and keep their source in Data.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

public sealed partial class MapHud
{
    private const float FirstStepsHeight = 104f, FirstStepsWidth = 480f, ActionMenuWidth = 350f, HintsGap = 20f;

    private readonly Column _offered = new() { Anchor = Anchor.Bottom, Margin = new Edges(0f, 0f, 0f, 28f), Gap = 8f, Across = Align.Center };
    private static readonly Color HitColor = Color.FromHex("#FF5A4E");

    private readonly Label _crosshair = new("+", Roles.Title)
    {
        Name = "crosshair", Anchor = Anchor.Center, Color = Color.White, OutlineColor = MotionTextColors.DarkOutline, Visible = false,
    };
    private readonly Icon _sky = new("sun", 20f);
    private readonly Label _clock = new() { Name = "clock", Bold = true, Verbatim = true, Wrap = false };
    private readonly Label _place = new() { Name = "place", Wrap = false, Visible = false };
    private readonly PhoneFrame _phone = new() { Name = "phone", Anchor = Anchor.Fill, Visible = false };
    private readonly WrapRow _hints = new() { Name = "hints", Anchor = Anchor.BottomLeft, Margin = 28f, Gap = 14f, MaxWidth = 430f };
    /// <summary>
    /// The picture is 240 by 135; with 8 on three sides and 26 below, the whole panel comes to 256
    /// by 169, with a broad lower edge.
    /// </summary>
    private readonly Panel _photo = new()
    {
        Name = "photo",
        Anchor = Anchor.Left,
        Margin = new Edges(16f, 60f, 0f, 0f),
        Padding = new Edges(8f, 8f, 8f, 26f),
        Visible = false,
        Children = { new Image { Fit = Fit.Cover, Width = 240f, Height = 135f, Radius = 8f } },
    };

    /// <summary>
    /// The buttons start invisible and without a label, so each is kept with the kind that it
    /// belongs to.
    /// </summary>
    private readonly List<(ClockButton Kind, Button Shown)> _buttons = [];

    public Row Corner { get; } = new() { Anchor = Anchor.TopRight, Margin = 16f, Gap = 10f };

    /// <summary>
    /// Corner starts at 16 and its clock panel is at least 50 high, so it ends near 66; 74 leaves a
    /// gap of 8.
    /// </summary>
    public Row BelowCorner { get; } = new() { Anchor = Anchor.TopRight, Margin = new Edges(0f, 74f, 16f, 0f), Gap = 10f };

    /// <summary>A card that the player has opened, at the left below the quests.</summary>
    public Column Opened { get; } = new() { Anchor = Anchor.TopLeft };

    protected override Widget Build()
    {
        // This panel changes its width with the place's name, so it comes first: buttons to its left would move away from the pointer.
        Corner.Children.Add(new Panel
        {
            Role = Roles.Hud,
            Padding = new Edges(16f, 0f),
            Children = { new Row { Gap = 8f, Across = Align.Center, MinHeight = 50f, Children = { _sky, _clock, _place } } },
        });
        foreach (var kind in Doors.All<ClockButton>())
        {
            var shown = new Button("", () => kind.Press(World), Roles.Button) { Name = kind.Name, MinWidth = 50f, Padding = 8f, Visible = false };
            _buttons.Add((kind, shown));
            Corner.Children.Add(shown);
        }

        // Added last, so it stays at the right end of the row, whichever of the buttons before it
        // are visible.
        Corner.Children.Add(new Button("", Pause, Roles.Button, "menu") { Name = "menu", Tip = "Pause (Esc)", Width = 50f, Padding = 8f });
        return new Widget { Children = { _phone, _crosshair, _offered, _hints, Corner, BelowCorner, Opened, _photo } };
    }

    /// <summary>
    /// The button's own label is empty because the child row shows the text beside the badges. The
    /// action gives the name: "Use" becomes "offer-Use".
    /// </summary>
    private Button OfferButton(string action, string text, Action clicked) => new("", clicked)
    {
        Name = "offer-" + action,
        Data = text,
        Children = { OfferRow(action, text) },
    };

    private Row OfferRow(string action, string text) => new()
    {
        Gap = 10f,
        Children = { Controls.KeyBadges(World.Input, action), new Label(text) { Bold = true, Wrap = false } },
    };

    /// <summary>
    /// Data holds the whole pair, which compares by value, so a row can be matched with a hint.
    /// There is no panel behind these rows; the dark outline sets the white text off from the
    /// scene.
    /// </summary>
    private Row HintOf((string Action, string Text) hint) => new()
    {
        Data = hint,
        Gap = 8f,
        Across = Align.Center,
        Children =
        {
            Controls.KeyBadges(World.Input, hint.Action),
            new Label(hint.Text) { Bold = true, Wrap = false, Color = Color.White, OutlineColor = MotionTextColors.DarkOutline },
        },
    };
}
