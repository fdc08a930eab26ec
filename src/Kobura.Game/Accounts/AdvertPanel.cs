/*
 * Shows an advert for six seconds with a progress bar, then closes itself and reports to Seen.
 */
using Kobura.Engine;

namespace Kobura.Game.Accounts;

[Screen("advert")]
public sealed partial class AdvertPanel : Screen
{
    private const float DurationSeconds = 6f;
    private float _passedSeconds;

    public override ScreenKind Kind => ScreenKind.Dialog;

    public Action? Seen { get; set; }

    protected override void OnFrame(float seconds)
    {
        // Counts real time instead of the game seconds passed in, so a pause or a changed time
        // scale doesn't hold the panel open.
        _passedSeconds += World.Time.RealDelta;
        _progress.Value = _passedSeconds / DurationSeconds;
        if (_passedSeconds >= DurationSeconds)
        {
            Close();
            Seen?.Invoke();
        }
    }
}
