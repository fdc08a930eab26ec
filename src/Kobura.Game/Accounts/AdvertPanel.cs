using Kobura.Engine;

namespace Kobura.Game.Accounts;

/// <summary>A tip that closes by itself after some seconds and then reports that it was seen.</summary>
[Screen("advert")]
public sealed partial class AdvertPanel : Screen
{
    private const float DurationSeconds = 6f;
    private float _passedSeconds;

    public override ScreenKind Kind => ScreenKind.Dialog;

    public Action? Seen { get; set; }

    protected override void OnFrame(float seconds)
    {
        _passedSeconds += World.Time.RealDelta;
        _progress.Value = _passedSeconds / DurationSeconds;
        if (_passedSeconds >= DurationSeconds)
        {
            Close();
            Seen?.Invoke();
        }
    }
}
