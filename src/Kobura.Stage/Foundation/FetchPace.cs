using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// Spaces out what the game asks the server only because of others. Whatever they wear, hang up or do, the server has patience left
/// for what the player does.
/// </summary>
public sealed class FetchPace : WorldSystem
{
    private readonly Ration _ration = new(0.1, atOnce: 50);

    /// <summary>Whether it is time for one more.</summary>
    public bool Take() => _ration.Take(World.Time.RealNow);
}
