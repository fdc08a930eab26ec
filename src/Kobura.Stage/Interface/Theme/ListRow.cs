/*
 * Lays out a list entry as one button: an optional icon, then a title over an optional caption
 * that take the spare width, then the `end` widgets.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class ListRow : Button
{
    /// <summary>
    /// An empty icon or caption puts null among the children instead of an empty widget.
    /// </summary>
    public ListRow(string icon, string title, string caption = "", Action? clicked = null, params Widget[] end)
    {
        Role = Roles.Item;
        Clicked = clicked;
        Name = title;
        Children.Add(new Row
        {
            Gap = 14f,
            Children =
            {
                icon.Length > 0 ? new Icon(icon, 24f) : null,
                new Column
                {
                    Gap = 0f,
                    Grow = 1f,
                    Children =
                    {
                        new Label(title) { Wrap = false, LeastTextScale = 0.8f },
                        caption.Length > 0 ? new Label(caption, Roles.Caption) { Wrap = false, LeastTextScale = 0.8f } : null,
                    },
                },
                end,
            },
        });
    }
}
