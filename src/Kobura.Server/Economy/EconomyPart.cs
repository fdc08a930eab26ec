/*
 * Registers the economy's services as scoped, so that requests don't share an instance or its
 * database context.
 */
namespace Kobura.Server.Economy;

internal sealed class EconomyPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddScoped<Purse>();
        services.AddScoped<Closet>();
        services.AddScoped<DailyLimits>();
        services.AddScoped<RuneProgress>();
    }
}
