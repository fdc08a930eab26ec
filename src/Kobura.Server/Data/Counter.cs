/*
 * Keeps one number per player and name; the pair is the key, which Counting.Count relies on when
 * it inserts a row or raises the existing one.
 */
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

public sealed class Counter
{
    public long PlayerId { get; set; }

    public required string Name { get; set; }

    public long Value { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<Counter>
    {
        public void Configure(EntityTypeBuilder<Counter> record)
        {
            record.HasKey(c => new { c.PlayerId, c.Name });
            record.BelongsToPlayer(c => c.PlayerId);
        }
    }
}
