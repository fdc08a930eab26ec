using Kobura.Server.Accounts;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Data;

public sealed class KoburaDb(DbContextOptions<KoburaDb> options) : DbContext(options)
{
    public DbSet<Player> Players => Set<Player>();

    public IQueryable<Player> RealPlayers => Players.Where(static p => !p.NameKey.StartsWith(Player.NobodyKey));

    public Task<Player?> PlayerCalled(string name)
    {
        string key = Names.Key(name);
        return RealPlayers.SingleOrDefaultAsync(p => p.NameKey == key);
    }

    public IQueryable<Player> Verified => Players.Where(static p => p.Verified);

    public IQueryable<Player> Staff => Players.Where(static p => p.Role != "");

    /// <summary>Number of the account that owns ready-made content and what deleted accounts leave behind.</summary>
    public IQueryable<long> Nobody => Players.Where(static p => p.NameKey == Player.NobodyKey).Select(static p => p.Id);

    public DbSet<Device> Devices => Set<Device>();

    public DbSet<Counter> Counters => Set<Counter>();

    public DbSet<Possession> Possessions => Set<Possession>();

    public DbSet<PartnerAction> PartnerActions => Set<PartnerAction>();

    public DbSet<Avatar> Avatars => Set<Avatar>();

    public DbSet<Backup> Backups => Set<Backup>();

    public DbSet<PlayerRecord> Records => Set<PlayerRecord>();

    public DbSet<RoomName> RoomNames => Set<RoomName>();

    /// <summary>
    /// Locks a number until the transaction ends. A player's changes lock the account's number. SQLite needs no lock, see <see cref="ChangeGate"/>.
    /// </summary>
    public Task Lock(long number) =>
        Database.IsNpgsql() ? Database.ExecuteSqlAsync($"SELECT pg_advisory_xact_lock({number})") : Task.CompletedTask;

    /// <summary>Locks the relations between two players. Its numbers are below those of all other locks.</summary>
    public Task LockPair(long one, long other) => Lock(long.MinValue | (((Math.Min(one, other) << 31) ^ Math.Max(one, other)) & (long.MaxValue >> 1)));

    public Task LockNames() => Lock(0);

    protected override void OnModelCreating(ModelBuilder model) => model.ApplyConfigurationsFromAssembly(typeof(KoburaDb).Assembly);
}
