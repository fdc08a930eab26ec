/*
 * Registers Duels as a singleton, since its notes must outlive single requests.
 */
namespace Kobura.Server.Arena;

internal sealed class ArenaPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options) => services.AddSingleton<Duels>();
}
