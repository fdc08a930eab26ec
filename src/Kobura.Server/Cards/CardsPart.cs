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

    /// <summary>A battle that the server's end has cut off is a draw.</summary>
    public void Prepare(IServiceProvider services)
    {
        // No move has so long, but by a clock that was ahead.
        DateTime now = DateTime.UtcNow, latest = now.AddMinutes(10);
        var db = services.GetRequiredService<KoburaDb>();
        db.Set<CardMatch>().Where(m => m.Begun != null && m.Ended == null && (m.Until < now || m.Until > latest))
            .ExecuteUpdate(set => set.SetProperty(static m => m.Ended, now));
    }
}
