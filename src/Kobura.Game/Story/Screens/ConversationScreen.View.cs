/*
 * Builds the widgets of the conversation screen: the spoken line with its name plate, the choices
 * above it, and the buttons to leave and to switch the voices. A click on the screen itself calls
 * Continue. The line, the plate and the choice column are fields, so their content can change
 * while the tree from Build stays. ShowSpeaker fills the plate, and ChoiceButton makes a single
 * answer.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

public sealed partial class ConversationScreen
{
    private const float Width = 820f;

    private readonly Label _line = new() { Name = "line", TextSize = 21f, Verbatim = true };
    private readonly Label _name = new() { Name = "speaker", TextSize = 18f, Bold = true, Verbatim = true, Wrap = false, Color = Color.White };
    private readonly Panel _plate = new() { Role = Roles.Primary, Padding = new Edges(20f, 5f, 20f, 9f), Anchor = Anchor.TopLeft, Margin = new Edges(28f, 0f, 0f, 0f) };
    /// <summary>
    /// The bottom margin keeps the choices above the text: with the panel at its minimum height,
    /// the text area reaches up to 28 + 124 + 20 = 172, which leaves a gap of 34.
    /// </summary>
    private readonly Column _choices = new() { Name = "choices", Gap = 10f, Anchor = Anchor.BottomRight, Margin = new Edges(0f, 0f, 40f, 206f), Across = Align.End };

    /// <summary>
    /// Null until Build, because it needs World.Input, which a field initializer can't reach.
    /// </summary>
    private MoreMark _more = null!;

    private readonly Dust _dust = new() { Name = "dust", Anchor = Anchor.Fill, Opacity = 0f };

    protected override Widget Build()
    {
        _plate.Children.Add(_name);
        _more = new MoreMark(World.Input);
        // The top margin of 20 lets the name plate stand out above the panel, as both share one
        // container.
        var panel = new Panel
        {
            Margin = new Edges(0f, 20f, 0f, 0f),
            Padding = new Edges(36f, 32f, 52f, 22f),
            MinHeight = 124f,
            Anchor = Anchor.BottomEdge,
            Children = { _line },
        };
        return new Widget
        {
            Clicked = Continue,
            Name = "continue",
            IsSecondary = true,
            Children =
            {
                _dust,
                _choices,
                new Widget { IsClickThrough = true, Width = Width, Anchor = Anchor.Bottom, Margin = new Edges(0f, 0f, 0f, 28f), Children = { panel, _plate, _more } },
                new Row
                {
                    Gap = 8f,
                    Anchor = Anchor.TopRight,
                    Margin = 24f,
                    Across = Align.Center,
                    Children = { Tale.Now.HasVoices ? VoiceSwitch() : null, LeaveButton() },
                },
            },
        };
    }

    /// <summary>
    /// The key mark and the text are chosen when the button is built; a later change of input
    /// device doesn't alter this button.
    /// </summary>
    private Button LeaveButton() => new("", OnBack, Roles.HudButton)
    {
        Name = "leave",
        IsSecondary = true,
        Padding = new Edges(12f, 8f),
        Children =
        {
            new Row
            {
                Gap = 8f,
                Across = Align.Center,
                Children =
                {
                    KeyMark.Of(World.Input.UsesGamepad ? Key.PadEast : Key.Escape),
                    new Label(Speakers.HasLivingPartner ? "Say goodbye" : "Back") { Bold = true, Wrap = false },
                },
            },
        },
    };

    private static Button VoiceSwitch()
    {
        // Made without an action first, since the action refers to the button through Show.
        var button = new Button("", null, Roles.HudButton) { Name = "voices", Padding = 9f, IsSecondary = true };
        button.Clicked = () =>
        {
            var config = SaveGame.Instance.newJSON.jsonConfig;
            config.audioDub = !config.audioDub;
            SaveGame.Instance.autoSaveReturn();
            Show();
        };
        Show();
        return button;

        // The icon shows the present state, the tip what the next click does: while voices are on,
        // the icon is "sound" and the tip "Voices off".
        void Show() => (button.Icon, button.Tip) = SaveGame.Instance.newJSON.jsonConfig.audioDub ? ("sound", "Voices off") : ("sound-off", "Voices on");
    }

    /// <summary>
    /// An empty name hides the plate. The player's own lines put it at the right with a mirrored
    /// margin, others at the left; both values are set each time, since the plate is reused.
    /// </summary>
    private void ShowSpeaker(string speaker, string name)
    {
        _plate.Visible = name.Length > 0;
        _name.Text = name;
        _plate.Anchor = speaker == Speakers.You ? Anchor.TopRight : Anchor.TopLeft;
        _plate.Margin = speaker == Speakers.You ? new Edges(0f, 0f, 28f, 0f) : new Edges(28f, 0f, 0f, 0f);
    }

    /// <summary>
    /// The number counts from 0 but is shown from 1: number 0 gives choice-1 and badge 1. With a
    /// gamepad there is no badge.
    /// </summary>
    private Button ChoiceButton(int number, string text, Action clicked) => new("", clicked)
    {
        Name = "choice-" + (number + 1),
        MaxWidth = 430f,
        Children =
        {
            new Row
            {
                Gap = 12f,
                Across = Align.Center,
                Children = { World.Input.UsesGamepad ? null : new Badge($"{number + 1}"), new Label(text) { Bold = true, Verbatim = true } },
            },
        },
    };

    private sealed class Dust : Widget
    {
        protected override void Paint(Painter painter, Style style) => painter.Fill(Area, Color.FromHex("#F4EFE6"), 0f);
    }
}
