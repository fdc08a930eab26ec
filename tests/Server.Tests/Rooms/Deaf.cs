using System.Reflection;
using Kobura.Protocol.Rooms;
using Kobura.Server.Data;
using Kobura.Server.Rooms;

namespace Kobura.ServerTests.Rooms;

/// <summary>A client of the rooms that only hands its messages to a test.</summary>
public class Deaf : DispatchProxy
{
    private Action<string>? _hears;
    private Func<byte[], Task>? _reads;

    /// <param name="hears">Gets the name of each message.</param>
    /// <param name="reads">Gets object states. Its task may take any time.</param>
    public static Visitor Visitor(long account, bool isVerified = false, Action<string>? hears = null, Func<byte[], Task>? reads = null)
    {
        var client = Create<IRoomsClient, Deaf>();
        (((Deaf)client)._hears, ((Deaf)client)._reads) = (hears, reads);
        var player = new Player { Id = account, Name = $"{account}", NameKey = $"{account}", Verified = isVerified };
        return new(player, client, static () => { }, TimeProvider.System);
    }

    protected override object Invoke(MethodInfo? method, object?[]? arguments)
    {
        _hears?.Invoke(method!.Name);
        return method!.Name == nameof(IRoomsClient.States) && _reads is not null ? _reads((byte[])arguments![0]!) : Task.CompletedTask;
    }
}
