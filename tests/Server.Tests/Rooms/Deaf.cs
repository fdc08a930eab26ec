using System.Reflection;
using Kobura.Protocol.Rooms;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Kobura.Server.Rooms;

namespace Kobura.ServerTests.Rooms;

/// <summary>A game that hears everything at once.</summary>
public class Deaf : DispatchProxy
{
    private Action<string>? _hears;

    /// <param name="hears">Told the name of each notice.</param>
    public static Visitor Visitor(long account, string network, bool isVerified = false, Action<string>? hears = null)
    {
        var client = Create<IRoomsClient, Deaf>();
        ((Deaf)client)._hears = hears;
        var player = new Player { Id = account, Name = $"{account}", NameKey = $"{account}", Verified = isVerified };
        return new(player, client, static () => { }, new RoomsOptions(), TimeProvider.System, new Pace(TimeProvider.System)) { Network = network, Unsent = new Unsent() };
    }

    protected override object Invoke(MethodInfo? method, object?[]? arguments)
    {
        _hears?.Invoke(method!.Name);
        return Task.CompletedTask;
    }
}
