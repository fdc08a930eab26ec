using Kobura.Engine;

namespace Kobura.Game.Cards;

/// <summary>A page of the card game beside its menu. It is made anew each time it opens, from the state of the managers.</summary>
internal abstract class CardPage(TCG_Canvas canvas) : Widget
{
    protected TCG_Canvas Canvas => canvas;

    protected World World => canvas.World;

    public virtual bool HidesMenu => false;

    public virtual void Begin()
    {
    }

    /// <summary>Called when another page replaces this one, and when the card game is closed.</summary>
    public virtual void End()
    {
    }

    public virtual void Follow()
    {
    }

    /// <summary>Handles a key that no widget used. Gives true if the page used it.</summary>
    public virtual bool Press(KeyPress key) => false;

    protected static Panel Sheet(string title, string icon, params IEnumerable<Widget?> content)
    {
        var column = new Column { Gap = 14f, Children = { new Row { Gap = 12f, Children = { new Icon(icon, 26f), new Label(title, Roles.Title) { Grow = 1f, Wrap = false } } } } };
        column.Children.Add(content);
        return new Panel { Padding = new Edges(26f, 18f, 26f, 22f), Children = { column } };
    }
}
