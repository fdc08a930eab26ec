using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

/// <summary>A name that a player gave to a room. It tells who hosted the room, for reports and after a restart of the server.</summary>
public sealed class RoomName
{
    /// <summary>Lobby and name, joined by <see cref="KeyOf"/>.</summary>
    public required string Name { get; set; }

    public long PlayerId { get; set; }

    public DateTime Given { get; set; }

    public static string KeyOf(string? lobby, string? room) => $"{lobby}\n{room}";

    /// <summary>Returns 0 if no host is known.</summary>
    public static Task<long> LastHostOf(KoburaDb db, string? lobby, string? room)
    {
        string name = KeyOf(lobby, room);
        return db.RoomNames.Where(r => r.Name == name).OrderByDescending(static r => r.Given).Select(static r => r.PlayerId).FirstOrDefaultAsync();
    }

    /// <summary>
    /// Deletes these entries, and older ones of other players for the same names. Otherwise an earlier host would count as the last one.
    /// </summary>
    /// <remarks>The first condition is there for speed: with it, the database uses its key and doesn't read all rows.</remarks>
    public static Task Forget(KoburaDb db, IQueryable<RoomName> opened) =>
        db.RoomNames.Where(r => opened.Select(static o => o.Name).Contains(r.Name) && opened.Any(last => last.Name == r.Name && last.Given >= r.Given)).ExecuteDeleteAsync();

    private sealed class Configuration : IEntityTypeConfiguration<RoomName>
    {
        public void Configure(EntityTypeBuilder<RoomName> record)
        {
            record.HasKey(r => new { r.Name, r.PlayerId });
            record.BelongsToPlayer(r => r.PlayerId);
        }
    }
}
