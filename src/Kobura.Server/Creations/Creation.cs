using Kobura.Protocol.Creations;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Creations;

/// <summary>
/// Something that a player made and keeps on the server. What is large lies apart in <see cref="CreationContent"/>, so that lists
/// stay quick.
/// </summary>
public sealed class Creation
{
    public long Id { get; set; }

    public long PlayerId { get; set; }

    /// <summary>Name of its <see cref="CreationKind"/>.</summary>
    public required string Kind { get; set; }

    /// <summary>The editions that can use it.</summary>
    public required string Edition { get; set; }

    /// <summary>
    /// Counts a player's creations of a kind from 1; a number is not used again while a higher one exists. -1 is the new version of
    /// number 1, which others use as it was until moderators have looked at that.
    /// </summary>
    public int Number { get; set; }

    public required string Name { get; set; }

    /// <summary>The name as it is searched for.</summary>
    public required string NameKey { get; set; }

    /// <summary>By what lists of this kind are divided, if they are.</summary>
    public string Category { get; set; } = "";

    /// <summary>What lists tell besides, in the kind's own words.</summary>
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

    /// <summary>Where everybody's lists have it: 0 for nowhere, 1 for where it belongs, 2 for behind all others.</summary>
    public int Shown { get; private set; }

    /// <summary>What the server read from the data; see <see cref="CreationFacts"/>.</summary>
    public int Weight { get; set; }

    /// <summary>What its maker wants others to do with it, and what moderators think of it.</summary>
    public CreationTraits Traits
    {
        get;
        set
        {
            field = value;
            Shown = PlaceOf(State, value);
        }
    }

    /// <summary>The code by which others see this; see <see cref="SharingCode"/>.</summary>
    public string? Code { get; set; }

    public DateTime Saved { get; set; }

    /// <summary>Counts from 1 how often its maker has put something new into its place.</summary>
    public int Version { get; set; } = 1;

    public int Likes { get; set; }

    /// <summary>Stars that a moderator gave, 1 to 5; 0 for none.</summary>
    public int Rating { get; set; }

    /// <summary>Players who have downloaded it.</summary>
    public int Downloads { get; set; }

    /// <summary>Players who have reported it since a moderator last looked at it.</summary>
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

            // In the orders of the lists, so that no page has to look at all.
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Id }).IsDescending(false, false, false, true);
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Id }, "IX_Creations_Oldest");
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Likes, c.Id }).IsDescending(false, false, false, true, true);
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Downloads, c.Id }).IsDescending(false, false, false, true, true);
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.Rating, c.Likes, c.Id }).IsDescending(false, false, false, true, true, true);
            record.HasIndex(c => new { c.Kind, c.Edition, c.Shown, c.NameKey, c.Id });
            record.HasIndex(c => new { c.Kind, c.Edition, c.Category, c.Shown, c.Id }).IsDescending(false, false, false, false, true);

            // All that makers are compared by.
            record.HasIndex(c => new { c.Kind, c.Edition, c.State, c.PlayerId, c.Likes, c.Downloads }, "IX_Creations_Makers");
        }
    }
}
