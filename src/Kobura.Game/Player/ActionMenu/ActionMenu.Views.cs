using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>What the menu does with the camera.</summary>
public sealed partial class ActionMenu
{
    private const float RoundTrip = 8f;
    private Routine? _spin;

    private static FollowCamera? Eye => UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>();

    /// <summary>Lets the camera go round the avatar once.</summary>
    private void SpinCamera()
    {
        _spin?.Stop();
        _spin = StartRoutine(Spin());

        IEnumerable<Wait> Spin()
        {
            for (float t = 0f; t < RoundTrip && Eye is { } eye; t += World.Time.Delta)
            {
                eye.Turn(360f / RoundTrip * World.Time.Delta);
                yield return Wait.Frame;
            }
        }
    }
}
