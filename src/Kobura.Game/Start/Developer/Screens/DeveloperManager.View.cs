/*
 * Lays out a developer page from widgets kept as fields: a switch for the numbers over the game,
 * buttons for places, spots, copying and bones, and a list of what the game wrote. Content only
 * arranges these widgets and attaches no handlers to them. Entry turns one written line into a
 * button whose click shows the whole text.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

public sealed partial class DeveloperManager
{
    private readonly Toggle _numbers = new() { Name = "numbers" };
    private readonly Button _jump = new("All places", null, Roles.Button, "map") { Name = "jump" };
    private readonly Button _keep = new("Keep this spot", null, Roles.Button, "place") { Name = "keep-spot", Grow = 1f };
    private readonly Button _return = new("Go there", null, Roles.Button, "back") { Name = "return-spot", Grow = 1f };
    private readonly Button _copy = new("Copy", null, Roles.Quiet, "copy") { Name = "copy" };
    private readonly Button _bones = new("Copy bones", null, Roles.Button, "person") { Name = "copy-bones" };
    private readonly Column _spots = new() { Gap = 10f };
    private readonly ScrollList _list = new() { Name = "lines", RowHeight = 40f };
    private readonly BlankState _empty = new("note", "Nothing was written yet", "Warnings and errors of the game show here.");

    protected override Widget Content()
    {
        // The row and the bones button go into the _spots field and not into a new column, so a
        // second call of Content on the same instance would add them again.
        _spots.Children.Add(new Row { Gap = 8f, Children = { _keep, _return } });
        _spots.Children.Add(_bones);
        return new Column
        {
            Gap = 10f,
            Children =
            {
                new SettingRow("Numbers over the game", _numbers, "Speed, objects and where you stand"),
                _jump,
                _spots,
                new Row { Margin = new Edges(0f, 10f, 0f, 0f), Children = { new Label("What the game writes", Roles.Heading) { Grow = 1f }, _copy } },
                new Widget { Grow = 1f, Children = { _list, _empty } },
            },
        };
    }

    /// <summary>
    /// Line breaks become spaces and wrapping is off, so a message of many lines, such as a stack
    /// trace, stays one line high. The click passes on the line with its breaks.
    /// </summary>
    private Button Entry(string line) => new("", () => Interface.Tell("What the game writes", line, "Back"), Roles.Item)
    {
        Padding = new Edges(8f, 0f),
        Children = { new Label(line.ReplaceLineEndings(" "), Roles.Caption) { Verbatim = true, Wrap = false } },
    };
}
