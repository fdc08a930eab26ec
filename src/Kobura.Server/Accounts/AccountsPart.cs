using Kobura.Server.Data;
using Microsoft.AspNetCore.Authentication.BearerToken;
using Microsoft.AspNetCore.DataProtection;
using Microsoft.AspNetCore.Identity;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

internal sealed class AccountsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {
        // The keys for tokens of the rooms needn't survive a restart, as games get a new token for each connection.
        services.AddDataProtection().UseEphemeralDataProtectionProvider();
        services.AddAuthentication(BearerTokenDefaults.AuthenticationScheme).AddBearerToken();
        services.AddAuthorization();
        services.AddSingleton<IPasswordHasher<Player>, PasswordHasher<Player>>();
        services.AddSingleton<Passwords>();
        services.AddSingleton<Mail>();
        services.AddSingleton<PlayerTokens>();
        services.AddSingleton<SigningKey>();
        services.AddSingleton<Names>();
        services.AddScoped<AccountBook>();
        services.AddScoped<Profiles>();
        services.AddScoped<Backups>();
        services.AddScoped<Roles>();
        services.AddScoped<Verification>();
        foreach (var part in ServerParts.TypesOf<IProfilePart>())
        {
            services.AddScoped(typeof(IProfilePart), part);
        }
    }

    public void Map(WebApplication app) => app.MapEmailConfirmation();

    /// <summary>Fills in <see cref="Player.NameRead"/> where a migration has emptied it, and gives the roles in the settings.</summary>
    public void Prepare(IServiceProvider services)
    {
        var db = services.GetRequiredService<KoburaDb>();
        foreach (var player in db.Players.Where(static p => p.NameRead == "").ToList())
        {
            db.Entry(player).Property(static p => p.NameRead).CurrentValue = Names.LookalikeKey(player.NameKey);
        }

        db.SaveChanges();
        services.GetRequiredService<Roles>().GiveAll();
    }
}
