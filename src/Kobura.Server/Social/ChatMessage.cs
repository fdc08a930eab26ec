using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

/// <summary>
/// What somebody said to the whole school, or to a room, where it is kept for a while in case that it is reported. So are messages that newer ones have
/// pushed out of an inbox.
/// </summary>
public sealed class ChatMessage
{
    /// <summary>No lobby's name begins with it.</summary>
    public const string ToOne = "†";

    /// <summary>Stands in place of a room's name where the whole school read it until its writer was banned.</summary>
    public const string TakenAway = "taken away";

    /// <summary>Stands there for what others read of a player until it is changed, such as a status. Here only moderators do.</summary>
    public const string Shown = "shown";

    public long Id { get; set; }

    /// <summary>Null for the school's own radio.</summary>
    public long? PlayerId { get; set; }

    /// <summary>
    /// The room, as <see cref="RoomName.In"/> writes it; empty for the whole school. What was for one player alone has their number behind <see cref="ToOne"/>.
    /// </summary>
    public string Room { get; set; } = "";

    public required string Text { get; set; }

    public string Background { get; set; } = "";

    public DateTime Sent { get; set; }

    /// <summary>Since when the writer was in that room: what was said there before is no question that they answer. Null elsewhere.</summary>
    public DateTime? Here { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<ChatMessage>
    {
        public void Configure(EntityTypeBuilder<ChatMessage> record)
        {
            record.ToTable("ChatMessages").HasIndex(m => new { m.Room, m.Id });
            record.HasOne<Player>().WithMany().HasForeignKey(m => m.PlayerId).OnDelete(DeleteBehavior.Cascade);
        }
    }
}
