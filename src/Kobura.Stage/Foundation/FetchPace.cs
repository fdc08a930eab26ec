using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// Limits the rate of requests that other players cause, for example by what they wear or hang up. So the server's own limit is never used up
/// when the player does something.
/// </summary>
public sealed class FetchPace : WorldSystem
{
    private readonly RateLimit _limit = new(0.1, atOnce: 50);

    /// <summary>Whether it is time for one more.</summary>
    public bool Take() => _limit.Take(World.Time.RealNow);
}
