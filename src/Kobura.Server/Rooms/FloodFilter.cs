using Microsoft.AspNetCore.SignalR;

namespace Kobura.Server.Rooms;

/// <summary>
/// Lets a connection wait that sends far more than any game does. Even to refuse it all would keep the processors from everybody else.
/// </summary>
internal sealed class FloodFilter : IHubFilter
{
    private static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(50);

    public async ValueTask<object?> InvokeMethodAsync(HubInvocationContext call, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        if (call.Context.Items[typeof(Visitor)] is Visitor who && !who.Messages.Take())
        {
            await Task.Delay(Breath).ConfigureAwait(false);
        }

        return await next(call).ConfigureAwait(false);
    }
}
