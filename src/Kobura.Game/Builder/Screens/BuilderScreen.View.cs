/*
 * Lays out the builder's screen and keeps it up to date. Panels creates the widgets, connects the
 * buttons and makes one tab for each page that applies. A change of tab leads to ShowPage, which
 * replaces the content of the page area, while ShowChosen sets what is visible, enabled and
 * counted. Panels has to run before the other two, as it creates the edit bar, the key legend and
 * the list of pages.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Game.UserContent.Worlds;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Builder;

public sealed partial class BuilderScreen
{
    /// <summary>
    /// The width also goes into the margin of the edit bar and the key legend, so changing it moves
    /// them too.
    /// </summary>
    private const float PanelMargin = 16f, PanelWidth = 250f;

    private readonly Tabs _tabs = new();
    private readonly Label _title = new("", Roles.Heading) { Grow = 1f, Wrap = false };
    private readonly Widget _page = new() { Grow = 1f };
    private readonly Label _count = new("", Roles.Caption) { Wrap = false, Grow = 1f, Tip = "Things that stand here, and how many can" };
    private readonly Label _notKept = new("This isn't kept: save it as a world of yours", Roles.Caption) { Name = "not-kept" };
    /// <summary>
    /// The action is null because a field initializer can't use instance members. Panels sets it,
    /// as for the other buttons made here.
    /// </summary>
    private readonly Button _undo = new("", null, Roles.Quiet, "undo") { Name = "undo", Tip = "Undo (Ctrl+Z)", Padding = 8f };
    private readonly Button _redo = new("", null, Roles.Quiet, "redo") { Name = "redo", Tip = "Redo (Ctrl+Y)", Padding = 8f };
    private readonly Button _photo = new("Photo", null, Roles.Quiet, "picture") { Name = "choose-photo", Tip = "Choose the photo in the frame" };
    private EditBar _bar = null!;
    private Panel _keys = null!;
    /// <summary>
    /// In the order of the tabs, so that a tab's index finds its page.
    /// </summary>
    private IReadOnlyList<BuilderPage> _pages = [];

    protected override IEnumerable<Widget> Panels()
    {
        (_undo.Clicked, _redo.Clicked) = (() => Edit(Editing.Undo), () => Edit(Editing.Redo));
        _photo.Clicked = ChoosePhoto;
        // Made before the key legend, which takes over its margin.
        _bar = new EditBar(World, Editing, Edit, [_photo],
        [
            Small("place", "here", "To my feet", MoveHere), Small("copy", "copy", "One more beside it", Copy), Small("trash", "remove", "Take away (Del)", Remove),
        ])
        {
            Margin = new Edges(PanelWidth, 0f, 0f, PanelMargin),
            Floor = FloorHeightBelow,
        };
        // The legend is chosen once, when the panels are made, by whether a gamepad is in use
        // then.
        _keys = new Panel
        {
            Name = "view-keys",
            Role = Roles.Hud,
            Anchor = Anchor.Bottom,
            Margin = _bar.Margin,
            Padding = new Edges(16f, 10f),
            Children =
            {
                World.Input.UsesGamepad ? new KeyLegend(
                    (["Left stick"], "Move the view"), (["Right stick"], "Look around"),
                    (new[] { Key.PadRightTrigger, Key.PadLeftTrigger }.Select(Controls.NameOf), "Nearer or farther"))
                : new KeyLegend(
                    (new[] { "WalkAhead", "WalkLeft", "WalkBack", "WalkRight" }.Select(Hint), "Move the view"),
                    (new[] { "Jump", "Crawl" }.Select(Hint), "Up and down"),
                    ([Hint("TurnView")], "Look around"),
                    (["Mouse wheel"], "Nearer or farther")),
            },
        };
        // Pages that don't apply are dropped before the tabs are made. Filtering later would shift
        // the indices that ShowPage gets.
        _pages = [.. Doors.All<BuilderPage>().Where(p => p.IsShown(this))];
        foreach (var page in _pages)
        {
            var tab = _tabs.Add("", page.Icon);
            (tab.Name, tab.Tip, tab.Padding) = (page.Title, page.Title, 7f);
        }

        // Set after the tabs are added, so nothing that Add raises can reach ShowPage before all
        // pages have a tab.
        _tabs.Changed = ShowPage;
        return
        [
            new Panel
            {
                Anchor = new Anchor(Align.Start, Align.Stretch),
                Margin = PanelMargin,
                Width = PanelWidth,
                Padding = 14f,
                Children =
                {
                    new Column
                    {
                        Gap = 8f,
                        Children =
                        {
                            new Row
                            {
                                Across = Align.Center,
                                Children =
                                {
                                    _title,
                                    new Button("", Close, Roles.Quiet, "close") { Name = "close", Tip = "Done", Padding = 6f, IsSecondary = true },
                                },
                            },
                            _tabs,
                            _page,
                            _notKept,
                            MakeLegend(),
                            new Row
                            {
                                Gap = 2f,
                                Across = Align.Center,
                                Children =
                                {
                                    _count, Small("door", "free", "Walk through walls, or no longer", ToggleCollisions),
                                    Small("eye", "view", "From above, or on foot", ToggleView), _undo, _redo,
                                },
                            },
                        },
                    },
                },
            },
            _bar.Choice,
            _bar,
            _keys,
        ];

        string Hint(string action) => Controls.Hint(World.Input, action);
    }

    protected override void ShowChosen()
    {
        // The bar needs a chosen thing and the key legend needs none, so the two never show
        // together in the place they share. An open side menu hides both.
        _bar.Visible = Editing.Chosen is EditedThing && Interface.Screen<SideMenu>() is null;
        // The legend explains only the view that _above stands for, and gives way when a HUD panel
        // has the focus.
        _keys.Visible = _above is not null && Editing.Chosen is null && Interface.FocusedHud is null && Interface.Screen<SideMenu>() is null;
        (_undo.Enabled, _redo.Enabled) = (Editing.CanUndo, Editing.CanRedo);
        _notKept.Visible = Ground?.IsForeign == true;
        // Without a ground the count is 0.
        _count.Text = $"{Ground?.Things.Count ?? 0}/{PlacedThings.MostThings}";
        // Only a thing whose object carries a FramedPhoto can get a photo. If nothing is chosen,
        // or the ground or object is missing, the button is hidden.
        _photo.Visible = Chosen is { } thing && Ground?.ObjectOf(thing.Id)?.Get<FramedPhoto>() is not null;
    }

    /// <summary>
    /// Makes the current page again, for when what it lists has changed.
    /// </summary>
    internal void Renew() => ShowPage(_tabs.Index);

    private void ShowPage(int index)
    {
        // Drops the handlers of the page that is going away. This comes before Make, or it would
        // also remove those that the new page adds.
        Changed = null;
        _title.Text = _pages[index].Title;
        // Pages are made anew on each visit, so their widgets keep no state between visits.
        _page.Children.Set([_pages[index].Make(this)]);
    }

    private Button Small(string icon, string name, string tip, Action act) => EditBar.Small(Edit, icon, name, tip, act);

    /// <summary>
    /// The ray starts 0.1 above the place, so a floor at exactly that height is still hit. If
    /// nothing is found within FloorSearchMetres, the height of the ground counts, or 0 without a
    /// ground.
    /// </summary>
    private float FloorHeightBelow(Vector3 place) =>
        World.Get<PhysicsWorld>().Raycast(place + (Vector3.UnitY * 0.1f), -Vector3.UnitY, out var floor, FloorSearchMetres) ? floor.Point.Y : Ground?.Transform.Position.Y ?? 0f;
}
