/*
 * Builds the form for editing one story objective, held in _it. Build copies the objective's
 * values into the fields, then lays out those that suit its type, with Whereabouts choosing the
 * rows for everything but quests. Nothing typed is written back to _it here: Save, Save as a new
 * one and Remove all go through Send, the last two with a flag.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Mysteries;

namespace Kobura.Game.Mysteries;

public sealed partial class QVR_MainObjectiveListing
{
    /// <summary>
    /// The coordinate fields by key: p, r or s for place, turn or size, followed by the axis, as in
    /// "rz".
    /// </summary>
    private readonly Dictionary<string, TextField> _numbers = [];
    private readonly TextField _name = new("Name") { Name = "name" }, _look = new("Template") { Name = "template" };
    private readonly TextField _number = new("Number") { Name = "int-id" }, _position = new("Position") { Name = "position" };
    private readonly DropDown _day = new() { Name = "day", Width = 190f };
    private readonly Toggle _live = new("It is there") { Name = "live" };
    private readonly DropDown _solves = new() { Name = "solves" }, _kind = new(["Needed for the day", "Optional", "Afterwards"]) { Name = "kind" };
    private readonly DropDown _who = new([.. MysteryCast.All.Select(static p => p.Name)]) { Name = "who" };
    /// <summary>
    /// The text may wrap over several lines, but the field refuses line breaks.
    /// </summary>
    private readonly TextField _tells = new("What to do for it") { Name = "tells", MostLetters = 200, Multiline = true, Allows = static c => c != '\n' };

    /// <summary>
    /// Fills all fields before the layout is made, because Whereabouts looks at the text of _look
    /// to decide on a row.
    /// </summary>
    private void Build()
    {
        _name.SetSilently(_it.name);
        _live.SetSilently(_it.isLIVE);
        _day.Options = [.. _meta.chapters.jsonChapters.Select(static c => c.chapter_name)];
        // Marks the book's current day, not a day read from the objective. Chapters store their
        // day as text, so the number is turned into text for the comparison; FindIndex gives -1 if
        // no chapter matches.
        _day.SetSilently(_meta.chapters.jsonChapters.FindIndex(static c => c.day_number == MysteryBook.Instance.Day.ToString(CultureInfo.InvariantCulture)));
        // Only these four types carry a template. The empty text for the others also keeps the
        // field out of the form.
        _look.SetSilently(_it switch
        {
            QVRJSONStoryModeItem item => item.resourceItem,
            QVRJSONStoryModeItemArea area => area.resourceItem,
            QVRJSONStoryModeItemPhoto photo => photo.resourceItem,
            QVRJSONStoryModeItemAutoTrigger trigger => trigger.resourceItem,
            _ => "",
        });
        _solves.Options = ["Nothing", .. _editor.Quests.Select(static q => q.name)];
        // Entry 0 is "Nothing", so the quests are shifted by one. The quest at index 2 becomes
        // entry 3, and a quest that is not found gives -1 and so becomes "Nothing".
        _solves.SetSilently(1 + _editor.Quests.FindIndex(q => q.quest == _it.quest));
        if (_it is QVRJSONStoryQuest quest)
        {
            _tells.SetSilently(quest.quest_description);
            _kind.SetSilently(QVRJSONStoryQuest.Kinds.IndexOf(quest.quest_type));
        }

        // Anything but a person gets -1, the same value FindIndex gives for an unknown key.
        _who.SetSilently(_it is QVRJSONStoryModeChapterNPC person ? MysteryCast.All.ToList().FindIndex(p => p.Key == person.keyNPC) : -1);
        _number.SetSilently((_it as QVRJSONStoryModeItemTeleportSpot)?.intID ?? "");
        // Types without a position of their own show 0.
        int position = _it switch { QVRJSONStoryModeItem item => item.position, QVRJSONStoryModeItemTeleportSpot spot => spot.position, _ => 0 };
        _position.SetSilently(position.ToString(CultureInfo.InvariantCulture));

        // This runs for quests too, although their form leaves the rows out, so _numbers holds its
        // nine fields for each type of objective.
        Widget?[] whereabouts = Whereabouts();
        var fields = new Column
        {
            Gap = 10f,
            Children =
            {
                new Row
                {
                    Gap = 6f,
                    Children =
                    {
                        new Label(StoryKinds.All[StoryKinds.Of(_it)].Tells, Roles.Caption),
                        new Label(_it.id.ToString(CultureInfo.InvariantCulture), Roles.Caption),
                    },
                },
                _name,
                new Row { Gap = 12f, Across = Align.Center, Children = { _day, _live } },
                _it is QVRJSONStoryQuest ? [Told("What to do for it", _tells), _kind] : whereabouts,
                new Button("Lines and all else", OnClick_EditJSON, icon: "pencil") { Name = "code", Enabled = _it.json_code.Length > 0 },
            },
        };
        Children.Add(new ScrollView { Grow = 1f, Children = { fields } });
        Children.Add(new Row
        {
            Gap = 8f,
            Children =
            {
                new Button("Save", () => Send(), Roles.Primary, "check") { Name = "save", Grow = 1f },
                new Button("Save as a new one", () => Send(isNew: true), icon: "copy") { Name = "save-new" },
                new Button("", AskToRemove, icon: "trash") { Name = "remove", Tip = "Remove" },
            },
        });
    }

    /// <summary>
    /// Chooses rows by type, with null where a row does not apply. An item has no riddle row but
    /// keeps the look row even when its template is empty, so that one can be entered. Other types
    /// get the look row only if they have a template.
    /// </summary>
    private Widget?[] Whereabouts() =>
    [
        _it is QVRJSONStoryModeChapterNPC ? Told("Who it is", _who) : null,
        _it is QVRJSONStoryModeItem ? null : Told("Which riddle it solves", _solves),
        _look.Text.Length > 0 || _it is QVRJSONStoryModeItem ? Told("How it looks", _look) : null,
        _it is QVRJSONStoryModeItemTeleportSpot ? new Row { Gap = 10f, Children = { Told("Number", _number), Told("Position", _position) } } : null,
        Numbers("Place", "p", _it.px, _it.py, _it.pz),
        Numbers("Turn", "r", _it.rx, _it.ry, _it.rz),
        Numbers("Size", "s", _it.sx, _it.sy, _it.sz),
        new Row
        {
            Gap = 8f,
            Children =
            {
                new Button("Where I stand", OnClick_PlayerCoordinatesPOS, icon: "place") { Name = "my-place", Grow = 1f },
                new Button("Where I look", OnClick_PlayerCoordinatesROT, icon: "eye") { Name = "my-turn", Grow = 1f },
            },
        },
    ];

    /// <summary>
    /// Send runs with isGone only after the question is confirmed.
    /// </summary>
    private void AskToRemove() =>
        _editor.World.Interface.Ask("Remove it?", "Nobody will find it in the story any more.", "Remove", () => Send(isGone: true), "Keep it", destroys: true);

    private static Column Told(string title, Widget field) => new() { Gap = 4f, Grow = 1f, Children = { new Label(title, Roles.Caption), field } };

    /// <summary>
    /// Makes a row of up to three fields and files each in _numbers under group and axis: group "p"
    /// with three values gives "px", "py" and "pz". A fourth value would run past the end of "xyz".
    /// </summary>
    private Column Numbers(string title, string group, params ReadOnlySpan<float> values)
    {
        var row = new Row { Gap = 8f };
        for (int i = 0; i < values.Length; i++)
        {
            string key = group + "xyz"[i];
            // A comma is accepted beside the point, so whoever reads the text has to expect either
            // as the decimal mark.
            var field = new TextField { Name = key, Grow = 1f, MostLetters = 12, Allows = static c => char.IsAsciiDigit(c) || c is '-' or '.' or ',' };
            field.SetSilently(values[i].ToString(CultureInfo.InvariantCulture));
            _numbers[key] = field;
            row.Children.Add(field);
        }

        return Told(title, row);
    }
}
