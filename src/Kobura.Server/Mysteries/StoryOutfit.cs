using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Mysteries;

/// <summary>What somebody of the story can wear.</summary>
public sealed class StoryOutfit
{
    public int Id { get; set; }

    /// <summary>The person's number.</summary>
    public int Person { get; set; }

    /// <summary>0 is what they wear unless something else is said.</summary>
    public int Position { get; set; }

    public required string Name { get; set; }

    /// <summary>A pose of the library; 0 for none.</summary>
    public int Pose { get; set; }

    /// <summary>Base64 of the record.</summary>
    public required string Look { get; set; }

    /// <summary>Base64 of a picture.</summary>
    public required string Picture { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<StoryOutfit>
    {
        public void Configure(EntityTypeBuilder<StoryOutfit> record) => record.HasIndex(o => new { o.Person, o.Position });
    }
}
