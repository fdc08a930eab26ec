using System.Reflection;
using Kobura.Protocol.Rooms;
using Kobura.Server.Data;
using Kobura.Server.Rooms;

namespace Kobura.ServerTests.Rooms;

/// <summary>Stands in for a player's game in a room: it only tells a test what the server sends.</summary>
public class Deaf : DispatchProxy
{
    private Action<string>? _onMessage;
    private Func<byte[], Task>? _onStates;

    /// <param name="reads">Gets each batch of object states. The server sends the next batch only after the returned task has ended.</param>
    public static Visitor Visitor(long account, bool isVerified = false, Action<string>? hears = null, Func<byte[], Task>? reads = null)
    {
        var client = Create<IRoomsClient, Deaf>();
        (((Deaf)client)._onMessage, ((Deaf)client)._onStates) = (hears, reads);
        var player = new Player { Id = account, Name = $"{account}", NameKey = $"{account}", Verified = isVerified };
        return new(player, client, static () => { }, TimeProvider.System);
    }

    protected override object Invoke(MethodInfo? method, object?[]? arguments)
    {
        _onMessage?.Invoke(method!.Name);
        return method!.Name == nameof(IRoomsClient.States) && _onStates is not null ? _onStates((byte[])arguments![0]!) : Task.CompletedTask;
    }
}
