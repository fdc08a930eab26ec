/*
 * Hub filter that gives each account a token bucket and charges every call except leaving by its
 * size. InvokeMethodAsync works out the cost, takes tokens from the account's bucket and only then
 * passes the call on. The buckets belong to the account, so several connections of one account
 * share them.
 */
using System.Threading.RateLimiting;
using Kobura.Protocol.Rooms;
using Microsoft.AspNetCore.SignalR;

namespace Kobura.Server.Rooms;

/// <summary>Requests over the limit wait. Object states are skipped instead, since newer ones follow.</summary>
internal sealed class RoomsRateLimit(RoomsOptions options) : IHubFilter, IDisposable
{
    private const int BytesPerToken = 1024, BurstSeconds = 10;

    private readonly PartitionedRateLimiter<long> _limiters = PartitionedRateLimiter.Create<long, long>(account =>
        RateLimitPartition.GetTokenBucketLimiter(account, _ => new()
        {
            TokenLimit = options.RequestsPerSecond * BurstSeconds,
            TokensPerPeriod = options.RequestsPerSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
            QueueLimit = int.MaxValue,
        }));

    public async ValueTask<object?> InvokeMethodAsync(HubInvocationContext call, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        // Leaving is never delayed: the player's game is out of the room already.
        if (call.HubMethodName == nameof(IRoomsHub.Leave))
        {
            return await next(call);
        }

        long account = RoomsHub.VisitorOf(call.Context).Account;
        // Integer division makes small calls cost 1; 5000 bytes cost 1 + 4 = 5.
        int cost = 1 + (BytesOf(call) / BytesPerToken);
        // AttemptAcquire answers at once, while AcquireAsync queues until there are tokens or the
        // connection ends.
        using var permit = call.HubMethodName == nameof(IRoomsHub.SendStates)
            ? _limiters.AttemptAcquire(account, cost)
            : await _limiters.AcquireAsync(account, cost, call.Context.ConnectionAborted);
        // A skipped call returns null without reaching the hub.
        return permit.IsAcquired ? await next(call) : null;
    }

    public void Dispose() => _limiters.Dispose();

    private static int BytesOf(HubInvocationContext call) => call.HubMethodArguments.Sum(static argument => argument switch
    {
        byte[] packed => packed.Length,
        string text => text.Length,
        ObjectRow made => made.Data?.Length ?? 0,
        RoomRequest request => request.Properties?.Length ?? 0,
        RoomChange change => change.Properties?.Length ?? 0,
        long[] accounts => accounts.Length * sizeof(long),
        _ => 0,
    });
}
