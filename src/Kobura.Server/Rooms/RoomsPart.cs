/*
 * Registers the room services as singletons and sets up the SignalR hub that clients reach them
 * through. AddServices fills the container first; Map then opens the hub at its path behind the
 * authorization that RoomsDoor.Guard names. The hub speaks MessagePack only.
 */
using Kobura.Protocol.Rooms;
using Microsoft.AspNetCore.SignalR;

namespace Kobura.Server.Rooms;

internal sealed class RoomsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddSingleton(new RoomsOptions());
        services.AddSingleton<IRooms, Rooms>();
        services.AddSingleton<Connections>();
        services.AddSingleton<DeedGuards>();
        services.AddSingleton<RoomBook>();
        services.AddHostedService<RoomsClock>();
        // Needed for the filter below: SignalR would otherwise make a new filter for each call,
        // each with full buckets.
        services.AddSingleton<RoomsRateLimit>();
        services.AddSignalR()
            .AddMessagePackProtocol()
            .AddHubOptions<RoomsHub>(static hub =>
            {
                hub.AddFilter<RoomsRateLimit>();
                hub.MaximumReceiveMessageSize = RoomLimits.MostMessageBytes;
                hub.KeepAliveInterval = TimeSpan.FromSeconds(4);
                hub.ClientTimeoutInterval = TimeSpan.FromSeconds(12);
                hub.SupportedProtocols = ["messagepack"];
            });
    }

    public void Map(WebApplication app) => app.MapHub<RoomsHub>(IRoomsHub.Path).RequireAuthorization(RoomsDoor.Guard);
}
