using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// One screen of the game: a component that shows a tree of widgets while it is live. Its behaviour is written in one
/// file, its layout (<see cref="Build"/> and the fields for its widgets) in another. Open one with
/// <see cref="UserInterface.Open{T}"/>, or add it to any object: it goes with its object and hides while that is inactive.
/// </summary>
public abstract class Screen : Component
{
    private Widget? _root;

    /// <summary>The whole window, with the screen's widgets in it.</summary>
    public Widget Root => _root ?? throw new InvalidOperationException($"{GetType().Name} is not awake yet");

    public UserInterface Interface => World.Interface;

    public virtual ScreenKind Kind => ScreenKind.Page;

    /// <summary>Screens with a higher order lie above; among equals the one shown last.</summary>
    public virtual int Order => Kind == ScreenKind.Hud ? 0 : 100;

    internal double ShownAt { get; private set; }

    /// <summary>Where the pointer was when it opened by itself; null if the player had just clicked.</summary>
    internal Vector2? CameUnder { get; private set; }

    /// <summary>Told when it was closed for good.</summary>
    public Action? Closed { get; set; }

    /// <summary>The widget with that name in this screen; throws if there is none.</summary>
    public T Find<T>(string name = "")
        where T : Widget =>
        Root.Find<T>(name) ?? throw new InvalidOperationException($"{GetType().Name} has no {typeof(T).Name} \"{name}\"");

    /// <summary>Ends the screen. To hide it for a while, set its object inactive.</summary>
    public void Close() => World.Interface.Close(this);

    /// <summary>Makes the layout, once.</summary>
    protected abstract Widget Build();

    /// <summary>Once, when the layout is ready and before it is first shown: connect widgets here.</summary>
    protected virtual void OnBuilt() { }

    /// <summary>Each time it comes into view.</summary>
    protected virtual void OnShown() { }

    protected virtual void OnHidden() { }

    /// <summary>Escape, or the gamepad's back button. Closes pages and dialogs; what lies over the game gives it the keys back.</summary>
    protected internal virtual void OnBack()
    {
        if (Kind != ScreenKind.Hud)
        {
            Close();
        }
        else
        {
            Interface.Visit(null);
        }
    }

    /// <summary>A key that no widget used; says whether the screen used it.</summary>
    protected internal virtual bool OnKey(KeyPress key)
    {
        bool closes = OpenedBy is { } action && !key.Repeats && Interface.Focused?.TakesText != true && World.Input.Keys(action).Contains(key.Key);
        if (closes)
        {
            OnBack();
        }

        return closes;
    }

    /// <summary>A key with Ctrl, such as that of "Undo", that no widget used. A screen over the game has it before the game.</summary>
    protected internal virtual bool OnCommand(KeyPress key) => false;

    /// <summary>True if Enter means something to the screen itself: then no button has the focus before the player goes to one.</summary>
    protected internal virtual bool UsesEnter => false;

    /// <summary>The widget that gets the focus first, if it isn't the main button.</summary>
    protected internal virtual Widget? KeysBegin => null;

    /// <summary>The action that opens it in the game, if there is one: its key closes it again.</summary>
    protected virtual string? OpenedBy => null;

    protected internal sealed override void OnWake()
    {
        _root = new Widget { Name = GetType().Name, Owner = this };
        if (Kind == ScreenKind.Dialog)
        {
            _root.Role = Roles.Backdrop;
        }

        try
        {
            _root.Children.Add(Build());
        }
        catch
        {
            // An empty one would only keep the player from the game.
            Close();
            Interface.Notice("Something went wrong", Roles.Failure);
            throw;
        }

        OnBuilt();
    }

    protected internal sealed override void OnEnable()
    {
        ShownAt = World.Time.RealNow;
        CameUnder = Kind != ScreenKind.Hud && Interface.IsPointerIdle ? Interface.Pointer : null;
        Interface.Show(this);
        OnShown();
    }

    protected internal sealed override void OnDisable()
    {
        Interface.Hide(this);
        OnHidden();
    }
}
