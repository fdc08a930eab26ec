/*
 * Builds a scrolling list with one row for each of the Choices. Build copies them into widgets, so
 * a later change to Title or Choices doesn't reach rows that already exist.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class CanvasGenericDialogGameSelectionAI
{
    protected override Widget Build()
    {
        var choices = new Column { Gap = 8f };
        foreach (var choice in Choices)
        {
            choices.Children.Add(new ListRow(choice.Icon, choice.Title, choice.Caption, () => Choose(choice), new Icon("forward", 18f)) { MinHeight = 64f });
        }

        return new Frame(Title, OnBack) { Role = Roles.Dialog, Width = 480f, MaxHeight = 560f, Body = { Children = { new ScrollView { Children = { choices } } } } };
    }
}
