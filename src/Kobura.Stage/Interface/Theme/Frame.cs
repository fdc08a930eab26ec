/*
 * Builds a window from a title row, a body and a row of buttons, one below the other. The
 * constructor leaves Body and ButtonRow empty for the screen to fill through the properties.
 * MeasureContent then decides whether the row of buttons is visible.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>The usual window of a screen.</summary>
public sealed class Frame : Panel
{
    public Frame(string title, Action? close = null, string icon = "")
    {
        Heading = new Label(title, Roles.Title) { Grow = 1f, Wrap = false, LeastTextScale = 0.7f, Name = "heading" };
        Body = new Widget { Grow = 1f };
        ButtonRow = new Row { Along = Align.End, Gap = 12f };
        TitleRow = new Row
        {
            Gap = 12f,
            Children =
            {
                icon.Length > 0 ? new Icon(icon, 28f) : null,
                Heading,
                close is null ? null : new Button("", close, Roles.Quiet, "close") { Name = "close", Tip = "Close", IsSecondary = true, Padding = 8f, Width = 44f },
            },
        };
        Anchor = Engine.Anchor.Center;
        Padding = new Edges(28f, 20f, 28f, 28f);
        Margin = 12f;
        Children.Add(new Column { Gap = 16f, Children = { TitleRow, Body, ButtonRow } });
    }

    public Row TitleRow { get; }

    public Label Heading { get; }

    public Widget Body { get; }

    public Row ButtonRow { get; }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        // Decided at each measuring and not in the constructor, where the row is still empty.
        // Buttons added or removed later are thus taken into account.
        ButtonRow.Visible = ButtonRow.Children.Count > 0;
        return base.MeasureContent(room);
    }
}
