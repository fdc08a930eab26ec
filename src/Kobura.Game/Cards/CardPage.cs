/*
 * Forms the base of the pages on a card canvas. The hooks do nothing by default, and Press returns
 * false for a key that the page doesn't use, so a page overrides just what it needs. What Begin
 * subscribes to, End has to release.
 */
using Kobura.Engine;

namespace Kobura.Game.Cards;

/// <summary>A page is made anew each time it opens, from the state of the managers.</summary>
internal abstract class CardPage(TCG_Canvas canvas) : Widget
{
    protected TCG_Canvas Canvas => canvas;

    protected World World => canvas.World;

    public virtual bool HidesMenu => false;

    public virtual void Begin()
    {
    }

    public virtual void End()
    {
    }

    public virtual void Follow()
    {
    }

    public virtual bool Press(KeyPress key) => false;

    protected static Panel Sheet(string title, string icon, params IEnumerable<Widget?> content)
    {
        var column = new Column { Gap = 14f, Children = { new Row { Gap = 12f, Children = { new Icon(icon, 26f), new Label(title, Roles.Title) { Grow = 1f, Wrap = false } } } } };
        column.Children.Add(content);
        return new Panel { Padding = new Edges(26f, 18f, 26f, 22f), Children = { column } };
    }
}
