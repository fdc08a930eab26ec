using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Mysteries;

public sealed class StoryOutfit
{
    public int Id { get; set; }

    public int Person { get; set; }

    /// <summary>Position in the person's list of outfits; 0 is the usual outfit.</summary>
    public int Position { get; set; }

    public required string Name { get; set; }

    /// <summary>Number of a pose in the library; 0 for none.</summary>
    public int Pose { get; set; }

    /// <summary>Base64 of the record with the clothes.</summary>
    public required string Look { get; set; }

    /// <summary>Base64 of the outfit's picture.</summary>
    public required string Picture { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<StoryOutfit>
    {
        public void Configure(EntityTypeBuilder<StoryOutfit> record) => record.HasIndex(o => new { o.Person, o.Position });
    }
}
