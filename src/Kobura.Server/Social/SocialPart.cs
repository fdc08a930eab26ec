/*
 * Registers the services for chat, letters and moderation.
 */
namespace Kobura.Server.Social;

internal sealed class SocialPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddSingleton<Whereabouts>();
        services.AddSingleton<Wording>();
        // Services that take KoburaDb, such as Moderation and SchoolRadio, have to be scoped: a
        // singleton would hold on to one database context for good.
        services.AddScoped<ListedPlayers>();
        services.AddScoped<Letters>();
        services.AddScoped<Acquaintances>();
        services.AddScoped<Chat>();
        services.AddScoped<GlobalChat>();
        services.AddScoped<Milestones>();
        services.AddScoped<SchoolRadio>();
        services.AddScoped<Moderation>();
        services.AddScoped<Evidence>();
        services.AddScoped<Leaders>();
    }
}
