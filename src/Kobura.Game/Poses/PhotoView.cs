/*
 * Shows one photo of a list at a time, and turns to its neighbours by two buttons or the arrow
 * keys. Whoever opens it sets Photos and, if wanted, Index and Actions. Each change goes through
 * Turn, which keeps the index in range.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

[Screen("photo")]
public sealed partial class PhotoView : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    public IReadOnlyList<(string Title, PictureSource Picture)> Photos { get; set; } = [];

    /// <summary>Actions for the visible photo: text, icon, and a function that gets the photo's index. An action closes the screen.</summary>
    public IReadOnlyList<(string Text, string Icon, Action<int> Act)> Actions { get; set; } = [];

    public int Index { get; set; }

    protected override void OnBuilt()
    {
        _previous.Clicked = () => Turn(-1);
        _next.Clicked = () => Turn(1);
        // A turn by 0 shows the first picture, sets the buttons and brings a given Index into
        // range.
        Turn(0);
    }

    protected override bool OnKey(KeyPress key)
    {
        int by = key.Key == Key.Left ? -1 : key.Key == Key.Right ? 1 : 0;
        if (by != 0)
        {
            Turn(by);
        }

        return by != 0;
    }

    private void Turn(int by)
    {
        // Math.Clamp would throw for an empty list, as its upper limit would be -1.
        if (Photos.Count == 0)
        {
            return;
        }

        Index = Math.Clamp(Index + by, 0, Photos.Count - 1);
        (_previous.Enabled, _next.Enabled) = (Index > 0, Index < Photos.Count - 1);
        _previous.Visible = _next.Visible = Photos.Count > 1;
        Show(Photos[Index].Title, Photos[Index].Picture);
    }
}
