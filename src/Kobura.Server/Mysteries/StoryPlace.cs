using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Mysteries;

/// <summary>A person's place in the list of people, if an administrator has moved the person.</summary>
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
