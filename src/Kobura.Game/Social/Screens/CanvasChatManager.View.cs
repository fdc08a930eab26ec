/*
 * Builds the room chat: a floating column of recent lines, and a panel with the history, quick
 * lines, stickers, a letter keyboard and the input row. Build creates the widgets that depend on
 * other fields and has to run before ShowLines, which scrolls _past. ShowLines redraws both views
 * from _lines, while ShowFloating redraws the floating ones alone. Both views set their lines
 * through Written, which puts name and text side by side.
 */
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;
using DoColor = Kobura.Stage.Interface.MotionTextManager.DoColor;

namespace Kobura.Game.Social;

public sealed partial class CanvasChatManager
{
    private const float Width = 460f;

    /// <summary>
    /// The widest a name may get in a line. A longer one is not wrapped but written smaller, down
    /// to half size.
    /// </summary>
    private const float NameWidth = 190f;

    private const float EdgeMargin = 20f;

    private const float LeastBottomMargin = 112f;

    // Without the colours that are hard to read in front of a map.
    private static readonly DoColor[] Colors = [DoColor.Blue, DoColor.Green, DoColor.Yellow, DoColor.Orange, DoColor.Red, DoColor.Ruby, DoColor.LightGrey];

    private readonly TextField _text = new("Say something") { Name = "say", Grow = 1f, MostLetters = RoomLine.MostLetters };
    private readonly Button _send = new("", null, Roles.Primary, "play") { Name = "say-it", Tip = "Send", Padding = 10f, Width = 46f };
    private readonly Button _color = new("", null, Roles.Button) { Name = "chat-color", Tip = "Colour of your lines", Padding = 10f, Width = 46f };
    private readonly Button _lineChoice = new("", null, Roles.Button, "list") { Name = "quick-lines", Tip = "Quick lines", Padding = 10f, Width = 46f };
    private readonly Button _school = new("", null, Roles.Button, "school") { Name = "to-school-chat", Tip = "Talk to the whole school", Padding = 10f, Width = 46f };
    private readonly Button _people = new("", null, Roles.Button, "people") { Name = "to-players", Tip = "Who is here", Padding = 10f, Width = 46f };
    private readonly Button _photos = new("", null, Roles.Button, "camera") { Name = "to-photos", Tip = "Show a photo", Padding = 10f, Width = 46f };
    private readonly Label _forAll = new("Everybody in the room reads this. To write to one player alone, use the school chat.", Roles.Caption);
    private readonly Column _floating = new() { Anchor = Anchor.BottomLeft, Margin = new Edges(28f, 0f, 0f, LeastBottomMargin), Gap = 4f, MaxWidth = Width, IsClickThrough = true };
    private readonly Column _heard = new() { Gap = 2f };
    private readonly Panel _panel = new() { Anchor = Anchor.BottomLeft, Margin = new Edges(EdgeMargin, 0f, 0f, EdgeMargin), Width = Width, Padding = 14f };
    private readonly Grid _quickLines = new() { Columns = 2, Gap = 2f };
    /// <summary>
    /// Build fills these three in, because they refer to other instance fields, which a field
    /// initializer can't do.
    /// </summary>
    private ScrollView _past = null!;
    private StickerManager _stickers = null!;
    private LetterKeyboard _letters = null!;

    protected override Widget Build()
    {
        (_stickers, _letters) = (new StickerManager(_text), new LetterKeyboard(_text));
        _past = new ScrollView { MaxHeight = 150f, Children = { _heard } };
        for (int i = 0; i < SpeakQuickly.Lines.Count; i++)
        {
            // Each handler needs its own copy. The loop variable is shared by all the handlers and
            // would equal Lines.Count by the time of a click.
            int line = i;
            _quickLines.Children.Add(new Button(SpeakQuickly.Lines[i], () => SayQuickly(line), Roles.Quiet)
            {
                Name = SpeakQuickly.Lines[i], Padding = new Edges(6f, 3f), Height = 32f, TextAlign = Align.Start,
            });
        }

        _panel.Children.Add(
            new Column
            {
                Gap = 10f,
                Children =
                {
                    _past, _quickLines, _stickers, new Row { Gap = 6f, Children = { _text, _send } }, _forAll, _letters,
                    new Row { Gap = 6f, Children = { _lineChoice, _stickers.MakeOpener(), _color, _people, _photos, _school } },
                },
            });
        return new Widget { Children = { _floating, _panel } };
    }

    /// <summary>
    /// The icon gets its colour when it is made, so this has to run again after
    /// Config.COLOR_FOR_CHAT changes.
    /// </summary>
    private void ShowColor()
    {
        _color.Children.Clear();
        _color.Children.Add(new Icon("paint", 22f) { Color = MotionTextColors.Of(MotionTextManager.getMotionTextColor(Config.COLOR_FOR_CHAT)), Anchor = Anchor.Center });
    }

    private void ShowLines()
    {
        // The history is filled before the scrolling, so that the end it scrolls to includes the
        // newest line.
        ShowFloating();
        _heard.Children.Set(_lines.Select(LineOf));
        _past.ScrollToEnd();
    }

    /// <summary>
    /// Takes the last MostFloatingLines and then drops those whose age in real time has reached
    /// FloatSeconds, so there may be fewer but never more. Age is checked only here: an expired
    /// line stays on screen until this runs again.
    /// </summary>
    private void ShowFloating() =>
        _floating.Children.Set(_lines.TakeLast(MostFloatingLines).Where(l => World.Time.RealNow - l.ArrivalTime < FloatSeconds).Select(static l => new Panel
        {
            Role = Roles.Floating,
            Data = l,
            Children =
            {
                Written(l, l.Tag?.Text, text => new Label(text)
                {
                    Bold = true, TextSize = 15f, MostLines = 3, Color = MotionTextColors.Of(l.Color), OutlineColor = MotionTextColors.OutlineOf(l.Color),
                }),
            },
        }));

    /// <summary>
    /// A line in the history uses the TextOnLight form of the name, a floating one the Text form.
    /// Own lines are told by the name and stay plain; lines of others become buttons that lead to
    /// Look.
    /// </summary>
    private Widget LineOf(RoomLineShown line)
    {
        var text = Written(line, line.Tag?.TextOnLight, static text => new Label(text) { TextSize = 14f });
        if (line.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME)
        {
            text.Padding = new Edges(6f, 3f);
            return text;
        }

        return new Button("", () => Look(line), Roles.Item) { Name = "line of " + line.Name, Padding = new Edges(6f, 3f), Children = { text } };
    }

    /// <summary>Puts the text beside the name. Below it, the text could pass for another player's line.</summary>
    private static Row Written(RoomLineShown line, string? name, Func<string, Label> write)
    {
        // Without a tag the bare name has to do. The friend sign is looked up by account number,
        // so it doesn't depend on how the name is written.
        name = (name ?? line.Name) + Acquaintances.Instance.FriendSign(line.Account);
        // Both labels come from the same write function, so name and text share their style. With
        // stickers off, the tags are taken out of the text only; the name keeps its own.
        var (by, said) = (write($"<b>{name}:</b>"), write(Config.chat.showsStickers ? line.Text : RichText.Plain(line.Text)));

        // Show whole names, with sign and clan: cut names with the same beginning would look alike.
        (by.Rich, by.Verbatim, by.Wrap, by.MaxWidth, by.LeastTextScale) = (true, true, false, NameWidth, 0.5f);
        (said.Rich, said.Verbatim, said.Grow) = (true, true, 1f);
        return new Row { Gap = 6f, Across = Align.Start, Children = { by, said } };
    }
}
