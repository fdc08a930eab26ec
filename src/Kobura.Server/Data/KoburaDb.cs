using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Data;

/// <summary>All that the server keeps.</summary>
public sealed class KoburaDb(DbContextOptions<KoburaDb> options) : DbContext(options)
{
    public DbSet<Player> Players => Set<Player>();

    public DbSet<Device> Devices => Set<Device>();

    public DbSet<Counter> Counters => Set<Counter>();

    public DbSet<Possession> Possessions => Set<Possession>();

    public DbSet<PartnerAction> PartnerActions => Set<PartnerAction>();

    public DbSet<Avatar> Avatars => Set<Avatar>();

    public DbSet<Backup> Backups => Set<Backup>();

    public DbSet<StoredOutfit> Outfits => Set<StoredOutfit>();

    public DbSet<PlayerRecord> Records => Set<PlayerRecord>();

    public DbSet<RoomName> RoomNames => Set<RoomName>();

    protected override void OnModelCreating(ModelBuilder model)
    {
        model.Entity<Player>(player =>
        {
            player.HasIndex(p => p.NameKey).IsUnique();
            player.HasMany<Device>().WithOne().HasForeignKey(d => d.PlayerId);
            player.HasMany<Device>().WithOne().HasForeignKey(d => d.HomePlayerId).OnDelete(DeleteBehavior.SetNull);
            player.HasMany<Counter>().WithOne().HasForeignKey(c => c.PlayerId);
            player.HasMany<Possession>().WithOne().HasForeignKey(p => p.PlayerId);
            player.HasMany<PartnerAction>().WithOne().HasForeignKey(a => a.PlayerId);
            player.HasMany<PartnerAction>().WithOne().HasForeignKey(a => a.PartnerId);
            player.HasOne<Avatar>().WithOne().HasForeignKey<Avatar>(a => a.PlayerId);
            player.HasMany<Backup>().WithOne().HasForeignKey(b => b.PlayerId);
            player.HasMany<StoredOutfit>().WithOne().HasForeignKey(o => o.PlayerId);
            player.HasMany<PlayerRecord>().WithOne().HasForeignKey(r => r.PlayerId);
            player.HasMany<RoomName>().WithOne().HasForeignKey(r => r.PlayerId);
        });
        model.Entity<Device>().HasKey(d => d.KeyHash);
        model.Entity<Counter>().HasKey(c => new { c.PlayerId, c.Name });
        model.Entity<Possession>().HasKey(p => new { p.PlayerId, p.Kind, p.Key });
        model.Entity<PartnerAction>().HasKey(a => new { a.PlayerId, a.PartnerId, a.Action });
        model.Entity<Avatar>().HasKey(a => a.PlayerId);
        model.Entity<Backup>().HasKey(b => new { b.PlayerId, b.Edition });
        model.Entity<StoredOutfit>().HasIndex(o => new { o.PlayerId, o.Edition, o.Number });
        model.Entity<PlayerRecord>().HasKey(r => new { r.PlayerId, r.Edition });
        model.Entity<RoomName>().HasKey(r => new { r.Name, r.PlayerId });
    }
}
