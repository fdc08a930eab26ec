/*
 * Brings the stored roles in line with the owner's settings. GiveAll clears the roles and gives
 * them anew directly in the database, so Player objects that are already loaded don't change.
 * OfNew answers the same question for a single new account.
 */
using System.Globalization;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>
/// The administrators and moderators in the owner's settings. The settings have account numbers, since names can pass to other accounts.
/// </summary>
public sealed class Roles(KoburaDb db, ServerOptions options)
{
    private const string Admin = "Admin", Moderator = "Moderator";

    public void GiveAll()
    {
        var admins = Numbers(options.Admins);
        if (options.OldestIsAdmin)
        {
            // The lowest account number counts as the oldest. The cast to a nullable number makes
            // Min return null instead of throwing when there are no players.
            admins.Add(db.RealPlayers.Min(static p => (long?)p.Id) ?? 0);
        }

        db.Staff.ExecuteUpdate(static set => set.SetProperty(p => p.Role, ""));
        Give(Numbers(options.Moderators), Moderator);
        // Administrators come last, so an account in both lists ends as Admin.
        Give(admins, Admin);
        // Relies on the new roles: whoever isn't an administrator any more loses the
        // administrators' rune.
        db.Players.Where(static p => p.Role != Admin && p.SelectedRune == Sign.AdminID).ExecuteUpdate(static set => set.SetProperty(p => p.SelectedRune, 0));
    }

    public async Task<string> OfNew(long id) =>
        options.OldestIsAdmin && !await db.RealPlayers.AnyAsync(p => p.Id != id) ? Admin : "";

    private void Give(List<long> ids, string role) =>
        db.Players.Where(p => ids.Contains(p.Id)).ExecuteUpdate(set => set.SetProperty(p => p.Role, role));

    private static List<long> Numbers(string list) =>
        [.. list.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries).Select(static n => long.Parse(n, CultureInfo.InvariantCulture))];
}
