/*
 * Builds the menu for placing extra people in the scene and keeping them in named sets. Content
 * wires the controls for the sets and for everybody at once, while ShowRows makes a card for each
 * entry of _there. Within a card the number fields and the idle drop-down share one array of six
 * numbers, and any change sends the whole state through Put. MysteryBook.Instance.Showcase holds
 * the id of the chosen set, or 0 for none.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using static Kobura.Protocol.Mysteries.QVR_NPC_Jsons;

namespace Kobura.Game.Mysteries;

public sealed partial class SchoolExtraManager
{
    /// <summary>
    /// The movements are numbered 0 to 16, and the drop-down's index is sent as the number itself.
    /// </summary>
    private const int IdleMovementCount = 17;

    private readonly DropDown _set = new(["No name"]) { Name = "set", Grow = 1f };
    private readonly DropDown _person = new(["Who?"]) { Name = "person", Grow = 1f };
    private readonly DropDown _outfit = new(QVR_AI_NPC_Manager.Positions) { Name = "outfit", Width = 84f, Tip = "Which of their looks they wear" };
    private readonly TextField _name = new("Name of a new set") { Name = "set-name", Grow = 1f, MostLetters = 40 };
    private readonly Column _rows = new() { Gap = 8f };
    private readonly Button _deleteSet = new("", null, icon: "trash") { Name = "delete-set", Tip = "Remove", Enabled = false };
    private readonly Button _addSet = new("", null, icon: "plus") { Name = "add-set", Tip = "Save", Enabled = false };

    /// <summary>
    /// The number fields of the cards on show, collected as the cards are built.
    /// </summary>
    private readonly HashSet<Widget> _numberFields = [];

    protected override Widget Content()
    {
        _set.Changed = n =>
        {
            // Entry 0 is "No name", so the sets are shifted by one and entry 1 is _sets[0]. The
            // choice is stored before Load is called, so that Load already finds the new one.
            MysteryBook.Instance.Showcase = n > 0 ? _sets[n - 1].id : 0;
            _deleteSet.Enabled = n > 0;
            Load();
        };
        // A name of spaces alone does not count, so the button stays off.
        _name.Changed = text => _addSet.Enabled = text.Trim().Length > 0;
        _addSet.Clicked = () =>
        {
            // Switched off at once so that a second press does not send the same name again.
            // Typing in the name field turns it back on.
            _addSet.Enabled = false;
            ChangeSets("insertExtra_QVR_NPCs_Showcase", new ExtraParam("extraName", _name.Text));
        };
        // Set is read when the question is confirmed, not when the button is pressed.
        _deleteSet.Clicked = () => Interface.Ask(
            "Remove it?", "All who stand in this set are taken out of it.", "Remove",
            () => ChangeSets("deleteExtra_QVR_NPCs_Showcase", new ExtraParam("id", Set)), "Keep it", destroys: true);
        return new Column
        {
            Gap = 10f,
            Children =
            {
                new Row { Gap = 8f, Across = Align.Center, Children = { _set, _deleteSet } },
                new Row { Gap = 8f, Across = Align.Center, Children = { _name, _addSet } },
                new Row { Gap = 8f, Across = Align.Center, Children = { _person, _outfit, new Button("Put her here", OnClick_Add, Roles.Primary, "place") { Name = "add" } } },
                new ScrollView { Grow = 1f, Children = { _rows } },
                new Row
                {
                    Gap = 8f,
                    Children =
                    {
                        new Button("Everybody", OnClick_AddAll, icon: "people") { Name = "add-all", Grow = 1f },
                        new Button("One by one", OnClick_Load_ID_CARD_PERSPECTIVE, icon: "card") { Name = "alone", Grow = 1f },
                        new Button("", Clear, icon: "eye") { Name = "clear", Tip = "Out of sight" },
                        new Button("", () => Interface.Ask(
                            "Remove it?", "All who stand in this set are taken out of it.", "Remove",
                            () => Change("deleteAll_QVR_NPCs_Showcase"), "Keep it", destroys: true), icon: "trash")
                        {
                            Name = "delete-all", Tip = "Remove",
                        },
                    },
                },
            },
        };
    }

    /// <summary>
    /// The fields have to be cleared first: Person adds to _numberFields while the cards are made,
    /// so clearing afterwards would lose the new ones.
    /// </summary>
    private void ShowRows()
    {
        _numberFields.Clear();
        _rows.Children.Set(_there.Select(Person));
    }

    private Panel Person(JSONNPCExtraUser person)
    {
        string id = person.id.ToString(CultureInfo.InvariantCulture);
        // Place is at 0 to 2 and turn at 3 to 5. This is the card's own working copy; edits go
        // into it and to Put, not into the person.
        float[] numbers = [person.pos_x, person.pos_y, person.pos_z, person.rot_x, person.rot_y, person.rot_z];
        // A number above 16 is shown as 16, which keeps the index inside the list. Showing it
        // sends nothing, because Changed is attached afterwards, but the next Move sends the 16.
        var idle = new DropDown([.. Enumerable.Range(0, IdleMovementCount).Select(static n => n.ToString(CultureInfo.InvariantCulture))], Math.Min(person.idle, IdleMovementCount - 1))
        {
            Name = "idle-" + id, Width = 84f,
        };
        idle.Changed = _ => Move();
        return new Panel
        {
            Role = Roles.Card,
            Padding = 10f,
            Children =
            {
                new Column
                {
                    Gap = 8f,
                    Children =
                    {
                        new Row
                        {
                            Gap = 8f,
                            Across = Align.Center,
                            Children =
                            {
                                new Label(person.npc_name) { Bold = true, Grow = 1f },
                                idle,
                                new Button("", () => Put(
                                    person.id, person.npc_id, idle.Index, Player.Position, Angles.FromRotation(Player.Rotation)), icon: "place")
                                {
                                    // Sends the player's own place and turn directly, without
                                    // passing through the numbers array.
                                    Name = "here-" + id, Tip = "Where I stand",
                                },
                                new Button("", () => Change("delete_QVR_NPCs_Showcase", new ExtraParam("id", id)), icon: "trash")
                                {
                                    Name = "delete-" + id, Tip = "Remove", IgnoresHastyClicks = true,
                                },
                            },
                        },
                        Numbers(0, "Place"),
                        Numbers(3, "Turn"),
                    },
                },
            },
        };

        // Makes three fields, starting at the given index: 0 covers x, y and z of the place, 3
        // those of the turn.
        Row Numbers(int first, string title)
        {
            var row = new Row { Gap = 8f, Across = Align.Center, Children = { new Label(title, Roles.Caption) { Width = 56f } } };
            for (int i = first; i < first + 3; i++)
            {
                // A for loop has one variable for all its passes, so the handlers need a copy.
                // Without it they would all use the final value, 3 or 6, and miss their own
                // number.
                int at = i;
                var field = new TextField { Name = $"number-{at}-{id}", Grow = 1f, MostLetters = 12, Allows = static c => char.IsAsciiDigit(c) || c is '-' or '.' or ',' };
                field.SetSilently(Shown(at));
                field.Entered = field.FocusLost = text =>
                {
                    // Text equal to the shown value is ignored, so merely leaving a field does not
                    // round the number behind it: 1.23456 shows as 1.235 and stays 1.23456. A
                    // comma counts as the decimal mark, so "1,5" is read as 1.5. Text that is no
                    // number, such as "-", changes nothing.
                    if (text != Shown(at) && float.TryParse(text.Replace(',', '.'), CultureInfo.InvariantCulture, out float number))
                    {
                        numbers[at] = number;
                        Move();
                    }
                };
                _numberFields.Add(field);
                row.Children.Add(field);
            }

            return row;
        }

        // Shows at most three decimals and no trailing zeros, so 2 is "2" and 0.1234 is "0.123".
        string Shown(int at) => numbers[at].ToString("0.###", CultureInfo.InvariantCulture);

        // Sends all six numbers and the idle movement even if only one of them changed.
        void Move() => Put(person.id, person.npc_id, idle.Index, new(numbers[0], numbers[1], numbers[2]), new(numbers[3], numbers[4], numbers[5]));
    }
}
