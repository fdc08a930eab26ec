using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// Limits requests for what other players make, such as clothes and pictures. The server accepts only so many requests a second, and some must be
/// left for the player's own actions.
/// </summary>
public sealed class FetchPace : WorldSystem
{
    private readonly RateLimit _limit = new(pauseSeconds: 0.1, atOnce: 50);

    public bool TryTake() => _limit.TryTake(World.Time.RealNow);
}
