using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Data;

public sealed class Avatar
{
    public long PlayerId { get; set; }

    /// <summary>Base64 of a JPEG or PNG picture.</summary>
    public string Picture { get; set; } = "";

    public int Version { get; set; }

    public DateTime Since { get; set; }

    /// <summary>The <see cref="Version"/> that a moderator has approved; 0 for none.</summary>
    public int Passed { get; set; }

    /// <summary>Number of the avatar's standing style.</summary>
    public int Idle { get; set; }

    public int Frame { get; set; }

    public void Show(string picture) => (Picture, Version, Since) = (picture, Version + 1, DateTime.UtcNow);

    private sealed class Configuration : IEntityTypeConfiguration<Avatar>
    {
        public void Configure(EntityTypeBuilder<Avatar> record)
        {
            record.HasKey(a => a.PlayerId);
            record.HasOne<Player>().WithOne().HasForeignKey<Avatar>(a => a.PlayerId);
        }
    }
}
