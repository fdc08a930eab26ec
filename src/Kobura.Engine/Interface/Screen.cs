using System.Numerics;

namespace Kobura.Engine;

/// <summary>Shows a tree of widgets while it is live. Open one with <see cref="UserInterface.Open{T}"/> or add it to any object.</summary>
public abstract class Screen : Component
{
    private Widget? _root;

    public Widget Root => _root ?? throw new InvalidOperationException($"{GetType().Name} is not awake yet");

    public UserInterface Interface => World.Interface;

    public virtual ScreenKind Kind => ScreenKind.Page;

    public virtual int Order => Kind == ScreenKind.Hud ? 0 : 100;

    internal double ShownAt { get; private set; }

    /// <summary>Null if the player had just clicked, and for a <see cref="ScreenKind.Hud"/>.</summary>
    internal Vector2? PointerWhenShown { get; private set; }

    public Action? Closed { get; set; }

    public T Find<T>(string name = "")
        where T : Widget =>
        Root.Find<T>(name) ?? throw new InvalidOperationException($"{GetType().Name} has no {typeof(T).Name} \"{name}\"");

    public void Close() => World.Interface.Close(this);

    protected abstract Widget Build();

    protected virtual void OnBuilt() { }

    protected virtual void OnShown() { }

    protected virtual void OnHidden() { }

    protected internal virtual void OnBack()
    {
        if (Kind != ScreenKind.Hud)
        {
            Close();
        }
        else
        {
            Interface.FocusHud(null);
        }
    }

    protected internal virtual bool OnKey(KeyPress key)
    {
        bool closes = OpenedBy is { } action && !key.IsRepeat && Interface.Focused?.TakesText != true && World.Input.Keys(action).Contains(key.Key);
        if (closes)
        {
            OnBack();
        }

        return closes;
    }

    /// <summary>Handles a key with Control that no widget used. Called only while no page, side panel or dialog is open.</summary>
    protected internal virtual bool OnCommand(KeyPress key) => false;

    /// <summary>Whether the screen itself uses Enter. If so, no button has the focus until the player moves to one.</summary>
    protected internal virtual bool UsesEnter => false;

    /// <summary>Null leaves the choice to the interface.</summary>
    protected internal virtual Widget? FirstFocus => null;

    /// <summary>Name of the action that opens the screen from the game. The action's key closes the screen again.</summary>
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
            // An empty screen would only block the game.
            Close();
            Interface.Notice("Something went wrong", Roles.Failure);
            throw;
        }

        OnBuilt();
    }

    protected internal sealed override void OnEnable()
    {
        ShownAt = World.Time.RealNow;
        PointerWhenShown = Kind != ScreenKind.Hud && Interface.IsPointerIdle ? Interface.Pointer : null;
        Interface.Show(this);
        OnShown();
    }

    protected internal sealed override void OnDisable()
    {
        Interface.Hide(this);
        OnHidden();
    }
}
