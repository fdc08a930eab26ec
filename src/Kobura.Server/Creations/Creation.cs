using Kobura.Protocol.Creations;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Creations;

/// <summary>
/// A player's creation on the server. Its large parts are in <see cref="CreationContent"/>, so that lists load quickly.
/// </summary>
public sealed class Creation
{
    public long Id { get; set; }

    public long PlayerId { get; set; }

    public required string Kind { get; set; }

    public required string Edition { get; set; }

    /// <summary>
    /// Number among the player's creations of a kind, from 1. A new creation gets the highest number plus one. A negative number marks a new version
    /// that awaits approval: other players use 3 until -3 is approved.
    /// </summary>
    public int Number { get; set; }

    public required string Name { get; set; }

    public required string NameKey { get; set; }

    public string Category { get; set; } = "";

    public string Text { get; set; } = "";

    public CreationState State
    {
        get;
        set
        {
            field = value;
            Shown = PlaceOf(value, Traits);
        }
    }

    /// <summary>Position in public lists: 0 for hidden, 1 for the usual order, 2 for the end of the list.</summary>
    public int Shown { get; private set; }

    public int Weight { get; set; }

    public CreationTraits Traits
    {
        get;
        set
        {
            field = value;
            Shown = PlaceOf(State, value);
        }
    }

    public string? Code { get; set; }

    public DateTime Saved { get; set; }

    public int Version { get; set; } = 1;

    public int Likes { get; set; }

    public int Rating { get; set; }

    public int Downloads { get; set; }

    /// <summary>Reports that no moderator has checked yet.</summary>
    public int Reports { get; set; }

    private static int PlaceOf(CreationState state, CreationTraits traits) =>
        state != CreationState.Public || traits.HasFlag(CreationTraits.Unlisted) ? 0 : traits.HasFlag(CreationTraits.Plain) ? 2 : 1;

    private sealed class Configuration : IEntityTypeConfiguration<Creation>
    {
        public void Configure(EntityTypeBuilder<Creation> record)
        {
            record.ToTable("Creations");
            record.BelongsToPlayer(c => c.PlayerId);
            record.HasIndex(c => new { c.PlayerId, c.Kind, c.Edition, c.Number }).IsUnique();
            record.HasIndex(c => c.Code).IsUnique();
            record.HasIndex(c => new { c.Kind, c.Edition, c.State, c.Id });
            record.HasIndex(c => new { c.Kind, c.Edition, c.Reports });

            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Id }).IsDescending(false, false, false, true);
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Id }, "IX_Creations_Oldest");
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Likes, c.Id }).IsDescending(false, false, false, true, true);
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Downloads, c.Id }).IsDescending(false, false, false, true, true);
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Rating, c.Likes, c.Id }).IsDescending(false, false, false, true, true, true);
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.NameKey, c.Id });
            record.HasIndex(c => new { c.Kind, c.Edition, c.Category, c.Shown, c.Id }).IsDescending(false, false, false, false, true);

            // This index has all columns that the ranking of makers reads.
            record.HasIndex(c => new { c.Kind, c.Edition, c.State, c.PlayerId, c.Likes, c.Downloads }, "IX_Creations_Makers");
        }
    }
}
