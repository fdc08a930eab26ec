/*
 * Registers the clan services as scoped, so one scope shares one instance.
 */
namespace Kobura.Server.Social.Clans;

internal sealed class ClansPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddScoped<ClanBook>();
        services.AddScoped<ClanList>();
    }
}
