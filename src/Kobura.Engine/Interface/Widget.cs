/*
 * Keeps a widget's state and its links to the tree. Interface climbs to the root and reads the
 * Host there, while Screen takes the nearest Owner on the way up. Setters that can change sizes
 * ask for a new layout; those that change only the look ask for a repaint. WidgetList keeps Parent
 * in step, so move widgets through Children or Remove.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Its children lie over each other, unless a subclass orders them.</summary>
public partial class Widget
{
    private bool _visible = true;
    private bool _enabled = true;
    private string? _role;
    private float _opacity = 1f;
    private Vector2 _shift;

    public Widget() => Children = new WidgetList(this);

    public string Name { get; set; } = "";

    public object? Data { get; set; }

    public string? Tip { get; set; }

    public bool IsAvoidedByNotices { get; set; }

    public WidgetList Children { get; }

    public Widget? Parent { get; internal set; }

    public string Role
    {
        get => _role ?? DefaultRole;
        set
        {
            _role = value;
            // Must be dropped before the next layout, which reads padding from the style. The
            // style last painted stays, so the change of role fades.
            _style = null;
            InvalidateLayout();
        }
    }

    public bool Visible
    {
        get => _visible;
        set
        {
            if (_visible != value)
            {
                _visible = value;
                InvalidateLayout();
                if (!value)
                {
                    // Only hiding needs this; a widget that appears needs just the layout.
                    Interface?.Forget(this);
                }
            }
        }
    }

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled != value)
            {
                _enabled = value;
                Repaint();
            }
        }
    }

    /// <summary>
    /// One disabled ancestor makes the whole branch unusable, though the Enabled of the widgets
    /// below stays as it was.
    /// </summary>
    public bool IsUsable => _enabled && (Parent?.IsUsable ?? true);

    /// <summary>
    /// Needs every ancestor visible and a host at the root, so a detached tree is not shown even if
    /// Visible is true.
    /// </summary>
    public bool IsShown => _visible && (Parent is null ? Host is not null : Parent.IsShown);

    /// <summary>From 0 to 1, for the children too.</summary>
    public float Opacity
    {
        get => _opacity;
        set
        {
            if (_opacity != value)
            {
                _opacity = value;
                Repaint();
            }
        }
    }

    /// <summary>
    /// Moves only the painting, children included. Area stays, so no layout is needed, and Hit
    /// still tests the unmoved place.
    /// </summary>
    public Vector2 Shift
    {
        get => _shift;
        set
        {
            if (_shift != value)
            {
                _shift = value;
                Repaint();
            }
        }
    }

    public Widget Root => Parent?.Root ?? this;

    /// <summary>The first focus goes to another widget if there is one. For buttons such as the one that closes a page.</summary>
    public bool IsSecondary { get; set; }

    public UserInterface? Interface => Root.Host;

    public Screen? Screen => Owner ?? Parent?.Screen;

    internal UserInterface? Host { get; set; }

    internal Screen? Owner { get; set; }

    protected virtual string DefaultRole => "";

    public Widget? Find(string name) => Find<Widget>(name);

    /// <summary>Searches this widget and all below it, hidden ones too. An empty name finds any.</summary>
    public T? Find<T>(string name = "")
        where T : Widget
    {
        // The widget itself comes first, then each child's whole branch in order, so the first
        // match in drawing order wins.
        if (this is T me && (name.Length == 0 || Name == name))
        {
            return me;
        }

        foreach (var child in Children)
        {
            if (child.Find<T>(name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>
    /// Runs lazily over the live lists: adding or removing children during the loop makes it throw,
    /// so copy the result first.
    /// </summary>
    public IEnumerable<Widget> Tree()
    {
        yield return this;
        foreach (var child in Children)
        {
            foreach (var each in child.Tree())
            {
                yield return each;
            }
        }
    }

    /// <summary>
    /// A widget counts as inside itself.
    /// </summary>
    public bool IsInside(Widget other) => this == other || (Parent?.IsInside(other) ?? false);

    public void Remove() => Parent?.Children.Remove(this);

    public void Focus() => Interface?.Focus(this);

    public override string ToString() => Name.Length > 0 ? $"{GetType().Name} \"{Name}\"" : GetType().Name;
}
