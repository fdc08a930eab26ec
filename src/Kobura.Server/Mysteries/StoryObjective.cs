using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Mysteries;

/// <summary>An element of the story, with its number and the changes by administrators.</summary>
public sealed class StoryObjective
{
    public int Id { get; set; }

    /// <summary>Name in the game's texts. Objectives that administrators have added have a generated one.</summary>
    public required string Key { get; set; }

    public int Day { get; set; }

    public required string Kind { get; set; }

    /// <summary>JSON of a changed or added objective; null while the game's own text applies.</summary>
    public string? Record { get; set; }

    public bool IsGone { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<StoryObjective>
    {
        public void Configure(EntityTypeBuilder<StoryObjective> record) => record.HasIndex(o => o.Key).IsUnique();
    }
}
