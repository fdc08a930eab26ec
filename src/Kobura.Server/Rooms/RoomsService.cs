/*
 * Lets a host application add the rooms with two calls: AddRooms while it registers services, then
 * MapRooms on the built application. Authentication has to come from the host.
 */
using Kobura.Protocol.Rooms;
using Microsoft.Extensions.DependencyInjection.Extensions;

namespace Kobura.Server.Rooms;

/// <summary>Adds the rooms service to a web server that has authentication.</summary>
public static class RoomsService
{
    public static IServiceCollection AddRooms(this IServiceCollection services, RoomsOptions? options = null)
    {
        // A TimeProvider that the host has registered before stays in use.
        services.TryAddSingleton(TimeProvider.System);
        services.AddSingleton(options ?? new RoomsOptions());
        services.AddSingleton<IRooms, Rooms>();
        services.AddHostedService<RoomsClock>();
        services.AddAuthorization();
        services.AddSignalR()
            .AddHubOptions<RoomsHub>(hub =>
            {
                hub.MaximumReceiveMessageSize = RoomLimits.MessageBytes;
                hub.KeepAliveInterval = TimeSpan.FromSeconds(4);
                hub.ClientTimeoutInterval = TimeSpan.FromSeconds(12);
            })
            .AddMessagePackProtocol();
        return services;
    }

    /// <summary>
    /// The returned builder lets the host put its own conventions on the endpoint, such as an
    /// authorization policy.
    /// </summary>
    public static IEndpointConventionBuilder MapRooms(this IEndpointRouteBuilder app) => app.MapHub<RoomsHub>(IRoomsHub.Path);
}
