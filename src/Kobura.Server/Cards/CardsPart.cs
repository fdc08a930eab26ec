using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Cards;

internal sealed class CardsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddScoped<CardCollection>();
        services.AddScoped<CardAccounts>();
        services.AddScoped<ComputerTable>();
        services.AddScoped<CardMatches>();
        services.AddScoped<CardTrades>();
    }

    /// <summary>Battles whose time is over end in a draw, since the players couldn't move while the server was off.</summary>
    public void Prepare(IServiceProvider services)
    {
        var now = DateTime.UtcNow;
        services.GetRequiredService<KoburaDb>().Set<CardMatch>().Where(m => m.Begun != null && m.Ended == null && m.Until < now)
            .ExecuteUpdate(set => set.SetProperty(static m => m.Ended, now));
    }
}
