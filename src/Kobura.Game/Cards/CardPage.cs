using Kobura.Engine;

namespace Kobura.Game.Cards;

/// <summary>What the card game shows beside its menu. A page is made anew whenever it opens, from what the managers know.</summary>
internal abstract class CardPage(TCG_Canvas canvas) : Widget
{
    protected TCG_Canvas Canvas => canvas;

    protected World World => canvas.World;

    /// <summary>It needs the menu's room, too.</summary>
    public virtual bool IsWide => false;

    /// <summary>Once, when it is on show.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>The cards are closed while it is on show.</summary>
    public virtual void End()
    {
    }

    /// <summary>Each frame.</summary>
    public virtual void Follow()
    {
    }

    /// <summary>A key that no widget used; says whether the page used it.</summary>
    public virtual bool Press(KeyPress key) => false;

    /// <summary>The usual window of a page.</summary>
    protected static Panel Sheet(string title, string icon, params IEnumerable<Widget?> content)
    {
        var column = new Column { Gap = 14f, Children = { new Row { Gap = 12f, Children = { new Icon(icon, 26f), new Label(title, Roles.Title) { Grow = 1f, Wrap = false } } } } };
        column.Children.Add(content);
        return new Panel { Padding = new Edges(26f, 18f, 26f, 22f), Children = { column } };
    }
}
