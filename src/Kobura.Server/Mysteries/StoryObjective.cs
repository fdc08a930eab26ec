using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Mysteries;

/// <summary>Gives a number to something of the story, and keeps what the server's owner has made of it.</summary>
public sealed class StoryObjective
{
    public int Id { get; set; }

    /// <summary>Its name in the story's texts; a made-up one for what the owner has added.</summary>
    public required string Key { get; set; }

    public int Day { get; set; }

    /// <summary>One of the kinds that the story knows.</summary>
    public required string Kind { get; set; }

    /// <summary>Its whole record; null as long as nobody has changed it, so that new versions of the game bring new texts.</summary>
    public string? Record { get; set; }

    public bool IsGone { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<StoryObjective>
    {
        public void Configure(EntityTypeBuilder<StoryObjective> record) => record.HasIndex(o => o.Key).IsUnique();
    }
}
