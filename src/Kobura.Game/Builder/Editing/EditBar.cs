/*
 * Builds the bar with which the player moves, turns, sizes and colours the thing chosen in an
 * Editing. The buttons act on the Editing, mostly through Change, and hold no state of their own:
 * Follow copies tool, step and colour back into them each frame. A colour from the picker takes a
 * detour, as it waits in _pickedColor until Follow applies it. Patterns and the picker appear in
 * Choice, which Open fills. FormOnReset decides whether remembering, applying and resetting
 * concern the whole form or just the part that the current tool changes.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Builder;

/// <summary>A screen must place <see cref="Choice"/> beside the bar and call <see cref="Follow"/> once a frame.</summary>
public sealed class EditBar : Panel
{
    /// <summary>
    /// Least time between two colours taken from the picker, whose value can change each frame
    /// while it is dragged.
    /// </summary>
    private const float ColorPauseSeconds = 0.12f;

    private static readonly (EditTools Tool, string Icon, string Text)[] Tools =
        [(EditTools.Move, "move", "Move"), (EditTools.Turn, "refresh", "Turn"), (EditTools.Size, "resize", "Size")];

    private static readonly Color[] Colors =
        [Palette.Red, Palette.Coral, Palette.Mustard, Palette.LeafLight, Palette.Teal, Palette.Sky, Palette.RoofBlue, Palette.Rose, Palette.WoodDark, Palette.Asphalt];

    private readonly Editing _editing;
    private readonly BuilderMemory _memory;
    private readonly Action<Action> _edit;
    private readonly Label _name = new() { Name = "chosen", Bold = true, Wrap = false };
    private readonly Button _pattern = new("Pattern", null, Roles.Quiet, "grid") { Name = "choose-pattern", Tip = "Lay a pattern on it" };
    private readonly ColorPicker _picker = new();
    private readonly Row _keptColors = new() { Gap = 6f };
    private readonly Button _straight;
    private readonly List<Button> _tools = [];
    private readonly List<Button> _steps = [];
    private readonly List<Button> _colors = [];
    /// <summary>
    /// The newest colour not yet applied; null if none waits. A newer one replaces it, so colours
    /// in between are dropped.
    /// </summary>
    private Color? _pickedColor;
    private float _secondsToNextColor;

    /// <param name="edit">Runs a button's action and returns the focus to the handles.</param>
    public EditBar(World world, Editing editing, Action<Action> edit, IEnumerable<Widget> beside, IEnumerable<Widget> acts)
    {
        (_editing, _memory, _edit) = (editing, world.Get<BuilderMemory>(), edit);
        (Name, Role, Anchor, Padding) = ("edit-bar", Roles.Hud, Engine.Anchor.Bottom, new Edges(12f, 8f));
        // Data holds the tool, which Follow compares with the current one and CurrentTool relies
        // on for the selection.
        _tools.AddRange(Tools.Select(t => new Button(t.Text, () => edit(() => editing.Use(t.Tool)), Roles.Quiet, t.Icon) { Name = t.Text, Data = t.Tool }));
        _steps.AddRange(editing.Steps.Select(s => new Button(s.Text, () => edit(() => editing.Step = s), Roles.Tab)
        {
            Name = s.Text, Data = s, Tip = "How far one step goes",
        }));
        // The first swatch stands for no colour, which gives the thing its own colours back.
        _colors.Add(Swatch(null));
        _colors.AddRange(Colors.Select(static c => (Color?)c).Select(Swatch));
        // Does not go through edit, so the focus is not sent back to the handles and can go on
        // into the list.
        _pattern.Clicked = () => Open(Patterns);
        _picker.Changed = color => _pickedColor = color;
        // Kept in a field because Follow shows it only where FormOnReset is set. In maps the reset
        // button does the same while the turning tool is in use.
        _straight = Small("straight", "straight", "Not turned at all", () => Change(static f => f with { Turn = Quaternion.Identity }));
        Children.Add(new Column
        {
            Gap = 4f,
            Children =
            {
                new Row
                {
                    Gap = 4f,
                    Across = Align.Center,
                    Children =
                    {
                        _name, _pattern, beside, new Widget { Grow = 1f, MinWidth = 16f }, new Label("Step", Roles.Caption) { Wrap = false },
                        new Panel { Role = Roles.TabBar, Children = { new Row { Gap = 2f, Children = { _steps } } } },
                    },
                },
                new Row
                {
                    Gap = 4f,
                    Children =
                    {
                        _tools,
                        Small("save", "remember", "Remember it as it is now", Remember),
                        Small("download", "apply", "As remembered", Apply),
                        Small("home", "reset", "As it was at first", Reset),
                        _straight,
                        new Widget { Width = 8f, Grow = 1f },
                        Small("flip", "mirror", "Mirror it", () => Change(static f => f with { Size = f.Size * new Vector3(-1f, 1f, 1f) })),
                        acts,
                    },
                },
                new Row { Gap = 4f, Children = { _colors, Small("paint", "any-color", "Any colour", () => Open(AnyColor)) } },
            },
        });
    }

    public Panel Choice { get; } = new()
    {
        Name = "choice", Role = Roles.Hud, Anchor = Engine.Anchor.BottomRight, Margin = new Edges(0f, 0f, 16f, 170f), Width = 260f, Padding = 12f,
        Visible = false,
    };

    /// <summary>
    /// Before the first Follow no tool is selected, so the first button stands in; NextDeed of the
    /// screen needs one to focus.
    /// </summary>
    public Button CurrentTool => _tools.Find(static b => b.Selected) ?? _tools[0];

    /// <summary>
    /// Gives the height to which Reset lowers or lifts a thing at the given place.
    /// </summary>
    public Func<Vector3, float> Floor { get; init; } = static _ => 0f;

    /// <summary>Used on the workbench, where place, turn and size are reset and remembered together; null for things in maps.</summary>
    public Func<Form, Form>? FormOnReset { get; init; }

    public Button Small(string icon, string name, string tip, Action act) => Small(_edit, icon, name, tip, act);

    /// <summary>
    /// For buttons of the same look outside a bar; the caller brings its own function to run the
    /// act.
    /// </summary>
    public static Button Small(Action<Action> edit, string icon, string name, string tip, Action act) =>
        new("", () => edit(act), Roles.Quiet, icon) { Name = name, Tip = tip, Padding = 8f };

    public void Follow(string name, float seconds)
    {
        // Can only hide: when the bar goes, the choice closes and does not come back with it.
        Choice.Visible &= Visible;
        // With nothing chosen, or a thing that is gone, the buttons stay as they were.
        if (_editing.Chosen is not { Exists: true } it)
        {
            return;
        }

        _secondsToNextColor -= seconds;
        // The first pick is applied at once, later ones after the pause. At 60 frames a second,
        // 0.12 seconds are used up in the eighth frame, which then takes the newest colour.
        if (_pickedColor is { } color && _secondsToNextColor < 0f)
        {
            (_pickedColor, _secondsToNextColor) = (null, ColorPauseSeconds);
            _editing.Change(it.Form with { Color = color });
        }

        _name.Text = name;
        _pattern.Visible = it.Patterns.Count > 0;

        _straight.Visible = FormOnReset is not null;
        // The cast holds because the constructor gives each tool button its tool as Data.
        _tools.ForEach(b => (b.Selected, b.Enabled) = (_editing.Tool.Equals(b.Data), _editing.Can((EditTools)b.Data!)));
        _steps.ForEach(b => b.Selected = _editing.Step.Equals(b.Data));
        // A thing in its own colours has null here and so selects the first swatch. A colour from
        // the picker that is not among the swatches selects none.
        _colors.ForEach(b => b.Selected = Equals(it.Form.Color, b.Data));
    }

    /// <param name="change">Changes the thing's form, relative to what the thing hangs on.</param>
    public void Change(Func<Form, Form> change)
    {
        // The function gets Own, the form relative to what the thing hangs on, and Seen turns its
        // result into the kind of form that Editing.Change takes. Nothing happens if the chosen
        // thing is gone.
        if (_editing.Chosen is { Exists: true } it)
        {
            _editing.Settle();
            _editing.Change(it.Seen(change(it.Own)));
            _editing.Settle();
        }
    }

    /// <summary>
    /// Two separate memories, so that remembering on the workbench does not overwrite what was
    /// remembered in a map.
    /// </summary>
    private RememberedForm Remembered => FormOnReset is null ? _memory.MapForm : _memory.WorkbenchForm;

    /// <summary>
    /// True for all three tools on the workbench; in a map only for the one in use.
    /// </summary>
    private bool IsFor(EditTools tool) => FormOnReset is not null || _editing.Tool == tool;

    private void Remember()
    {
        if (_editing.Chosen is not { Exists: true, Own: var form })
        {
            return;
        }

        // Parts that are not concerned keep what was remembered before. In a map with the turning
        // tool only the turn is replaced, and an earlier place and size stay.
        Remembered.Place = IsFor(EditTools.Move) ? form.Place : Remembered.Place;
        Remembered.Turn = IsFor(EditTools.Turn) ? form.Turn : Remembered.Turn;
        Remembered.Size = IsFor(EditTools.Size) ? form.Size : Remembered.Size;
        Interface?.Notice(FormOnReset is not null ? "Remembered" : _editing.Tool switch
        {
            EditTools.Move => "Place remembered",
            EditTools.Turn => "Turn remembered",
            _ => "Size remembered",
        });
    }

    /// <summary>
    /// A part that was never remembered is null and leaves the thing's own value in place.
    /// </summary>
    private void Apply() => Change(f => f with
    {
        Place = IsFor(EditTools.Move) ? Remembered.Place ?? f.Place : f.Place,
        Turn = IsFor(EditTools.Turn) ? Remembered.Turn ?? f.Turn : f.Turn,
        Size = IsFor(EditTools.Size) ? Remembered.Size ?? f.Size : f.Size,
    });

    /// <summary>
    /// Moving resets the height alone: a thing at (3, 5, 2) over a floor of 0 goes to (3, 0, 2).
    /// Sizing goes back to 1 on each axis, which also undoes mirroring.
    /// </summary>
    private void Reset() => Change(FormOnReset ?? (f => _editing.Tool switch
    {
        EditTools.Move => f with { Place = f.Place with { Y = Floor(f.Place) } },
        EditTools.Turn => f with { Turn = Quaternion.Identity },
        _ => f with { Size = Vector3.One },
    }));

    private void Open(Func<Widget> make)
    {
        // Data keeps the method that filled the panel. The same button therefore closes it, while
        // the other one swaps the content and leaves it open.
        bool isOpen = Choice.Visible && make.Method.Equals(Choice.Data);
        (Choice.Visible, Choice.Data) = (!isOpen, make.Method);
        // Made anew at each opening, so that it fits the thing chosen now.
        Choice.Children.Set(isOpen ? [] : [make()]);
    }

    private ScrollList Patterns()
    {
        var list = new ScrollList { Name = "patterns", CellWidth = 64f, RowHeight = 64f, Gap = 6f, Height = 280f };
        // The leading null is the plain look and takes the pattern off. It is the only tile if
        // nothing is chosen.
        list.Show<Pattern?>([null, .. _editing.Chosen?.Patterns ?? []], p => new Button("", () => Change(f => f with { Pattern = p }), Roles.Tile)
        {
            Name = p?.Key ?? "own-look",
            Tip = p?.Title ?? "Plain",
            Padding = 4f,
            Children = { p is null ? new Icon("close", 24f) : new Image(p.Texture) { Radius = 8f, Fit = Fit.Cover } },
        });
        return list;
    }

    private Column AnyColor()
    {
        // Shows the thing's colour without picking it, so that opening the panel does not recolour
        // anything. A thing without a colour leaves the picker at its last value.
        _picker.SetSilently(_editing.Chosen?.Form.Color ?? _picker.Value);
        ShowKept();
        return new Column { Gap = 8f, Children = { _picker, _keptColors } };
    }

    /// <summary>
    /// Called again after each Keep, as the buttons hold the colours they were made with. An empty
    /// slot gives a disabled button with a white spot; names count from 1, so slot 0 is "kept 1".
    /// </summary>
    private void ShowKept() => _keptColors.Children.Set(
    [
        .. _memory.Colors.Select((c, i) => new Button("", () => Paint(c), Roles.Tile)
        {
            Name = $"kept {i + 1}", Enabled = c is not null, Padding = 4f, Children = { new ColorSpot(c ?? Color.White) { Width = 26f, Height = 26f } },
        }),
        new Button("Keep", () =>
        {
            _memory.KeepColor(_picker.Value);
            ShowKept();
        }, Roles.Quiet, "save") { Name = "keep-color", Tip = "Keep this colour for later", Padding = 6f },
    ]);

    /// <summary>
    /// Null gives the thing its own colours. The picker cannot show that and keeps its value.
    /// </summary>
    private void Paint(Color? color)
    {
        _editing.Paint(color);
        _picker.SetSilently(color ?? _picker.Value);
    }

    /// <summary>
    /// Data is what Follow compares with the thing's colour. The click goes through _edit and so
    /// returns the focus to the handles, unlike the kept colours, which call Paint directly.
    /// </summary>
    private Button Swatch(Color? color) => new("", () => _edit(() => Paint(color)), Roles.Tile)
    {
        Data = color,
        Name = color?.ToHex() ?? "own-colors",
        Tip = color is null ? "Its own colours" : null,
        Padding = 4f,
        Children = { color is { } c ? new ColorSpot(c) { Width = 22f, Height = 22f } : new Icon("close", 22f) },
    };
}
