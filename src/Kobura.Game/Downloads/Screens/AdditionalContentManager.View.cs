/*
 * Builds the widgets that offer clan flags: a scrolling list of cards, a state widget in the same
 * space and a download bar below. Card reads the flag's file and selection while it is made, so it
 * has to be made anew to show a picture that arrived later. A press on a card goes to Choose.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;
using Flag = Kobura.Stage.Saves.JSONFlags.JSONFlag;

namespace Kobura.Game.Downloads;

public sealed partial class AdditionalContentManager
{
    private const float FlagHeight = 72f;

    /// <summary>
    /// The 38 units beyond the picture hold the card's padding, the gap and the name.
    /// </summary>
    private readonly ScrollList _list = new() { Name = "flags", CellWidth = 118f, Gap = 10f, RowHeight = FlagHeight + 38f };
    private readonly Widget _state = new();
    private DownloadBar _bar = null!;

    protected override Widget Content()
    {
        // The missing files are worked out at each call, and the entries are functions, so no
        // download starts before its entry is called.
        _bar = new DownloadBar(this)
        {
            Visible = false,
            MissingDownloads = () => [.. _all.Where(static f => !IsHere(f)).Select(static f => (Func<Task<bool>>)(() => ClanFlags.Fetch(f)))],
            FileLoaded = ShowCount,
        };
        return new Column { Gap = 14f, Children = { new Widget { Grow = 1f, Children = { _list, _state } }, _bar } };
    }

    private Button Card(Flag flag) => new("", () => Choose(flag), Roles.Tile)
    {
        Selected = IsFlown(flag),
        Tip = "Fly it on your back",
        Padding = 6f,
        Name = flag.FlagName,
        Children =
        {
            new Column
            {
                Gap = 4f,
                Children =
                {
                    ClanFlags.Read(FileOf(flag)) is { } picture
                        ? new Image(picture) { Height = FlagHeight, Fit = Fit.Cover, Radius = 10f }
                        : new Widget { Height = FlagHeight, Children = { new Icon("flag", 32f) { Anchor = Anchor.Center } } },
                    new Label(flag.FlagName) { Wrap = false, TextSize = 13f, TextAlign = Align.Center },
                },
            },
        },
    };
}
