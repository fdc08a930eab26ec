using Kobura.Server.Cards;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Server.Social;
using Kobura.Server.Social.Friendship;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>Methods that change something need a transaction.</summary>
public sealed class AccountBook(
    KoburaDb db, Changes changes, Names names, Wording wording, Roles roles, RateLimits rates, ServerOptions options, Connections connections, CreationStore creations)
{
    private const int RenamesPerDay = 5;

    /// <summary>Number of the device's account; 0 for none.</summary>
    public Task<long> Find(string keyHash) =>
        db.Devices.Where(d => d.KeyHash == keyHash).Select(static d => d.PlayerId).FirstOrDefaultAsync();

    public Task<Player?> Player(long id) => db.Players.SingleOrDefaultAsync(p => p.Id == id);

    public async Task<Player> FindOrCreate(Ask ask)
    {
        long id = await Find(ask.DeviceHash!);
        return await Player(id) ?? await Create(ask);
    }

    public async Task<Player> Create(Ask ask)
    {
        if (!rates.Allows($"account {ask.ClientNetwork}", options.AccountsPerHour, options.AccountsPerHour, TimeSpan.FromHours(1)))
        {
            throw new Refusal("Too many new players come from your network, please try again later");
        }

        string name = await MakeName(ask.Optional("language"));
        var player = new Player { Name = name, NameKey = Names.Key(name), Created = DateTime.UtcNow };
        db.Players.Add(player);
        await db.SaveChangesAsync();
        player.Role = await roles.OfNew(player.Id);
        var device = await Device(ask.DeviceHash!, player.Id);

        // If the device's own account has no password, the device keeps it, since nobody could log in to it again.
        bool staysGuest = await db.Players.AnyAsync(p => p.Id == device.HomePlayerId && p.PasswordHash == null);
        (device.PlayerId, device.HomePlayerId) = (player.Id, staysGuest ? device.HomePlayerId : player.Id);
        return player;
    }

    /// <summary>
    /// Connects the device with another account, whose password must be checked already. The device's own account is kept for later.
    /// </summary>
    public async Task LogIn(string keyHash, long playerId) => (await Device(keyHash, playerId)).PlayerId = playerId;

    /// <summary>
    /// Switches a device from another account back to its own. A device that already uses its own account is forgotten, and gets a new account later.
    /// Returns false if such a device must keep its account, since it has no password and nobody could log in to it again.
    /// </summary>
    public async Task<bool> LogOut(string keyHash)
    {
        var device = await db.Devices.FindAsync(keyHash);
        if (device is null)
        {
            return true;
        }

        if (device.HomePlayerId is { } home && home != device.PlayerId)
        {
            device.PlayerId = home;
            return true;
        }

        if (await db.Players.AnyAsync(p => p.Id == device.PlayerId && p.PasswordHash == null))
        {
            return false;
        }

        db.Devices.Remove(device);
        return true;
    }

    /// <summary>Sets a new password and logs out all other devices.</summary>
    public async Task ChoosePassword(Player player, string hash, string keyHash)
    {
        player.PasswordHash = hash;
        changes.WhenSaved(() => connections.Disconnect(player.Id, butDevices: [keyHash]));
        var others = db.Devices.Where(d => d.KeyHash != keyHash);
        await others.Where(d => d.HomePlayerId == player.Id).ExecuteUpdateAsync(static set => set.SetProperty(static d => d.HomePlayerId, (long?)null));
        await others.Where(d => d.PlayerId == player.Id && d.HomePlayerId == null).ExecuteDeleteAsync();
        await SendHome(others.Where(d => d.PlayerId == player.Id));
    }

    /// <summary>Deletes the account and its data, but nothing that other players use. Other players' devices return to their own accounts.</summary>
    public async Task Delete(Player player)
    {
        changes.WhenSaved(() => connections.Disconnect(player.Id));
        await SendHome(db.Devices.Where(d => d.PlayerId == player.Id && d.HomePlayerId != null && d.HomePlayerId != player.Id));
        foreach (long friend in await db.Set<BondYes>().Where(b => b.OtherId == player.Id && b.IsBond).Select(static b => b.PlayerId).ToListAsync())
        {
            await db.KeepFriendshipRank(friend);
        }

        await RoomName.Forget(db, db.RoomNames.Where(r => r.PlayerId == player.Id));
        await db.Set<CardTrade>().Where(t => t.OpenerId == player.Id && t.PartnerCard == "").ExecuteDeleteAsync();
        await creations.LeaveToOthers(player);
        await db.KeepRemains(player);
        db.Players.Remove(player);
    }

    /// <summary>Whether a name is taken, looks like a taken one, or is forbidden.</summary>
    public async Task<bool> IsTaken(string name, long but = 0)
    {
        string read = Names.LookalikeKey(name);
        return await db.RealPlayers.AnyAsync(p => p.NameRead == read && p.Id != but) || await db.IsForbidden(name);
    }

    public async Task<bool> Rename(Player player, string name)
    {
        if (name == player.Name)
        {
            return true;
        }

        Chat.CheckMayWrite(player);
        if (wording.ReasonToRefuseName(name) is { } why)
        {
            throw new Refusal(why);
        }

        if (!player.IsModerator && Names.HasTitle(name))
        {
            throw new Refusal("Only those who look after the game are called like that");
        }

        await db.LockNames();
        if (await IsTaken(name, player.Id))
        {
            return false;
        }

        if (!rates.Allows($"name {player.Id}", RenamesPerDay, RenamesPerDay, TimeSpan.FromDays(1)))
        {
            throw new Refusal("You have changed your name often today, try again tomorrow");
        }

        db.Add(new OldName { PlayerId = player.Id, Name = player.Name, Read = player.NameRead, Until = DateTime.UtcNow });
        (player.Name, player.NameKey) = (name, Names.Key(name));
        changes.WhenSaved(() => connections.UpdateAccount(player));
        return true;
    }

    public async Task<string> MakeName(string language = "")
    {
        string name = names.Make(language);
        while (await IsTaken(name))
        {
            name = names.Make(language);
        }

        return name;
    }

    public Task ForgetNames(Player player) => db.Set<OldName>().Where(n => n.PlayerId == player.Id).ExecuteDeleteAsync();

    private static Task SendHome(IQueryable<Device> devices) =>
        devices.ExecuteUpdateAsync(static set => set.SetProperty(static d => d.PlayerId, static d => d.HomePlayerId!.Value));

    private async Task<Device> Device(string keyHash, long playerId) =>
        await db.Devices.FindAsync(keyHash)
        ?? db.Devices.Add(new Device { KeyHash = keyHash, PlayerId = playerId }).Entity;
}
