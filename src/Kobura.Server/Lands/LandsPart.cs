/*
 * Registers LandBook as a scoped service, one instance per service scope.
 */
namespace Kobura.Server.Lands;

internal sealed class LandsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options) => services.AddScoped<LandBook>();
}
