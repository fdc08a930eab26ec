/*
 * Registers a single RangeJudge for the whole server, since its tallies live in memory, and adds
 * the scenario of the current UTC day to a player's profile.
 */
using Kobura.Server.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Range;

internal sealed class RangePart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options) => services.AddSingleton<RangeJudge>().AddScoped<BlasterSides>();
}

internal sealed class RangeFields(TimeProvider clock) : IProfilePart
{
    public Task AddTo(Dictionary<string, object> profile, Player player, string edition)
    {
        profile["SCENARIO"] = RangeChallenge.ScenarioOf(clock.GetUtcNow().UtcDateTime);
        return Task.CompletedTask;
    }
}
