/*
 * Lays out a headline, an info text, a text field and two buttons in a centred panel. The widgets
 * are made with the object and not in Build, so setText and IsMultiline can fill them before the
 * dialog opens.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class AIUseGenericDialogInputMicro
{
    private readonly Label _headline = new("", Roles.Heading);
    private readonly Label _info = new();
    /// <summary>
    /// The same limit that IsMultiline sets for a single line, so change both together.
    /// </summary>
    private readonly TextField _input = new() { Name = "input", MostLetters = 100 };
    private readonly Button _no = new() { Name = "no" };
    private readonly Button _yes = new() { Name = "yes", Role = Roles.Primary };

    protected override Widget Build() => new Panel
    {
        Role = Roles.Dialog,
        Anchor = Anchor.Center,
        Width = 440f,
        Children =
        {
            new Column
            {
                Gap = 12f,
                Children =
                {
                    _headline,
                    _info,
                    _input,
                    new Row { Gap = 12f, Along = Align.End, Margin = new Edges(0f, 12f, 0f, 0f), Children = { _no, _yes } },
                },
            },
        },
    };
}
