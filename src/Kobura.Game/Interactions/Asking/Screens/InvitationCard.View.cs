/*
 * Lays out the card for a question: icon and text in a row, with a time bar below. Build only
 * assembles these fields, which stay available for later changes to the content.
 */
using Kobura.Engine;

namespace Kobura.Game.Interactions;

public sealed partial class InvitationCard
{
    private const float ActionMenuHeight = 132f;

    private const float EndButtonHeight = 48f;

    private readonly Icon _icon = new("", 30f);
    private readonly Label _text = new() { Name = "question", Bold = true, Grow = 1f };
    private readonly ProgressBar _time = new() { MinHeight = 5f };
    /// <summary>
    /// Starts hidden, and sits 132 above the bottom edge to leave room for the action menu.
    /// </summary>
    private readonly Panel _card = new() { Anchor = Anchor.BottomRight, Margin = new Edges(0f, 0f, 16f, ActionMenuHeight), Width = 334f, Padding = 14f, Visible = false };

    protected override Widget Build()
    {
        _card.Children.Add(new Column { Gap = 10f, Children = { new Row { Gap = 12f, Across = Align.Center, Children = { _icon, _text } }, _time } });
        return new Widget { Children = { _card } };
    }
}
