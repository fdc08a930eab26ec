using System.Globalization;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>
/// Who looks after this server, as its owner's settings say. Accounts are named by their numbers, since names can change hands.
/// </summary>
public sealed class Roles(KoburaDb db, Names names, ServerOptions options)
{
    private const string Admin = "Admin", Moderator = "Moderator";

    /// <summary>Gives the roles of the settings and takes all others back.</summary>
    public void GiveAll()
    {
        var admins = Numbers(options.Admins);
        if (options.OldestIsAdmin)
        {
            admins.Add(db.Playing.Min(static p => (long?)p.Id) ?? 0);
        }

        long[] before = [.. db.Staff.Select(static p => p.Id)];
        db.Staff.ExecuteUpdate(static set => set.SetProperty(p => p.Role, ""));
        Give(Numbers(options.Moderators), Moderator);
        Give(admins, Admin);
        foreach (var player in db.Players.Where(p => before.Contains(p.Id)).ToList())
        {
            TakeSigns(player);
        }

        db.SaveChanges();
    }

    /// <summary>The role of an account that was made just now.</summary>
    public async Task<string> OfNew(long id) =>
        options.OldestIsAdmin && !await db.Playing.AnyAsync(p => p.Id != id).ConfigureAwait(false) ? Admin : "";

    /// <summary>Players would go on taking who has lost an office for somebody who looks after them.</summary>
    private void TakeSigns(Player player)
    {
        if (!player.IsAdmin && player.SelectedRune == Sign.Admin)
        {
            player.SelectedRune = 0;
        }

        if (player.Role.Length > 0)
        {
            return;
        }

        db.Set<CardAccount>().Find(player.Id)?.StyledName = "";
        player.Status = Names.IsOfStaff(Wording.WithoutTags(player.Status)) ? "" : player.Status;
        while (Names.IsNameOfStaff(player.Name) || db.Players.Any(p => p.NameKey == player.NameKey && p.Id != player.Id))
        {
            // By which they still log in.
            db.Add(new OldName { PlayerId = player.Id, Name = "", Read = Names.Read(player.Name), Until = DateTime.UtcNow });
            player.Name = names.Make();
            player.NameKey = Names.Key(player.Name);
        }
    }

    private void Give(List<long> ids, string role) =>
        db.Players.Where(p => ids.Contains(p.Id)).ExecuteUpdate(set => set.SetProperty(p => p.Role, role));

    private static List<long> Numbers(string list) =>
        [.. list.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries).Select(static n => long.Parse(n, CultureInfo.InvariantCulture))];
}
