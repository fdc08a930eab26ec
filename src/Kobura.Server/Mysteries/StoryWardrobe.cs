using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Mysteries;

/// <summary>An administrator's choice of an outfit for a person of the story.</summary>
public sealed class StoryWardrobe
{
    public int Id { get; set; }

    /// <summary>The person's name or key.</summary>
    public required string Person { get; set; }

    public bool IsActive { get; set; }

    /// <summary>Number of a <see cref="StoryOutfit"/>.</summary>
    public int Outfit { get; set; }

    public DateTime Made { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<StoryWardrobe>
    {
        public void Configure(EntityTypeBuilder<StoryWardrobe> record)
        {
        }
    }
}
