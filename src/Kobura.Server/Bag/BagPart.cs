/*
 * Registers Bags per scope, in keeping with the database context it takes.
 */
namespace Kobura.Server.Bag;

internal sealed class BagPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options) => services.AddScoped<Bags>();
}
