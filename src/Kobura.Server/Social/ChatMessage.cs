using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Social;

/// <summary>A message to the whole school or to a room. Messages in rooms are kept only as evidence for complaints.</summary>
public sealed class ChatMessage
{
    public long Id { get; set; }

    /// <summary>The sender; null for the school's own radio.</summary>
    public long? PlayerId { get; set; }

    /// <summary>The room, as <see cref="RoomName.KeyOf"/> writes it; empty for the whole school.</summary>
    public string Room { get; set; } = "";

    public required string Text { get; set; }

    public string Background { get; set; } = "";

    public DateTime Sent { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<ChatMessage>
    {
        public void Configure(EntityTypeBuilder<ChatMessage> record)
        {
            record.ToTable("ChatMessages").HasIndex(m => new { m.Room, m.Id });
            record.HasOne<Player>().WithMany().HasForeignKey(m => m.PlayerId).OnDelete(DeleteBehavior.Cascade);
        }
    }
}
