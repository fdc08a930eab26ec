using Kobura.Server.Accounts;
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

    /// <summary>
    /// Nobody loses a battle, or counts as who left it, because the server was off: what its end has cut off is a draw. And names at the table that are older
    /// than their readings get one, or somebody else could be called like that.
    /// </summary>
    public void Prepare(IServiceProvider services)
    {
        // No move has so long, but by a clock that was ahead.
        DateTime now = DateTime.UtcNow, latest = now.AddMinutes(10);
        var db = services.GetRequiredService<KoburaDb>();
        db.Set<CardMatch>().Where(m => m.Begun != null && m.Ended == null && (m.Until < now || m.Until > latest))
            .ExecuteUpdate(set => set.SetProperty(static m => m.Ended, now));

        foreach (var account in db.Set<CardAccount>().Where(static a => a.StyledName != "" && a.StyledRead == "").ToList())
        {
            db.Entry(account).Property(static a => a.StyledRead).CurrentValue = Names.Read(CardAccount.LettersOf(account.StyledName));
        }

        db.SaveChanges();
    }
}
