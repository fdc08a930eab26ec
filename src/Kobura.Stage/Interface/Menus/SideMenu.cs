/*
 * Slides a panel in from the right and looks after what goes with it: the camera's view, the room
 * for notices, the focus and the way back to an earlier page. Open and OpenTab create the panel by
 * its entry, and Build gets the content from the subclass. OnShown closes the other side menus,
 * and OnHidden restores the camera and the notices only if no side menu is left. A later page
 * keeps its entry, the earlier page's scroll offset and the focused row's name, from which GoBack
 * rebuilds the earlier page. OnFrame runs the slide and repairs a lost focus.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Stage.Interface;

/// <summary>A panel at the right of the start menu or of a map. Opening one closes the others.</summary>
public abstract class SideMenu : Screen
{
    private const float UsualWidth = 452f;

    protected const float MostFullHeightWidth = 620f;

    private const int MostTabsPerRow = 4;

    private const float SlideSeconds = 0.2f;

    private const float PanelMargin = 24f;

    internal const float ReservedWidth = MostFullHeightWidth + PanelMargin;

    private const float ZoomStepsPerClick = 2f, MoveUnitsPerClick = 60f;

    private readonly Button _standStillButton = new("", null, Roles.Button, "pause") { Name = "stand-still", Tip = "Stand still, or move", Padding = 8f };
    private float _shownShare;
    /// <summary>
    /// Null on an entry's first page. On a later page it is the entry to return to.
    /// </summary>
    private MenuDoor? _returnDoor;
    /// <summary>
    /// Opens the page before this one, including that page's own way back.
    /// </summary>
    private Action? _reopenPrevious;
    /// <summary>
    /// The widget that had the focus before the first panel opened. Pages hand it on, so that
    /// closing a later one still leads back to it.
    /// </summary>
    private Widget? _focusOnClose;

    /// <summary>
    /// The close or back button, which holds the focus until the content has a widget that can take
    /// it.
    /// </summary>
    private Widget? _focusWhileLoading;

    /// <summary>
    /// Kept for the case that a rebuilt list removes the focused widget: the one nearest to this
    /// centre then gets the focus.
    /// </summary>
    private Widget? _lastFocus;
    private Vector2 _lastFocusCenter;

    /// <summary>
    /// State of the page that opened this one, put back by GoBack.
    /// </summary>
    private float _previousScroll;
    private string _previousRowName = "";

    public override ScreenKind Kind => ScreenKind.Side;

    /// <summary>
    /// A later page has the entry of its first page, so that choosing this entry again is
    /// recognised in Open.
    /// </summary>
    internal MenuDoor? Door { get; private set; }

    protected abstract string Title { get; }

    protected abstract string Icon { get; }

    protected virtual float PanelWidth => UsualWidth;

    /// <summary>Whether the content is always short, so that the panel can end below it.</summary>
    protected virtual bool IsShort => false;

    /// <summary>Whether the content needs the window's full height. Such a panel is at most <see cref="MostFullHeightWidth"/> wide.</summary>
    protected virtual bool IsHigh => false;

    /// <summary>Whether the content needs much room. Many tabs then shrink to one row of icons.</summary>
    protected virtual bool IsCrowded => false;

    /// <summary>The widget that gets the focus when the panel opens, even if the player uses the mouse.</summary>
    protected virtual Widget? First => null;

    protected virtual string View => "DEFAULT";

    protected virtual IReadOnlyList<(string View, string Icon, string Tip)> Views => [];

    protected static IReadOnlyList<(string View, string Icon, string Tip)> ViewsOfClothes { get; } =
        [("FACE", "smile", "Face"), ("UNIFORM", "shirt", "Clothes"), ("SHOES", "shoe", "Shoes"), ("FAR", "person", "From afar")];

    private Edges StartMenuEdges => Interface.Screen<HomeScreen>()?.Taken ?? default;

    /// <summary>
    /// A panel wider than usual ends above the home screen's lower controls: a strip of 100 units
    /// gives a margin of 112. Others reach down to the usual margin.
    /// </summary>
    private float BottomMargin => PanelWidth > UsualWidth && !IsHigh ? MathF.Max(PanelMargin, StartMenuEdges.Bottom + (PanelMargin / 2f)) : PanelMargin;

    private CameraManagerStoryMode? Camera => World.Find("CameraManagerStoryMode")?.Get<CameraManagerStoryMode>();

    /// <summary>Called when the player comes back to this panel from a later page.</summary>
    protected internal Action? Reopen { get; set; }

    protected Frame Frame { get; private set; } = null!;

    private ScrollView? List => Frame.Body.Tree().OfType<ScrollView>().FirstOrDefault();

    /// <summary>If the entry's panel is open already, closes it or returns to its first page.</summary>
    internal static void Open(World world, MenuDoor door, SideMenu? from = null)
    {
        // Read before the new panel opens, since opening can move the focus.
        string row = world.Interface.Focused?.Name ?? "";
        if (from is null && world.Interface.Screen<SideMenu>() is { } open && open.Door == door)
        {
            if (open._returnDoor is null)
            {
                open.Close();
            }
            else
            {
                open.GoBack(null);
            }
        }
        else if (OpenScreen(world, door) is { } opened)
        {
            (opened.Door, opened.Reopen) = (from?.Door ?? door, () => Open(world, door, from));
            // Replaces the opener that OpenScreen has stored, which was a widget of the earlier
            // page, by the one from before the first panel.
            if (from is not null)
            {
                (opened._focusOnClose, opened._previousScroll, opened._previousRowName, opened._reopenPrevious) = (from._focusOnClose, from.List?.Offset ?? 0f, row, from.Reopen);
                opened.AddBack(opened.Door);
            }
        }
    }

    /// <summary>
    /// Reopen repeats this call with the same entries, so that coming back from a later page shows
    /// the tabs again.
    /// </summary>
    internal static void OpenTab(World world, MenuDoor door, IReadOnlyList<MenuDoor> doors, Action<MenuDoor> chosen)
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        if (OpenScreen(world, door) is { } opened)
        {
            (opened.Door, opened.Reopen) = (door, () => OpenTab(world, door, doors, chosen));
            if (doors.Count > 1)
            {
                opened.AddTabs(door, doors, chosen);
            }
        }
    }

    private static SideMenu? OpenScreen(World world, MenuDoor door)
    {
        var opener = world.Interface.Focused;
        // A screen of another kind is opened too, but gets no tabs, back button or focus from
        // here.
        if (world.Interface.Open(door.Screen) is not SideMenu opened)
        {
            return null;
        }

        // A player with the mouse gets no focus here, only through First below.
        if (world.Interface.ShowsFocus || world.Input.UsesGamepad)
        {
            opened._focusOnClose = world.Interface.ShowsFocus ? opener : null;
            opened._focusWhileLoading = opened.FirstInBody() is null ? opened.Frame.Find("close") : null;
            if ((opened._focusWhileLoading ?? opened.FirstInBody()) is { } first)
            {
                world.Interface.FocusByKey(first);
            }
        }

        opened.First?.Focus();

        return opened;
    }

    protected sealed override Widget Build()
    {
        // Set before Content runs, so that subclasses can use the frame there.
        Frame = new Frame(Title, Leave, Icon)
        {
            Anchor = IsShort ? Anchor.TopRight : Anchor.RightEdge, Margin = new Edges(PanelMargin, PanelMargin, PanelMargin, BottomMargin), Width = PanelWidth,
            Padding = new Edges(24f, 16f, 24f, 24f),
        };
        Frame.Body.Children.Add(Content());
        return Views.Count == 0 ? Frame : new Widget { Children = { Frame, ViewButtons() } };
    }

    protected abstract Widget Content();

    protected override void OnShown()
    {
        // Works on a copy, since closing a screen can change the list that is being read.
        foreach (var other in Interface.Screens.OfType<SideMenu>().Where(s => s != this).ToArray())
        {
            other.Close();
        }

        _shownShare = 0f;
        Slide();
        // Keeps notices clear of the panel, and of the logo if a home screen is open.
        Interface.NoticeMargin = new Edges(Interface.Screen<HomeScreen>() is null ? 0f : HomeScreen.LogoAreaWidth, 0f, PanelWidth + PanelMargin, 0f);
        Look(View);
    }

    protected override void OnHidden()
    {
        // The focus goes back only if nothing else has taken it and the widget is still shown.
        if (_focusOnClose is { IsShown: true } && Interface.Focused is null)
        {
            _focusOnClose.Focus();
        }

        StandStill(false);
        // If another side menu has replaced this one, the margin and the view are already that
        // menu's and must stay.
        if (!Interface.Screens.OfType<SideMenu>().Any())
        {
            INoticeFrame.RestoreNoticeMargin(Interface);
            // Must come before the view is reset, since a locked camera ignores it.
            Camera?.IsLocked = false;
            CameraManagerStoryMode.Show(World, "DEFAULT");
        }
    }

    protected override void OnBack() => GoBack(_reopenPrevious);

    /// <param name="to">Opens the previous page; null opens the entry's first page.</param>
    private void GoBack(Action? to)
    {
        // The panel must be closed before the entry is opened. Open would otherwise find it with
        // the same Door and call GoBack again.
        Leave();
        if (_returnDoor is not null)
        {
            (to ?? (() => Open(World, _returnDoor)))();
            if (Interface.Screen<SideMenu>() is { } menu)
            {
                menu._focusOnClose = _focusOnClose;
                // Rows exist only after a layout. One is needed before the offset is set, and
                // another before the row is looked up at that offset.
                Interface.Layout();
                menu.List?.Offset = _previousScroll;
                Interface.Layout();
                if (Interface.ShowsFocus && _previousRowName.Length > 0)
                {
                    menu.Frame.Body.Find(_previousRowName)?.Focus();
                }
            }
        }
    }

    protected override void OnFrame(float seconds)
    {
        KeepFocus();
        if (_shownShare < 1f)
        {
            _shownShare = MathF.Min(1f, _shownShare + (World.Time.RealDelta / SlideSeconds));
            Slide();
        }
    }

    private IEnumerable<Widget> FocusableWidgets() => Frame.Body.Tree().Where(static w => w.CanFocus && w.IsUsable && w.IsShown);

    /// <summary>
    /// Prefers the subclass's FirstFocus, then the first widget that isn't secondary, then whatever
    /// can take the focus.
    /// </summary>
    private Widget? FirstInBody() => FocusableWidgets().FirstOrDefault(w => w == FirstFocus) ?? FocusableWidgets().FirstOrDefault(static w => !w.IsSecondary) ?? FocusableWidgets().FirstOrDefault();

    private void KeepFocus()
    {
        var focused = Interface.Focused;
        bool waits = focused is not null && focused == _focusWhileLoading;
        if (!Interface.ShowsFocus || Interface.Top != this)
        {
            return;
        }

        // The rows of a rebuilt list exist only after the layout.
        Interface.Layout();
        // Remembers the focused widget if it is in this panel. Without a focus, a replacement is
        // sought only if the remembered widget is no longer shown; while the content loads, its
        // first usable widget takes over from the waiting button.
        if (focused is not null && !waits)
        {
            (_lastFocus, _lastFocusCenter) = (focused.Screen == this ? focused : null, focused.Area.Center);
        }
        else if ((waits ? FirstInBody() : _lastFocus is { IsShown: false } ? FocusableWidgets().MinBy(w => Vector2.DistanceSquared(w.Area.Center, _lastFocusCenter)) : null) is { } next)
        {
            _focusWhileLoading = null;
            next.Focus();
        }
    }

    private void StandStill(bool isStill)
    {
        // The button's Selected is the state. An unchanged state leaves the animator's speed
        // alone, and without an avatar the button stays as it is.
        if (isStill != _standStillButton.Selected && World.First<TurnsToCamera>()?.Object.Get<Animator>() is { } body)
        {
            (_standStillButton.Selected, body.Speed) = (isStill, isStill ? 0f : 1f);
        }
    }

    private Widget ViewButtons()
    {
        var buttons = new Row { Gap = 6f, Anchor = Anchor.Bottom };
        foreach (var (view, icon, tip) in Views)
        {
            buttons.Children.Add(new Button("", () => Look(view), Roles.Button, icon) { Name = "view-" + view, Tip = tip, Padding = 8f });
        }

        Add("view-nearer", "plus", "Nearer", static c => c.Zoom(ZoomStepsPerClick));
        Add("view-further", "minus", "Further", static c => c.Zoom(-ZoomStepsPerClick));
        Add("view-higher", "up", "Higher", static c => c.Move(new(0f, MoveUnitsPerClick)));
        Add("view-lower", "down", "Lower", static c => c.Move(new(0f, -MoveUnitsPerClick)));
        var hold = new Button("", null, Roles.Button, "lock") { Name = "hold-view", Tip = "Hold the view", Padding = 8f, Selected = Camera is { IsLocked: true } };
        // Shows the state after the switch; without a camera it stays unselected.
        hold.Clicked = () => hold.Selected = Camera is { } camera && (camera.IsLocked = !camera.IsLocked);
        buttons.Children.Add(new Button("", () => World.First<TurnsToCamera>()?.Turn(45f), Roles.Button, "refresh")
        {
            Name = "turn-avatar", Tip = "Turn round", Padding = 8f,
        });
        buttons.Children.Add(hold);
        _standStillButton.Clicked = () => StandStill(!_standStillButton.Selected);
        buttons.Children.Add(_standStillButton);
        // Keeps the buttons between the home screen's left controls and the panel.
        return new Widget { Margin = new Edges(StartMenuEdges.Left, PanelMargin, PanelWidth + PanelMargin, PanelMargin + StartMenuEdges.Bottom), Children = { buttons } };

        void Add(string name, string icon, string tip, Action<CameraManagerStoryMode> act) => buttons.Children.Add(new Button("", () =>
        {
            // Looks the camera up at each click, and does nothing if there is none.
            if (Camera is { } camera)
            {
                act(camera);
            }
        }, Roles.Button, icon)
        {
            Name = name, Tip = tip, Padding = 8f,
        });
    }

    private void AddTabs(MenuDoor door, IReadOnlyList<MenuDoor> doors, Action<MenuDoor> chosen)
    {
        // Rounds up, and only tells one row from several: 5 tabs give (5 + 3) / 4 = 2. A panel of
        // the usual width then puts three in a row, a wider one four.
        int rows = IsCrowded ? 1 : (doors.Count + MostTabsPerRow - 1) / MostTabsPerRow;
        bool isBare = IsCrowded && doors.Count > MostTabsPerRow;
        int across = rows == 1 ? doors.Count : PanelWidth > UsualWidth ? MostTabsPerRow : MostTabsPerRow - 1;
        var tabs = new Grid { Name = "doors", Columns = across, Gap = 2f };
        foreach (var each in doors)
        {
            tabs.Children.Add(new Button(isBare ? "" : each.Title, () => Choose(each), Roles.Tab, each.Icon)
            {
                Name = "tab-" + each.Screen,
                Tip = isBare ? each.Title : each.Caption.Length > 0 ? each.Caption : null,
                Selected = each == door,
                HasIconAbove = rows == 1 && !isBare,
                IconSize = rows == 1 ? 18f : 16f,
                TextSize = 12f,
                Padding = new Edges(2f, 4f),
            });
        }

        Frame.TitleRow.Parent!.Children.Insert(1, new Panel { Role = Roles.TabBar, Children = { tabs } });

        void Choose(MenuDoor each)
        {
            // A click on the open tab does nothing, so the panel isn't built again.
            if (each != door)
            {
                chosen(each);
            }
        }
    }

    private void AddBack(MenuDoor? to)
    {
        _returnDoor = to;
        var button = new Button("", OnBack, Roles.Quiet, "back") { Name = "back", Tip = "Back", Padding = 8f, Width = 40f, Margin = new Edges(-12f, 0f, -8f, 0f) };
        Frame.TitleRow.Children.Insert(0, button);

        // Without a shown focus only First counts. If there is no widget to take the focus yet,
        // the back button holds it and KeepFocus passes it on later.
        var first = First ?? (Interface.ShowsFocus ? FirstInBody() : null);
        _focusWhileLoading = first is null ? button : null;
        (first ?? button).Focus();
    }

    protected virtual void Look(string view)
    {
        // Half of this is the middle of the area between the home screen's left controls and the
        // panel. With 100 units at the left, a window of 1920 and a panel of 452, it is 1544, so
        // the target stands at 0.40 of the width.
        float free = StartMenuEdges.Left + Interface.Size.X - PanelWidth - PanelMargin;
        CameraManagerStoryMode.Show(World, view, free / 2f / Interface.Size.X);
    }

    private void Leave()
    {
        Close();
    }

    private void Slide()
    {
        // Squaring makes the slide fast at first and slow at its end: halfway, the panel is 12
        // units from its place and has an opacity of 0.75.
        float left = (1f - _shownShare) * (1f - _shownShare);
        Frame.Shift = new Vector2(left * 48f, 0f);
        Frame.Opacity = 1f - left;
    }
}
