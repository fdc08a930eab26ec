using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Game.Poses;

namespace Kobura.Game.Builder;

public sealed partial class BuilderScreen
{
    private const float Edge = 16f;
    private const float PanelWidth = 250f;

    private static readonly (EditTools Tool, string Icon, string Text)[] Tools =
        [(EditTools.Move, "move", "Move"), (EditTools.Turn, "refresh", "Turn"), (EditTools.Size, "resize", "Size")];

    private static readonly Color[] Colors =
        [Palette.Red, Palette.Coral, Palette.Mustard, Palette.LeafLight, Palette.Teal, Palette.Sky, Palette.RoofBlue, Palette.Rose, Palette.WoodDark, Palette.Asphalt];

    private readonly Tabs _tabs = new();
    private readonly Label _title = new("", Roles.Heading) { Grow = 1f, Wrap = false };
    private readonly Widget _page = new() { Grow = 1f };
    private readonly Label _count = new("", Roles.Caption) { Wrap = false, Grow = 1f };
    private readonly Button _undo = new("", null, Roles.Quiet, "undo") { Name = "undo", Tip = "Undo (Ctrl+Z)", Padding = 8f };
    private readonly Button _redo = new("", null, Roles.Quiet, "redo") { Name = "redo", Tip = "Redo (Ctrl+Y)", Padding = 8f };
    private readonly Panel _bar = new() { Name = "edit-bar", Role = Roles.Hud, Anchor = Anchor.Bottom, Margin = new Edges(PanelWidth, 0f, 0f, Edge), Padding = new Edges(12f, 8f) };
    private readonly Label _name = new() { Name = "chosen", Bold = true, Wrap = false };
    private readonly Button _photo = new("Photo", null, Roles.Quiet, "picture") { Name = "choose-photo", Tip = "Choose the photo in the frame" };
    private readonly Button _pattern = new("Pattern", null, Roles.Quiet, "grid") { Name = "choose-pattern", Tip = "Lay a pattern on it" };
    private readonly Panel _choice = new() { Name = "choice", Role = Roles.Hud, Anchor = Anchor.BottomRight, Margin = new Edges(0f, 0f, Edge, 170f), Width = 260f, Padding = 12f, Visible = false };
    private readonly ColorPicker _picker = new();
    private readonly Row _kept = new() { Gap = 6f };
    private readonly List<Button> _tools = [];
    private readonly List<Button> _steps = [];
    private readonly List<Button> _colors = [];

    private IReadOnlyList<BuilderPage> _pages = [];

    protected override IEnumerable<Widget> Panels()
    {
        (_undo.Clicked, _redo.Clicked) = (() => Edit(Editing.Undo), () => Edit(Editing.Redo));
        _tools.AddRange(Tools.Select(t => new Button(t.Text, () => Edit(() => Editing.Use(t.Tool)), Roles.Quiet, t.Icon) { Name = t.Text, Data = t.Tool }));
        _steps.AddRange(EditStep.All.Select(s => new Button(s.Text, () => Edit(() => Editing.Step = s), Roles.Tab) { Name = s.Text, Data = s, Tip = "How far one step goes" }));
        _colors.Add(Swatch(null));
        _colors.AddRange(Colors.Select(static c => (Color?)c).Select(Swatch));
        (_photo.Clicked, _pattern.Clicked) = (ChoosePhoto, () => Open(Patterns));
        _picker.Changed = color => _wanted = color;
        _bar.Children.Add(new Column
        {
            Gap = 4f,
            Children =
            {
                new Row
                {
                    Gap = 4f,
                    Across = Align.Center,
                    Children = { _name, _pattern, _photo, new Widget { Grow = 1f, MinWidth = 16f }, new Panel { Role = Roles.TabBar, Children = { new Row { Gap = 2f, Children = { _steps } } } } },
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
                        new Widget { Width = 8f, Grow = 1f },
                        Small("place", "here", "To my feet", MoveHere),
                        Small("mirror", "mirror", "Mirror it", Mirror),
                        Small("copy", "copy", "One more beside it", Copy),
                        Small("trash", "remove", "Take away (Del)", Remove),
                    },
                },
                new Row { Gap = 4f, Children = { _colors, Small("paint", "any-color", "Any colour", () => Open(AnyColor)) } },
            },
        });
        _pages = [.. Doors.All<BuilderPage>().Where(p => p.IsShown(this))];
        foreach (var page in _pages)
        {
            var tab = _tabs.Add("", page.Icon);
            (tab.Name, tab.Tip, tab.Padding) = (page.Title, page.Title, 7f);
        }

        _tabs.Changed = ShowPage;
        return
        [
            new Panel
            {
                Anchor = new Anchor(Align.Start, Align.Stretch),
                Margin = Edge,
                Width = PanelWidth,
                Padding = 14f,
                Children =
                {
                    new Column
                    {
                        Gap = 8f,
                        Children =
                        {
                            new Row { Across = Align.Center, Children = { _title, new Button("", Close, Roles.Quiet, "close") { Name = "close", Tip = "Done", Padding = 6f, IsAside = true } } },
                            _tabs,
                            _page,
                            new Row { Gap = 2f, Across = Align.Center, Children = { _count, Small("eye", "view", "From above, or on foot", TurnView), _undo, _redo } },
                        },
                    },
                },
            },
            _choice,
            _bar,
        ];
    }

    protected override void ShowChosen()
    {
        _bar.Visible = Editing.Chosen is EditedThing && Interface.Screen<SideMenu>() is null;
        _choice.Visible &= _bar.Visible;
        (_undo.Enabled, _redo.Enabled) = (Editing.CanUndo, Editing.CanRedo);
        _count.Text = $"{Ground?.Things.Count ?? 0} of {PlacedThings.Most}";
        if (Chosen is { } thing && Editing.Chosen is { } it)
        {
            _name.Text = thing.Kind.Text;
            _pattern.Visible = thing.Kind.Variants.Count > 0;
            _photo.Visible = Ground?.Shown(thing.Id)?.Get<FramedPhoto>() is not null;
            _tools.ForEach(b => b.Selected = Editing.Tool.Equals(b.Data));
            _steps.ForEach(b => b.Selected = Editing.Step.Equals(b.Data));
            _colors.ForEach(b => b.Selected = Equals(it.Form.Color, b.Data));
        }
    }

    private void ShowPage(int index)
    {
        Changed = null;
        _title.Text = _pages[index].Title;
        _page.Children.Set([_pages[index].Make(this)]);
    }

    /// <summary>Opens what there is to choose from beside the bar, or closes it.</summary>
    private void Open(Func<Widget> make)
    {
        AudioManagerArchive.Instance.playAudioClick();
        bool isOpen = _choice.Visible && make.Method.Equals(_choice.Data);
        (_choice.Visible, _choice.Data) = (!isOpen, make.Method);
        _choice.Children.Set(isOpen ? [] : [make()]);
    }

    private Widget Patterns()
    {
        var list = new ScrollList { Name = "patterns", CellWidth = 64f, RowHeight = 64f, Gap = 6f, Height = 280f };
        list.Show<Pattern?>([null, .. Chosen?.Kind.Variants ?? []], p => new Button("", () => Change(t => t with { Pattern = p }), Roles.Tile)
        {
            Name = p?.Key ?? "own-look",
            Tip = p?.Text ?? "Plain",
            Padding = 4f,
            Children = { p is null ? new Icon("close", 24f) : new Image(p.Texture) { Radius = 8f, Fit = Fit.Cover } },
        });
        return list;
    }

    private Widget AnyColor()
    {
        _picker.SetSilently(Editing.Chosen?.Form.Color ?? _picker.Value);
        ShowKept();
        return new Column { Gap = 8f, Children = { _picker, _kept } };
    }

    private void ShowKept() => _kept.Children.Set(
    [
        .. Memory.Colors.Select((c, i) => new Button("", () => Paint(c), Roles.Tile) { Name = $"kept {i + 1}", Enabled = c is not null, Padding = 4f, Children = { new ColorSpot(c ?? Color.White) { Width = 26f, Height = 26f } } }),
        new Button("Keep", () =>
        {
            Memory.Keep(_picker.Value);
            ShowKept();
        }, Roles.Quiet, "save") { Name = "keep-color", Tip = "Keep this colour for later" },
    ]);

    private void Paint(Color? color)
    {
        Editing.Paint(color);
        _picker.SetSilently(color ?? _picker.Value);
    }

    private Button Small(string icon, string name, string tip, Action act) => new("", () => Edit(act), Roles.Quiet, icon) { Name = name, Tip = tip, Padding = 8f };

    private Button Swatch(Color? color) => new("", () => Edit(() => Paint(color)), Roles.Tile)
    {
        Data = color,
        Name = color?.ToHex() ?? "own-colors",
        Tip = color is null ? "Its own colours" : null,
        Padding = 4f,
        Children = { color is { } c ? new ColorSpot(c) { Width = 22f, Height = 22f } : new Icon("close", 22f) },
    };
}
