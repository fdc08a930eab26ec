using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Interface.Lists;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Game.Poses;

namespace Kobura.Game.Builder;

public sealed partial class BuilderScreen
{
    private const float Edge = 16f;
    private const float PictureHeight = 66f;

    private static readonly (EditTools Tool, string Icon, string Text)[] Tools =
        [(EditTools.Move, "move", "Move"), (EditTools.Turn, "refresh", "Turn"), (EditTools.Size, "resize", "Size")];

    private static readonly Color[] Colors =
        [Palette.Red, Palette.Coral, Palette.Mustard, Palette.LeafLight, Palette.Teal, Palette.Sky, Palette.RoofBlue, Palette.Rose, Palette.WoodDark, Palette.Asphalt];

    private readonly ScrollList _kinds = new() { Name = "kinds", CellWidth = 100f, RowHeight = PictureHeight + 38f, Gap = 8f, Grow = 1f };
    private readonly Label _count = new("", Roles.Caption) { Wrap = false, Grow = 1f };
    private readonly Button _undo = new("", null, Roles.Quiet, "undo") { Name = "undo", Tip = "Undo (Ctrl+Z)", Padding = 8f };
    private readonly Button _redo = new("", null, Roles.Quiet, "redo") { Name = "redo", Tip = "Redo (Ctrl+Y)", Padding = 8f };
    private readonly Panel _bar = new() { Name = "edit-bar", Role = Roles.Hud, Anchor = Anchor.Bottom, Margin = new Edges(250f, 0f, 0f, Edge), Padding = new Edges(12f, 8f) };
    private readonly Label _name = new() { Name = "chosen", Bold = true, Wrap = false };
    private readonly Button _photo = new("Photo", null, Roles.Quiet, "picture") { Name = "choose-photo", Tip = "Choose the photo in the frame" };
    private readonly List<Button> _tools = [];
    private readonly List<Button> _steps = [];
    private readonly List<Button> _colors = [];

    protected override IEnumerable<Widget> Panels()
    {
        (_undo.Clicked, _redo.Clicked) = (() => Edit(Editing.Undo), () => Edit(Editing.Redo));
        _tools.AddRange(Tools.Select(t => new Button(t.Text, () => Edit(() => Editing.Use(t.Tool)), Roles.Quiet, t.Icon) { Name = t.Text, Data = t.Tool }));
        _steps.AddRange(EditStep.All.Select(s => new Button(s.Text, () => Edit(() => Editing.Step = s), Roles.Tab) { Name = s.Text, Data = s, Tip = "How far one step goes" }));
        _colors.Add(Swatch(null));
        _colors.AddRange(Colors.Select(static c => (Color?)c).Select(Swatch));
        _photo.Clicked = ChoosePhoto;
        var remove = new Button("", Remove, Roles.Quiet, "trash") { Name = "remove", Tip = "Take away (Del)", Padding = 8f };
        _bar.Children.Add(new Column
        {
            Gap = 4f,
            Children =
            {
                new Row { Gap = 4f, Children = { _name, _photo, new Widget { Grow = 1f, MinWidth = 16f }, new Panel { Role = Roles.TabBar, Children = { new Row { Gap = 2f, Children = { _steps } } } } } },
                new Row { Gap = 4f, Children = { _tools, new Widget { Width = 8f }, _colors, new Widget { Width = 8f }, remove } },
            },
        });
        return
        [
            new Panel
            {
                Anchor = new Anchor(Align.Start, Align.Stretch),
                Margin = Edge,
                Width = 250f,
                Padding = 14f,
                Children =
                {
                    new Column
                    {
                        Gap = 10f,
                        Children =
                        {
                            new Row { Children = { new Label("Place things", Roles.Heading) { Grow = 1f, Wrap = false }, new Button("", Close, Roles.Quiet, "close") { Name = "close", Tip = "Done", Padding = 6f, IsAside = true } } },
                            _kinds,
                            new Row { Gap = 2f, Children = { _count, _undo, _redo } },
                        },
                    },
                },
            },
            _bar,
        ];
    }

    protected override void ShowChosen()
    {
        _bar.Visible = Editing.Chosen is EditedThing && Interface.Screen<SideMenu>() is null;
        (_undo.Enabled, _redo.Enabled) = (Editing.CanUndo, Editing.CanRedo);
        _count.Text = $"{Ground?.Things.Count ?? 0} of {PlacedThings.Most}";
        if (Editing.Chosen is EditedThing { Exists: true } it)
        {
            _name.Text = it.Ground.Things[it.Id]!.Kind.Text;
            _photo.Visible = it.Ground.Shown(it.Id)?.Get<FramedPhoto>() is not null;
            _tools.ForEach(b => b.Selected = Editing.Tool.Equals(b.Data));
            _steps.ForEach(b => b.Selected = Editing.Step.Equals(b.Data));
            _colors.ForEach(b => b.Selected = Equals(it.Form.Color, b.Data));
        }
    }

    private Button Swatch(Color? color) => new("", () => Edit(() => Editing.Paint(color)), Roles.Tile)
    {
        Data = color,
        Name = color?.ToHex() ?? "own-colors",
        Tip = color is null ? "Its own colours" : null,
        Padding = 4f,
        Children = { color is { } c ? new ColorSpot(c) { Width = 22f, Height = 22f } : new Icon("close", 22f) },
    };

    private Button Card(ThingKind kind) => new("", () => Add(kind), Roles.Tile)
    {
        Name = kind.Name,
        Padding = 6f,
        Children =
        {
            new Column
            {
                Gap = 2f,
                Children =
                {
                    new PlaceImage(ThingPictures.Of(kind)) { Height = PictureHeight, Fit = Fit.Cover, Radius = 10f },
                    new Label(kind.Text) { Wrap = false, TextSize = 13f, TextAlign = Align.Center },
                },
            },
        },
    };
}
