
namespace Kobura.Server.Web.Actions;

/// <summary>
/// Checks an item that a player has placed in a crowded room. Reply: BANNED† for a player who may not build, DISCONNECT† when items come
/// faster than anyone builds by hand, else OK.
/// </summary>
[ReadsOnly]
public sealed class TrackSpammers(RateLimits rates) : WebAction
{
    private const int MostItemsAtOnce = 500, ItemsPerMinute = 250;

    public override Task<string> Run(Ask ask)
    {
        bool slowEnough = rates.Allows($"place {ask.Player.Id}", MostItemsAtOnce, ItemsPerMinute, TimeSpan.FromMinutes(1));
        return Task.FromResult(
            ask.Player.BannedFromBuilding ? Reply.Fields("BANNED", "You may not build any more")
            : slowEnough ? Reply.Ok()
            : Reply.Fields("DISCONNECT", "Too many items"));
    }
}
