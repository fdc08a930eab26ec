using Kobura.Server.Cards;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Kobura.Server.Pets;
using Kobura.Server.Rooms;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Social;
using Kobura.Server.Social.Clans;
using Kobura.Server.Social.Friendship;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>Which account a device plays with. Call these inside a transaction.</summary>
public sealed class AccountBook(
    KoburaDb db, Changes changes, Names names, Wording wording, Roles roles, Pace pace, Efforts efforts, ServerOptions options, Connections connections,
    CreationStore creations)
{
    /// <summary>
    /// Days for which a name waits for who has given it up: friends would take its next bearer for them. Days for which they must have had it, or
    /// some who try many names would keep them from all others.
    /// </summary>
    private const int Waits = 30, Worn = 1;

    /// <summary>
    /// The same for a name of today, in hours and minutes: who tries another one may want it back, and a program that looks at their page all the time would be faster.
    /// </summary>
    private const int WaitsToday = 1, WornToday = 10;

    /// <summary>Name of the <see cref="Clock"/> that has to run out before somebody who came in with the password deletes the account.</summary>
    internal const string Deletion = "deletion";

    /// <summary>How long the owner has to choose another password before somebody who knows it can do what can't be taken back.</summary>
    internal static readonly TimeSpan Warning = TimeSpan.FromDays(7);

    /// <summary>Begins the name of the <see cref="Clock"/> that runs for each device which came in with the password.</summary>
    private const string Newcomer = "newcomer ";

    /// <summary>The same for one that has left the account meanwhile: until it runs out, the other one goes on.</summary>
    private const string Away = Newcomer + "away ";

    /// <summary>
    /// Begins the name of the <see cref="Clock"/> that runs on a device where somebody has chosen another password without knowing the one before. The device and the
    /// digest of that follow.
    /// </summary>
    private const string Former = "former password ";

    internal const string Wait = "Please wait a minute";

    /// <summary>The number of the device's account, or 0.</summary>
    public Task<long> Find(string keyHash) =>
        db.Devices.Where(d => d.KeyHash == keyHash).Select(static d => d.PlayerId).FirstOrDefaultAsync();

    public Task<Player?> Player(long id) => db.Players.SingleOrDefaultAsync(p => p.Id == id);

    /// <summary>The asking device's account; made now if it has none.</summary>
    public async Task<Player> FindOrCreate(Ask ask)
    {
        long id = await Find(ask.Device!).ConfigureAwait(false);
        return await Player(id).ConfigureAwait(false) ?? await Create(ask).ConfigureAwait(false);
    }

    /// <summary>Makes a new account, which becomes the asking device's own. When one address makes many, its games have to work for more.</summary>
    public async Task<Player> Create(Ask ask)
    {
        if (!pace.Allows($"account {ask.Address}", options.AccountsPerHour, options.AccountsPerHour, TimeSpan.FromHours(1)))
        {
            efforts.Expect(ask, "Too many new players come from your network, please try again later");
        }

        string name = await MakeName(ask.Optional("language")).ConfigureAwait(false);
        var player = new Player { Name = name, NameKey = Names.Key(name), Created = DateTime.UtcNow };
        db.Players.Add(player);
        await db.SaveChangesAsync().ConfigureAwait(false);
        player.Role = await roles.OfNew(player.Id).ConfigureAwait(false);
        var device = await Device(ask.Device!, player.Id).ConfigureAwait(false);
        if (device.PlayerId != player.Id)
        {
            await NoteAway(device.KeyHash, device.PlayerId).ConfigureAwait(false);
        }

        // To an account without a password only the device leads back, so a guest's new one doesn't take its place.
        bool staysGuest = await db.Players.AnyAsync(p => p.Id == device.HomePlayerId && p.PasswordHash == null).ConfigureAwait(false);
        if (device.HomePlayerId is { } earlier)
        {
            await Remember(device.KeyHash, staysGuest ? player.Id : earlier, isHome: true).ConfigureAwait(false);
        }

        (device.PlayerId, device.HomePlayerId) = (player.Id, staysGuest ? device.HomePlayerId : player.Id);
        return player;
    }

    /// <summary>
    /// Lets the device play with an account whose password was given. Its own account waits for its return. True if it isn't the owner's yet, so
    /// that they should hear of it.
    /// </summary>
    public async Task<bool> LogIn(string keyHash, long playerId)
    {
        long left = await Find(keyHash).ConfigureAwait(false);
        if (left != 0 && left != playerId)
        {
            await NoteAway(keyHash, left).ConfigureAwait(false);
        }

        var device = await Device(keyHash, playerId).ConfigureAwait(false);
        device.PlayerId = playerId;
        var (clocks, now) = (db.Set<Clock>(), DateTime.UtcNow);
        var away = await clocks.FindAsync(playerId, Away + keyHash).ConfigureAwait(false);
        var former = await db.Set<FormerDevice>().FindAsync(keyHash, playerId).ConfigureAwait(false);
        if (device.HomePlayerId == playerId || former is { IsHome: true })
        {
            if (left == playerId || away is null || away.Ends > now - Warning
                || !await Settled.AnyAsync(d => d.PlayerId == playerId && d.KeyHash != keyHash).ConfigureAwait(false))
            {
                return false;
            }

            // Who has made the account at a friend's or at school plays at home since, and somebody there may have seen the password.
            device.HomePlayerId = device.HomePlayerId == playerId ? null : device.HomePlayerId;
            former?.IsHome = false;
            away.Ends = now;
        }

        var wait = await clocks.FindAsync(playerId, Newcomer + keyHash).ConfigureAwait(false)
            ?? clocks.Add(new Clock { PlayerId = playerId, Name = Newcomer + keyHash, Ends = now + Warning }).Entity;
        if (away is not null)
        {
            wait.Ends += away.Ends < now ? now - away.Ends : TimeSpan.Zero;
            clocks.Remove(away);
        }

        return wait.Ends > now;
    }

    /// <summary>
    /// The digest of the password before the last one, if that still opens the account on this device; else null. A friend whom the player leaves alone with the
    /// open game could choose another password and log out: the account would be theirs.
    /// </summary>
    public async Task<string?> FormerPassword(long playerId, string keyHash)
    {
        string begins = $"{Former}{keyHash} ";
        return (await db.Set<Clock>().Where(c => c.PlayerId == playerId && c.Name.StartsWith(begins) && c.Ends > DateTime.UtcNow)
            .Select(static c => c.Name).FirstOrDefaultAsync().ConfigureAwait(false))?[begins.Length..];
    }

    /// <summary>
    /// Whether the password came along in the field old_password that the player had before anybody chose another one without knowing it; refuses a wrong one. It takes
    /// long on purpose, so call it outside a transaction.
    /// </summary>
    public async Task<bool> Knows(Ask ask, Passwords passwords)
    {
        // Who came in with the old one doesn't keep the owner from it.
        if (!pace.Allows($"password {ask.Device}", 5, 1, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal(Wait);
        }

        string told = ask.Optional("old_password");
        string? last = ask.Player.PasswordHash, former = await FormerPassword(ask.Player.Id, ask.Device!).ConfigureAwait(false);
        if (told.Length == 0 || last is null || passwords.IsRight(former ?? last, told))
        {
            return told.Length > 0 && last is not null;
        }

        // The last one can be that of the friend, or the player's own since a day; or they choose it once more, since the answer was lost.
        return (former is not null && passwords.IsRight(last, told)) || passwords.IsRight(last, ask.Optional("user_password"))
            ? false : throw new Refusal("This isn't your present password");
    }

    /// <summary>
    /// Has the account open with another password from now on, and logs out who came in with the one before. Whoever didn't know that may not be the owner, who
    /// still comes back with it on this device for a week.
    /// </summary>
    public async Task ChoosePassword(Player player, string hash, string keyHash, bool isKnown)
    {
        string? before = await FormerPassword(player.Id, keyHash).ConfigureAwait(false) ?? player.PasswordHash;
        player.PasswordHash = hash;
        await LogOutGuests(player, keyHash).ConfigureAwait(false);
        if (!isKnown && before is not null)
        {
            db.Add(new Clock { PlayerId = player.Id, Name = $"{Former}{keyHash} {before}", Ends = DateTime.UtcNow + Warning });
        }
    }

    /// <summary>Refuses who isn't <see cref="Who.Owner"/>.</summary>
    public async Task CheckIsOwner(Ask ask)
    {
        if (await IsNewcomer(ask).ConfigureAwait(false))
        {
            throw new Refusal("You came in with the password. From here this works a week later, and at once where you play most");
        }
    }

    /// <summary>
    /// Whether a device came in with the password so lately that who plays there may not be the owner; or was logged out while its request waited, by who
    /// has chosen another one.
    /// </summary>
    public Task<bool> IsNewcomer(Ask ask) => IsNewcomer(ask.Player, ask.Device!);

    /// <inheritdoc cref="IsNewcomer(Ask)"/>
    public async Task<bool> IsNewcomer(Player player, string keyHash) =>
        !await Settled.AnyAsync(d => d.KeyHash == keyHash && d.PlayerId == player.Id).ConfigureAwait(false);

    /// <summary>
    /// Returns the device to its own account; from there it leaves for a new one. False if nobody could come back to the
    /// account, because it has no password.
    /// </summary>
    public async Task<bool> LogOut(string keyHash)
    {
        await CloseHomes(db.Devices.Where(d => d.KeyHash == keyHash)).ConfigureAwait(false);
        var device = await db.Devices.FindAsync(keyHash).ConfigureAwait(false);
        if (device is null)
        {
            return true;
        }

        long left = device.PlayerId;
        bool isHome = device.HomePlayerId == left;
        if (device.HomePlayerId is { } home && !isHome)
        {
            device.PlayerId = home;
        }
        else if (await db.Players.AnyAsync(p => p.Id == left && p.PasswordHash != null).ConfigureAwait(false))
        {
            db.Devices.Remove(device);
        }
        else
        {
            return false;
        }

        await Remember(keyHash, left, isHome).ConfigureAwait(false);
        await NoteAway(keyHash, left).ConfigureAwait(false);
        return true;
    }

    /// <summary>Whether the device has played with the account of that <see cref="Player.NameKey"/> and left it.</summary>
    public Task<bool> HasLeft(string keyHash, string name) =>
        db.Set<FormerDevice>().AnyAsync(d => d.KeyHash == keyHash && db.Players.Any(p => p.Id == d.PlayerId && p.NameKey == name));

    /// <summary>
    /// Deletes the account with all that belongs to it, but takes nothing from others that they have of it. Devices that were guests return
    /// to their own accounts.
    /// </summary>
    public async Task Delete(Player player)
    {
        // In a room nobody could complain about who no longer exists.
        changes.WhenSaved(() => connections.SendAway(player.Id));
        await CloseHomes(db.Devices.Where(d => d.PlayerId == player.Id)).ConfigureAwait(false);
        await db.Devices.Where(d => d.PlayerId == player.Id && d.HomePlayerId != null && d.HomePlayerId != player.Id)
            .ExecuteUpdateAsync(static set => set.SetProperty(d => d.PlayerId, d => d.HomePlayerId!.Value)).ConfigureAwait(false);
        foreach (long friend in await db.Set<BondYes>().Where(b => b.OtherId == player.Id && b.IsBond).Select(static b => b.PlayerId).ToListAsync().ConfigureAwait(false))
        {
            await db.KeepFriendshipRank(friend).ConfigureAwait(false);
        }

        GiveUpName(player);
        await KeepNames(player).ConfigureAwait(false);
        await RoomName.Forget(db, db.RoomNames.Where(r => r.PlayerId == player.Id)).ConfigureAwait(false);

        // What they have called an offer could be blocked by nobody any more, nor taken away.
        await db.Set<CardTrade>().Where(t => t.OpenerId == player.Id && t.PartnerCard == "").ExecuteDeleteAsync().ConfigureAwait(false);
        await creations.LeaveToOthers(player).ConfigureAwait(false);
        await db.KeepPartner(player.Id).ConfigureAwait(false);
        await db.KeepRemains(player).ConfigureAwait(false);
        db.Players.Remove(player);
    }

    /// <summary>
    /// Whoever plays with the account because they know its password has to know the next one: their devices return to their own accounts. The
    /// device for which the account was made stays, also when it has been away.
    /// </summary>
    private async Task LogOutGuests(Player player, string butDevice)
    {
        string[] stay = [butDevice, .. await Homes(player).Select(static d => d.KeyHash).ToListAsync().ConfigureAwait(false)];
        var guests = db.Devices.Where(d => d.PlayerId == player.Id && !stay.Contains(d.KeyHash));
        changes.WhenSaved(() => connections.SendAway(player.Id, butDevices: stay));

        // Where it was chosen is the owner's machine, also after they have logged out.
        await db.Set<Clock>().Where(c => c.PlayerId == player.Id && (c.Name == Deletion || c.Name.StartsWith(Former)
                || (c.Name.StartsWith(Newcomer) && c.Name != Newcomer + butDevice)))
            .ExecuteDeleteAsync().ConfigureAwait(false);
        await CloseHomes(guests).ConfigureAwait(false);
        await guests.Where(static d => d.HomePlayerId == null).ExecuteDeleteAsync().ConfigureAwait(false);
        await guests.ExecuteUpdateAsync(static set => set.SetProperty(d => d.PlayerId, d => d.HomePlayerId!.Value)).ConfigureAwait(false);
    }

    /// <summary>Whether the account was made for that device, which plays with it.</summary>
    public Task<bool> IsHome(Player player, string keyHash) => Homes(player).AnyAsync(d => d.KeyHash == keyHash);

    /// <summary>Whether somebody has that name, or one that reads like it, or had it until lately. Who had theirs before keeps it.</summary>
    /// <param name="but">Number of an account that doesn't count.</param>
    public async Task<bool> IsTaken(string name, long but = 0)
    {
        var alike = new Likeness(name);
        string[] reads = alike.Reads;
        var borne = await db.Players.Where(p => reads.Contains(p.NameRead) && p.Id != but).Select(static p => new { Read = p.NameRead, p.Name })
            .ToListAsync().ConfigureAwait(false);
        return borne.Exists(n => alike.Has(n.Read, n.Name)) || await Awaits(alike, but).ConfigureAwait(false);
    }

    /// <summary>
    /// Gives the asking player another name, in a transaction of its own: all names are looked through, and nobody's changes wait for who tries
    /// taken ones.
    /// </summary>
    public async Task<bool> Rename(Ask ask, string name) => !await IsTaken(name, ask.Player.Id).ConfigureAwait(false) && await changes.Make(
        ask.Player.Id,
        async () =>
        {
            db.ChangeTracker.Clear();
            return await Rename(await Player(ask.Player.Id).ConfigureAwait(false) ?? throw new Refusal("There is no such player"), name).ConfigureAwait(false);
        },
        readsAll: true).ConfigureAwait(false);

    /// <summary>Gives the player another name, five times a day at most, and remembers the old one; false if someone has it. Refuses bad words.</summary>
    public async Task<bool> Rename(Player player, string name)
    {
        if (name == player.Name)
        {
            return true;
        }

        Chat.CheckMayWrite(player);
        if (wording.WhyNoName(name) is { } why)
        {
            throw new Refusal(why);
        }

        if (!player.IsModerator && Names.IsNameOfStaff(name))
        {
            throw new Refusal("Only those who look after the game are called like that");
        }

        if (!MayRename(cost: 0))
        {
            throw new Refusal("You have changed your name often today, try again tomorrow");
        }

        await db.HoldNames().ConfigureAwait(false);
        if (await IsTaken(name, player.Id).ConfigureAwait(false))
        {
            return false;
        }

        // Names that others have cost none of the five: the good ones are often taken.
        MayRename(cost: 1);
        await GiveWay(name, player.Id).ConfigureAwait(false);
        GiveUpName(player);
        db.Add(new OldName { PlayerId = player.Id, Name = player.Name, Read = Names.Read(player.Name), Until = DateTime.UtcNow });
        (player.Name, player.NameKey) = (name, Names.Key(name));
        changes.WhenSaved(() => connections.Renew(player));
        return true;

        bool MayRename(int cost) => pace.Allows($"name {player.Id}", 5, 5, TimeSpan.FromDays(1), cost);
    }

    /// <summary>A friendly name that nobody has.</summary>
    public async Task<string> MakeName(string language = "")
    {
        string name = names.Make(language);
        while (await IsTaken(name).ConfigureAwait(false))
        {
            name = names.Make(language);
        }

        return name;
    }

    /// <summary>
    /// Whoever was called like that when they blocked somebody is shown to them under a made-up name from now on: the player who takes it would be blamed for what they
    /// say. With a second account somebody can take it to learn how they are called now. Call it inside a transaction.
    /// </summary>
    public async Task GiveWay(string name, long to)
    {
        var alike = new Likeness(name);
        string[] reads = alike.Reads;
        long[] former = await db.Set<OldName>().Where(n => reads.Contains(n.Read) && n.PlayerId != to).Select(static n => n.PlayerId).ToArrayAsync().ConfigureAwait(false);
        var shown = await db.Set<Acquaintance>().Where(a => a.Called != "" && former.Contains(a.PlayerId)).ToListAsync().ConfigureAwait(false);
        foreach (var ofOne in shown.Where(a => alike.Has(Names.Read(a.Called), a.Called)).GroupBy(static a => a.PlayerId))
        {
            string other = await MakeName().ConfigureAwait(false);
            foreach (var one in ofOne)
            {
                one.Called = other;
            }
        }
    }

    /// <summary>Call it before the player has another name, or goes.</summary>
    internal void GiveUpName(Player player)
    {
        string key = player.NameKey;
    }

    /// <summary>What others read of the player: present and former names, also at the card table, the lines below them, and what clan and pets are called.</summary>
    public async Task<List<string>> ReadOf(long player)
    {
        var own = db.Players.Where(p => p.Id == player);
        var read = await own.Select(static p => p.Name)
            .Concat(db.Set<OldName>().Where(n => n.PlayerId == player && n.Name != "").Select(static n => n.Name))
            .Concat(own.Select(static p => p.Status)).Concat(own.Select(static p => p.AboutMe))
            .Concat(db.Set<CardAccount>().Where(a => a.PlayerId == player).Select(static a => a.StyledName))
            .Concat(db.Set<ClanMember>().Where(m => m.PlayerId == player).Select(static m => m.Clan.Name))
            .Concat(db.Set<HatchedPet>().Where(p => p.PlayerId == player).Select(static p => p.Name)).ToListAsync().ConfigureAwait(false);
        return read.ConvertAll(Wording.WithoutTags);
    }

    /// <summary>Nobody reads any more what the player was called before. For others the names are as little free as they were.</summary>
    public Task ForgetNames(Player player) =>
        db.Set<OldName>().Where(n => n.PlayerId == player.Id).ExecuteUpdateAsync(static set => set.SetProperty(static n => n.Name, ""));

    /// <summary>
    /// Who has played at a friend's for an hour doesn't leave the account to them: only days on which it is played with make a device the owner's. One day
    /// without counts, too, for some log in and out each time. Nor does who has made it there leave it to them for ever.
    /// </summary>
    private async Task NoteAway(string keyHash, long left)
    {
        var away = await db.Set<Clock>().FindAsync(left, Away + keyHash).ConfigureAwait(false)
            ?? db.Add(new Clock { PlayerId = left, Name = Away + keyHash }).Entity;
        away.Ends = DateTime.UtcNow.AddDays(1);
    }

    /// <summary>Devices on which the owner plays: the account was made there, or nobody has done anything about it for a week.</summary>
    private IQueryable<Device> Settled =>
        db.Devices.Where(d => !db.Set<Clock>().Any(c => c.PlayerId == d.PlayerId && c.Name == Newcomer + d.KeyHash && c.Ends > DateTime.UtcNow));

    private IQueryable<Device> Homes(Player player) => db.Devices.Where(d => d.PlayerId == player.Id
        && (d.HomePlayerId == player.Id || db.Set<FormerDevice>().Any(f => f.KeyHash == d.KeyHash && f.PlayerId == player.Id && f.IsHome)));

    /// <summary>
    /// Whose own account has a password and is played with elsewhere comes back to it with that. Who had made theirs at a friend's would have the friend in it
    /// as soon as those log out of their own; so for a week it is the same where the owner of another one plays, until they have come home.
    /// </summary>
    private async Task CloseHomes(IQueryable<Device> devices)
    {
        var (since, settled) = (DateTime.UtcNow - Warning, Settled);
        foreach (var device in await devices.Where(d => d.HomePlayerId != d.PlayerId
            && db.Players.Any(p => p.Id == d.HomePlayerId && p.PasswordHash != null
                && (db.Devices.Any(other => other.PlayerId == p.Id) || (p.Created > since && settled.Any(s => s.KeyHash == d.KeyHash))))).ToListAsync().ConfigureAwait(false))
        {
            await Remember(device.KeyHash, device.HomePlayerId!.Value, isHome: true).ConfigureAwait(false);
            device.HomePlayerId = null;
        }

        await db.SaveChangesAsync().ConfigureAwait(false);
    }

    private async Task Remember(string keyHash, long left, bool isHome)
    {
        if (await db.Set<FormerDevice>().FindAsync(keyHash, left).ConfigureAwait(false) is null)
        {
            db.Add(new FormerDevice { KeyHash = keyHash, PlayerId = left, IsHome = isHome });
        }
    }

    private async Task<bool> Awaits(Likeness name, long but)
    {
        DateTime now = DateTime.UtcNow, since = now.AddDays(-Waits);
        string[] reads = name.Reads;
        foreach (var old in await db.Set<OldName>().AsNoTracking().Where(n => reads.Contains(n.Read) && n.Until > (n.PlayerId == but ? now : since)).ToListAsync()
            .ConfigureAwait(false))
        {
            if (name.Has(old.Read, old.Name) && (await IsKept(old).ConfigureAwait(false)
                || (old.Until > now.AddHours(-WaitsToday) && await WasWorn(old, TimeSpan.FromMinutes(WornToday)).ConfigureAwait(false))))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether it broke the rules or was worn for long enough. What deleted accounts have left was.</summary>
    private async Task<bool> IsKept(OldName old) => old.Until > DateTime.UtcNow || await WasWorn(old, TimeSpan.FromDays(Worn)).ConfigureAwait(false);

    private async Task<bool> WasWorn(OldName old, TimeSpan time)
    {
        var began = old.Until - time;
        return !await db.Set<OldName>()
            .AnyAsync(n => n.PlayerId == old.PlayerId && n.Id < old.Id && n.Until > began && n.Until <= old.Until && !db.Nobody.Contains(n.PlayerId)).ConfigureAwait(false);
    }

    /// <summary>
    /// The names of an account that is about to go wait as if the player had taken another one, and those that broke the rules stay forbidden. That it was
    /// theirs is forgotten, so they wait for the player as well.
    /// </summary>
    private async Task KeepNames(Player player)
    {
        var (all, now) = (db.Set<OldName>(), DateTime.UtcNow);
        var since = now.AddDays(-Waits);
        long nobody = await db.Nobody.SingleAsync().ConfigureAwait(false);
        await all.Where(n => n.PlayerId == nobody && n.Until <= since).ExecuteDeleteAsync().ConfigureAwait(false);
        var names = await all.AsNoTracking().Where(n => n.PlayerId == player.Id && n.Until > since).ToListAsync().ConfigureAwait(false);
        names.Add(new OldName { Id = long.MaxValue, PlayerId = player.Id, Name = "", Read = Names.Read(player.Name), Until = now });
        foreach (var old in names)
        {
            if (await IsKept(old).ConfigureAwait(false))
            {
                db.Add(new OldName { PlayerId = nobody, Name = "", Read = old.Read, Until = old.Until });
            }
        }
    }

    private async Task<Device> Device(string keyHash, long playerId) =>
        await db.Devices.FindAsync(keyHash).ConfigureAwait(false)
        ?? db.Devices.Add(new Device { KeyHash = keyHash, PlayerId = playerId }).Entity;
}
