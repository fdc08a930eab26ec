/*
 * Registers the creation services and prepares their data. ReadyMade must run before JoinedLists,
 * which looks up the game's own creations in the first edition.
 */
using Kobura.Server.Data;

namespace Kobura.Server.Creations;

internal sealed class CreationsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddScoped<CreationStore>();
        services.AddScoped<CreationLists>();
    }

    public void Prepare(IServiceProvider services)
    {
        var db = services.GetRequiredService<KoburaDb>();
        ReadyMade.Prepare(db);
        JoinedLists.Prepare(db);
    }
}
