/*
 * Opens each named dialog, moves its first panel into a wrapping row inside a scroll view, and
 * closes the emptied dialog.
 */
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>Shows several dialogs side by side, by taking over their panels.</summary>
internal sealed class DialogSheet : Screen
{
    public IReadOnlyList<string> Dialogs { get; init; } = [];

    public override int Order => 300;

    protected override Widget Build()
    {
        var all = new WrapRow { Gap = 24f, Anchor = Anchor.Center, MaxWidth = 2200f };
        foreach (string name in Dialogs)
        {
            var dialog = Interface.Open(name);
            if (dialog is { Kind: ScreenKind.Dialog } && dialog.Root.Children.FirstOrDefault() is { } panel)
            {
                // Taken out before Close, so that the panel belongs to this sheet when its dialog
                // goes.
                panel.Remove();
                all.Children.Add(panel);
            }

            // Screens of another kind are closed too, and add nothing.
            dialog?.Close();
        }

        return new ScrollView { Children = { all } };
    }
}
