/*
 * Keeps the open screens in order and lays out and looks up their widgets. Show and Hide keep
 * _screens and the children of _layers in step and hand the focus over between screens. A change
 * only marks the layout as outdated through InvalidateLayout; Layout does the work when a caller
 * next needs positions. OnLateFrame then runs the gamepad, focus and hint steps on the finished
 * layout.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kobura.Engine;

/// <summary>All screens of a world and their input. The interface also works without a window, for example in tests.</summary>
public sealed partial class UserInterface : WorldSystem, IDrawsOverlay
{
    private readonly List<Screen> _screens = [];

    // The focused widget at the time when each screen opened. It gets the focus back.
    private readonly Dictionary<Screen, Widget> _openers = [];
    private readonly Widget _root = new() { Name = "window" };
    private readonly Widget _layers;
    private readonly Widget _overlay = new() { Name = "above" };
    private bool _isLaidOut;

    public UserInterface()
    {
        FilePicker = new OwnFilePicker(this);
        _layers = new Layers(_list) { Name = "screens" };
        _root.Host = this;
        _root.Children.Add(_layers);
        // Find goes backwards, so the overlay is searched before the screens.
        _root.Children.Add(_overlay);
        _overlay.Children.Add(_skipListHint);
    }

    public Fonts Fonts { get; } = new();

    public IClipboard Clipboard { get; set; } = new OwnClipboard();

    public IFilePicker FilePicker { get; set; }

    public Action<Widget>? Clicking { get; set; }

    /// <summary>The lowest first.</summary>
    public IReadOnlyList<Screen> Screens => _screens;

    /// <summary>The screen that has the keyboard: the topmost one that isn't a <see cref="ScreenKind.Hud"/>; null if there is none.</summary>
    public Screen? Top => _screens.LastOrDefault(static s => s.Kind != ScreenKind.Hud);

    public Theme Theme
    {
        // The first read asks the catalogue and keeps the result, unless a theme was set before.
        get => field ??= World.Catalogue.Asset<Theme>("theme") ?? Theme.Plain();
        set
        {
            field = value;
            _root.ForgetStyle();
            InvalidateLayout();
        }
    }

    /// <summary>Translates the texts on screens; null leaves them as they are.</summary>
    public Func<string, string>? Language
    {
        get;
        set
        {
            field = value;
            _root.ForgetStyle();
            InvalidateLayout();
        }
    }

    public Vector2 PixelSize { get; private set; } = new(1280f, 720f);

    /// <summary>
    /// The tighter side decides: 2560 by 1080 pixels give min(2, 1.5) = 1.5, so Size is about 1707
    /// by 720 units.
    /// </summary>
    public float PixelsPerUnit => MathF.Max(0.01f, MathF.Min(PixelSize.X / 1280f, PixelSize.Y / 720f));

    /// <summary>In units; at least 1280 by 720.</summary>
    public Vector2 Size => PixelSize / PixelsPerUnit;

    public void Resize(int width, int height)
    {
        var pixels = new Vector2(Math.Max(1, width), Math.Max(1, height));
        if (pixels != PixelSize)
        {
            PixelSize = pixels;
            ClosePopup();
            InvalidateLayout();
        }
    }

    public T Open<T>(Action<T>? setUp = null)
        where T : Screen, new() => World.Create(typeof(T).Name).Add(setUp);

    public Screen? Open(string name)
    {
        if (World.Catalogue.MakeScreen(name) is not { } screen)
        {
            World.Log.WarnOnce($"There is no screen \"{name}\"");
            return null;
        }

        return World.Create(name).Add(screen);
    }

    public void Close(Screen screen)
    {
        // A second call does nothing, so Closed isn't invoked twice.
        if (screen.IsDestroyed)
        {
            return;
        }

        // Read before the screen is destroyed. The object goes too if it has no other component or
        // child.
        var home = screen.Object;
        screen.Destroy();
        if (home.Components.Count == 0 && !home.Children.Any())
        {
            home.Destroy();
        }

        screen.Closed?.Invoke();
    }

    /// <summary>
    /// Of several screens of this type, the topmost is returned.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public T? Screen<T>()
        where T : Screen
    {
        for (int i = _screens.Count - 1; i >= 0; i--)
        {
            if (_screens[i] is T found)
            {
                return found;
            }
        }

        return null;
    }

    public Widget? Find(string name) => Find<Widget>(name);

    /// <summary>
    /// An empty name matches each widget of type T. Only shown widgets count, and among several
    /// screens with a match the topmost wins.
    /// </summary>
    public T? Find<T>(string name = "")
        where T : Widget
    {
        Layout();
        for (int i = _root.Children.Count - 1; i >= 0; i--)
        {
            for (int j = _root.Children[i].Children.Count - 1; j >= 0; j--)
            {
                var found = _root.Children[i].Children[j].Tree()
                    .OfType<T>().FirstOrDefault(w => (name.Length == 0 || w.Name == name) && w.IsShown);
                if (found is not null)
                {
                    return found;
                }
            }
        }

        return null;
    }

    public void Layout()
    {
        // A list may learn its length only during the layout. Another pass then corrects it.
        bool isNew = !_isLaidOut;
        for (int pass = 0; pass < 3 && !_isLaidOut; pass++)
        {
            // Set before Arrange, because an invalidation during the pass must clear it again. If
            // the third pass still ends that way, the next call goes on.
            _isLaidOut = true;
            _root.Arrange(new Rect(0f, 0f, Size.X, Size.Y), Anchor.Fill);
        }

        if (isNew)
        {
            // A widget that now lies under the pointer counts as just appeared, so PressPointer
            // may refuse a hasty click on it.
            Hover(since: World.Time.RealNow);
        }
    }

    internal void InvalidateLayout()
    {
        _isLaidOut = false;
        Repaint();
    }

    internal void Show(Screen screen)
    {
        // Among equal orders the newest is on top: with 0, 10, 10, 20 a new 10 gets index 3. If
        // all are higher, FindLastIndex gives -1 and the index is 0.
        int at = _screens.FindLastIndex(s => s.Order <= screen.Order) + 1;
        _screens.Insert(at, screen);
        _layers.Children.Insert(at, screen.Root);
        if (screen.Kind != ScreenKind.Hud)
        {
            ClosePopup();

            // A field gets the focus back, but a clicked button over the game doesn't.
            if (Focused is { } opener && (opener.Screen?.Kind == ScreenKind.Hud ? opener is not Button : ShowsFocus))
            {
                _openers[screen] = opener;
            }

            // A side panel leaves the focus where it is; the other kinds clear it.
            Focus(screen.Kind == ScreenKind.Side ? Focused : null);
        }
    }

    internal void Hide(Screen screen)
    {
        _screens.Remove(screen);
        _layers.Children.Remove(screen.Root);
        // Until then GiveToFocused swallows Enter and Space on a focused button.
        _ignoresEnterUntil = screen.UsesEnter ? World.Time.RealNow + IgnoredEnterSeconds : _ignoresEnterUntil;
        // The entry goes in any case, but a focus that was set meanwhile is kept.
        if (_openers.Remove(screen, out var opener) && Focused is null)
        {
            // With a gamepad, KeepFocus tries the opener again if it isn't usable yet.
            _lastOpener = opener;
            Focus(opener is { IsShown: true, IsUsable: true } ? opener : null);
        }
    }

    protected internal override void OnLateFrame(float seconds)
    {
        Layout();
        MoveByHolding();
        KeepFocus();
        ShowSkipListHint();
        if (HasKeyboard && World.Input.Axis("PadLook.Y") is var stick && MathF.Abs(stick) > 0.1f)
        {
            // A stick at 0.5 scrolls 0.5 * 900 / 60 = 7.5 units in a frame of 1/60 second.
            ScrollPage(new Vector2(0f, stick * StickScrollPerSecond * World.Time.RealDelta));
        }

        UpdateNoticesAndTip();
    }
}
