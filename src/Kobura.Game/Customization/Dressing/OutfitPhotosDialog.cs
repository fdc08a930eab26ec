/*
 * Asks for the colour behind new outfit pictures. "Take them" closes the dialog and hands the
 * colour to Agreed, while "Cancel" only closes it.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Customization.Dressing;

[Screen("outfit-photos")]
public sealed class OutfitPhotosDialog : Screen
{
    private static readonly Color Grey = Color.FromHex("#808080");

    private readonly ColorPicker _background = new() { Name = "photo-background" };

    public override ScreenKind Kind => ScreenKind.Dialog;

    /// <summary>
    /// Does nothing by default, so Agree can call it without a test for null.
    /// </summary>
    public Action<Color> Agreed { get; set; } = static _ => { };

    protected override Widget Build()
    {
        _background.SetSilently(Grey);
        return new Frame("New pictures of all outfits", Close, "camera")
        {
            Width = 440f,
            Body = { Children = { new Column { Gap = 10f, Children = { new Label("The colour behind them"), _background } } } },
            ButtonRow = { Children = { new Button("Cancel", Close), new Button("Take them", Agree, Roles.Primary) { Name = "yes" } } },
        };
    }

    private void Agree()
    {
        // Closes first, so that the handler runs when the dialog is already told to go.
        Close();
        Agreed(_background.Value);
    }
}
