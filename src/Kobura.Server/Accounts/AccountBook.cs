using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>Which account a device plays with.</summary>
public sealed class AccountBook(KoburaDb db, Names names)
{
    /// <summary>The number of the device's account, or 0.</summary>
    public Task<long> Find(string keyHash) =>
        db.Devices.Where(d => d.KeyHash == keyHash).Select(static d => d.PlayerId).FirstOrDefaultAsync();

    /// <summary>The device's account; made now if it has none.</summary>
    public async Task<Player> FindOrCreate(string keyHash)
    {
        long id = await Find(keyHash).ConfigureAwait(false);
        return id != 0
            ? await db.Players.SingleAsync(p => p.Id == id).ConfigureAwait(false)
            : await Create(keyHash).ConfigureAwait(false);
    }

    private async Task<Player> Create(string keyHash)
    {
        string name = names.Make();
        while (await IsTaken(name).ConfigureAwait(false))
        {
            name = names.Make();
        }

        var player = new Player { Name = name, NameKey = Names.Key(name), Created = DateTime.UtcNow };
        db.Players.Add(player);
        await db.SaveChangesAsync().ConfigureAwait(false);
        db.Devices.Add(new Device { KeyHash = keyHash, PlayerId = player.Id, HomePlayerId = player.Id });
        return player;
    }

    public Task<bool> IsTaken(string name)
    {
        string key = Names.Key(name);
        return db.Players.AnyAsync(p => p.NameKey == key);
    }

    /// <summary>Gives the player another name; false if someone has it.</summary>
    public async Task<bool> Rename(Player player, string name)
    {
        if (Names.Key(name) != player.NameKey && await IsTaken(name).ConfigureAwait(false))
        {
            return false;
        }

        (player.Name, player.NameKey) = (name, Names.Key(name));
        return true;
    }
}
