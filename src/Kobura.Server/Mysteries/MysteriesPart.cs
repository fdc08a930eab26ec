/*
 * Registers the story's services per scope; Prepare then adds missing objective rows, so it needs
 * a working database.
 */
namespace Kobura.Server.Mysteries;

internal sealed class MysteriesPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options) => services.AddScoped<StoryBook>().AddScoped<StoryClothes>();

    public void Prepare(IServiceProvider services) => services.GetRequiredService<StoryBook>().AddMissingObjectives();
}
