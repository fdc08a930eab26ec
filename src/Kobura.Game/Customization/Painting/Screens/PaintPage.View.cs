/*
 * Builds the page's widgets and keeps them in step with the state in the other half of the class.
 * Build runs once from the constructor and connects tabs, board, tools and colours to their
 * handlers. ShowAreas is the place where the chosen tab becomes the sheet's Area, so it has to run
 * after a change of sheet, tab or outfit. Describe marks the chosen tool and colour and enables
 * Undo; it has to run when one of these changes.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Customization.Painting;

internal sealed partial class PaintPage
{
    private static readonly Color[] Colors =
        [.. "#FFFFFF #2D2C3A #DB4A48 #F39A4B #FFD05E #56A368 #3B9A9C #4F82D8 #8A63C9 #F6A9BE".Split(' ').Select(Color.FromHex)];

    /// <summary>
    /// Describe matches this table to the buttons by index. An empty motif means that the tool
    /// alone decides whether its button is selected.
    /// </summary>
    private static readonly (PaintTool Tool, string Motif, string Icon, string Tip)[] Tools =
    [
        (PaintTool.Brush, "", "pencil", "Brush"), (PaintTool.Pour, "", "paint", "Dye what has one colour"), (PaintTool.Stamp, "heart", "heart", "Hearts"),
        (PaintTool.Stamp, "star", "star", "Stars"), (PaintTool.Stamp, "flower", "flower", "Flowers"), (PaintTool.Wipe, "", "minus", "Wipe off"),
    ];

    /// <summary>
    /// The tabs follow PaintedPart.All, as the index is used to look up the part; the area tabs
    /// depend on ClothMaterial.All in the same way.
    /// </summary>
    private readonly Tabs _parts = new(PaintedPart.All.Select(static p => p.Name)) { Name = "parts" };
    private readonly Tabs _areas = new(ClothMaterial.All.Select(static a => a.Name)) { Name = "areas" };
    private readonly PaintBoard _board = new() { Name = "board", Grow = 1f };
    private readonly Row _tools = new() { Gap = 4f };
    private readonly WrapRow _colors = new() { Gap = 3f };
    private readonly ColorPicker _picker = new() { Name = "picker", Visible = false };
    private readonly Button _undo = new("", null, Roles.Quiet, "undo") { Name = "undo", Tip = "Undo", Padding = 7f };

    /// <summary>
    /// Needs _owner to be set already, because the note's text depends on the input of its world.
    /// </summary>
    private void Build()
    {
        Gap = 9f;
        _parts.Changed = _ =>
        {
            Open();
            PartChanged?.Invoke();
        };
        _areas.Changed = _ => ShowAreas();
        foreach (var area in _areas.Children)
        {
            (area.Padding, area.Grow) = (5f, 1f);
        }

        (_board.StrokeFinished, _board.StrokeChanged) = (FinishStroke, PreviewOnAvatar);
        // Cloth is stretched differently from place to place, so a stamp's height depends on where
        // it lands; eyes and hair need no correction.
        _board.StampHeightFactor = at => Part == PaintedPart.Clothes ? ClothArea.FlatAt(at.X, at.Y) : 1f;
        _undo.Clicked = Undo;
        foreach (var (tool, motif, icon, tip) in Tools)
        {
            _tools.Children.Add(new Button("", () => Take(tool, motif), Roles.Quiet, icon) { Name = "tool-" + icon, Tip = tip, Padding = 7f });
        }

        // Slider and undo come after the tool buttons, because Describe expects the first children
        // of this row to be the tools.
        _tools.Children.Add(new Slider(2f, 26f, _board.BrushRadius, size => _board.BrushRadius = size) { Name = "size", Tip = "Size", Grow = 1f });
        _tools.Children.Add(_undo);
        foreach (var color in Colors)
        {
            _colors.Children.Add(new ColorButton(color, () => Take(color)));
        }

        // Added after the colour buttons for the same reason: their indexes must equal those in
        // Colors.
        _colors.Children.Add(new Button("", () => _picker.Visible = !_picker.Visible, Roles.Quiet, "more") { Name = "more-colours", Tip = "More colours", Padding = 6f });
        _picker.Changed = Take;
        var note = new Label(_owner.World.Input.UsesGamepad ? "Painting takes a mouse." : "You can paint on the avatar itself, too.", Roles.Caption);
        foreach (var child in (Widget[])[_parts, _areas, _board, _tools, _colors, _picker, note])
        {
            Children.Add(child);
        }

        Children.Add(new Row
        {
            Gap = 8f,
            Children =
            {
                new Button("New", () => Open(""), Roles.Button, "plus") { Name = "new", Tip = "Begin a new one", Grow = 1f },
                new Button("", LoadOwnPicture, Roles.Button, "picture") { Name = "choose", Tip = "Take a picture of your own" },
                new Button("", SaveTemplate, Roles.Button, "download") { Name = "template", Tip = "Save the cloth as a picture, to paint it elsewhere" },
                new Button("", SavePicture, Roles.Button, "save") { Name = "save-picture", Tip = "Save the painting as a picture" },
                new Button("", TakeOff, Roles.Button, "close") { Name = "take-off", Tip = "Take it off" },
            },
        });
        Describe();
    }

    /// <summary>
    /// Changes the tool for the next stroke and leaves the colour alone. Tools without a motif
    /// clear the one chosen before.
    /// </summary>
    private void Take(PaintTool tool, string motif)
    {
        (_board.Tool, _board.Motif) = (tool, motif);
        Describe();
    }

    private void Take(Color color)
    {
        _board.Color = color;
        // Wiping uses no colour, so choosing one while wiping goes back to the brush; other tools
        // stay.
        _board.Tool = _board.Tool == PaintTool.Wipe ? PaintTool.Brush : _board.Tool;
        // Set silently, since the picker's Changed handler is this very method.
        _picker.SetSilently(color);
        Describe();
    }

    private void ShowAreaAt(Vector2 pixel)
    {
        var cut = new Cut(_outfit);
        int index = ClothMaterial.All.ToList().FindIndex(m => IsIn(cut.VisiblePixels(m.Area), pixel));
        // A pixel outside all areas gives -1 and leaves the tab as it is. An area already chosen
        // needs no redraw.
        if (index >= 0 && index != _areas.Index)
        {
            _areas.SetSilently(index);
            ShowAreas();
        }
    }

    private void ShowAreas()
    {
        _areas.Visible = Part == PaintedPart.Clothes;
        for (int i = 0; i < ClothMaterial.All.Count; i++)
        {
            _areas.Children[i].Visible = ClothMaterial.All[i].IsPartOf(_outfit);
        }

        // The chosen material may be missing from a newly loaded outfit. This must be settled
        // before the index is used for Area below.
        if (!_areas.Children[_areas.Index].Visible)
        {
            _areas.SetSilently(0);
        }

        // Clothes are limited to the visible pixels of one material, eyes and hair to the whole
        // picture. The board is shown afterwards, so that it sees the new Area.
        _sheet?.Area = _areas.Visible ? new Cut(_outfit).VisiblePixels(ClothMaterial.All[_areas.Index].Area) : (0, 0, Part.Width, Part.Height);
        _board.Show(_sheet);
    }

    private void Describe()
    {
        for (int i = 0; i < Tools.Length; i++)
        {
            ((Button)_tools.Children[i]).Selected = _board.Tool == Tools[i].Tool && (Tools[i].Motif.Length == 0 || _board.Motif == Tools[i].Motif);
        }

        for (int i = 0; i < Colors.Length; i++)
        {
            ((Button)_colors.Children[i]).Selected = _board.Color == Colors[i];
        }

        _undo.Enabled = _sheet is { CanUndo: true };
    }
}
