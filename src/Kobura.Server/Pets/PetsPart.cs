/*
 * Registers the services for pets: one PetNames for all, but a Nests for each scope, as its
 * KoburaDb can't serve several requests at once.
 */
namespace Kobura.Server.Pets;

internal sealed class PetsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddSingleton<PetNames>();
        services.AddScoped<Nests>();
    }
}
