/*
 * Registers the services of the small avatars as scoped, so that Shop, Waves and TimedGifts share
 * one Stocks within a scope.
 */
namespace Kobura.Server.SmallAvatars;

internal sealed class SmallAvatarsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddScoped<Stocks>();
        services.AddScoped<Needs>();
        services.AddScoped<TimedGifts>();
        services.AddScoped<Shop>();
        services.AddScoped<Waves>();
        services.AddScoped<Presents>();
        services.AddScoped<FigureFields>();
    }
}
