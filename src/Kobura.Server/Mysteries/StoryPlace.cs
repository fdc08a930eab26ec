using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Mysteries;

/// <summary>Where somebody of the story stands in the list, once the owner has moved them.</summary>
public sealed class StoryPlace
{
    public int Person { get; set; }

    public int Position { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<StoryPlace>
    {
        public void Configure(EntityTypeBuilder<StoryPlace> record)
        {
            record.HasKey(static p => p.Person);
            record.Property(static p => p.Person).ValueGeneratedNever();
        }
    }
}
