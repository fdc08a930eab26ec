/*
 * Registers the contest services as scoped, so one scope shares one instance.
 */
namespace Kobura.Server.Social.Contests;

internal sealed class ContestsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddScoped<ContestBook>();
        services.AddScoped<ContestRights>();
    }
}
