/*
 * Registers Loot as a scoped service, one instance per service scope.
 */
namespace Kobura.Server.Monsters;

internal sealed class MonstersPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options) => services.AddScoped<Loot>();
}
