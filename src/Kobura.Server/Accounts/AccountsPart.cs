using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.AspNetCore.Authentication.BearerToken;
using Microsoft.AspNetCore.DataProtection;
using Microsoft.AspNetCore.Identity;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

internal sealed class AccountsPart : IServerPart
{
    public void AddServices(IServiceCollection services, ServerOptions options)
    {

        // It seals the tokens for the rooms, and games ask for a new one at each connection.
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
        foreach (var part in ServerParts.Of<IProfilePart>())
        {
            services.AddScoped(typeof(IProfilePart), part);
        }
    }

    public void Map(WebApplication app) => app.MapEmailConfirmation();

    /// <summary>
    /// All names are read anew, with those that are forbidden or wait: a newer server can see more that looks alike, or somebody else could be called like that.
    /// </summary>
    public void Prepare(IServiceProvider services)
    {
        var db = services.GetRequiredService<KoburaDb>();
        db.Players.ExecuteUpdate(static set => set.SetProperty(static p => p.NameRead, Names.ReadKeys<Player>(nameof(Player.NameKey))));
        db.Set<OldName>().ExecuteUpdate(static set => set.SetProperty(static n => n.Read, Names.ReadKeys<OldName>(nameof(OldName.Read))));
        services.GetRequiredService<Roles>().GiveAll();
    }
}
