/*
 * Lays out the picture, its texts and up to three buttons in a centred panel. The widgets exist
 * before Build runs, so Show can fill them before the dialog opens.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class MimzuUseGenericDialogImageMicro
{
    private readonly Label _headline = new("", Roles.Heading);
    private readonly Label _info = new();
    private readonly Image _picture = new() { Name = "picture", Height = 300f, Fit = Fit.Contain, Radius = 12f };
    /// <summary>
    /// Takes the place of _picture in the column. Show makes exactly one of the two visible,
    /// depending on whether it got a texture.
    /// </summary>
    private readonly BlankState _nothing = new("picture", "No picture", "It could not be read.");
    /// <summary>
    /// Show hides this button and the right one when they have no action.
    /// </summary>
    private readonly Button _leftButton = new() { Name = "left" };
    private readonly Button _rightButton = new() { Name = "right" };
    private readonly Button _ok = new() { Name = "yes", Role = Roles.Primary };

    protected override Widget Build() => new Panel
    {
        Role = Roles.Dialog,
        Anchor = Anchor.Center,
        Width = 560f,
        Children =
        {
            new Column
            {
                Gap = 12f,
                Children =
                {
                    _headline,
                    _picture,
                    _nothing,
                    _info,
                    new Row { Gap = 12f, Along = Align.End, Margin = new Edges(0f, 12f, 0f, 0f), Children = { _leftButton, _rightButton, _ok } },
                },
            },
        },
    };
}
