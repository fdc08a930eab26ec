/*
 * Stores a named set that ShowcasePerson.Set refers to by number; the empty Configuration leaves
 * the mapping to Entity Framework's conventions.
 */
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Mysteries;

public sealed class ShowcaseSet
{
    public int Id { get; set; }

    public required string Name { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<ShowcaseSet>
    {
        public void Configure(EntityTypeBuilder<ShowcaseSet> record)
        {
        }
    }
}
