namespace Kobura.Server.Cards;

internal sealed class CardsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddScoped<CardCollection>();
        services.AddScoped<CardAccounts>();
        services.AddScoped<ComputerTable>();
        services.AddScoped<CardMatches>();
        services.AddSingleton<LeftBattles>();
        services.AddScoped<CardTrades>();
    }
}
