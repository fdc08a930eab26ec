using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Economy;

/// <summary>An administrator's picture of an outfit in the shop.</summary>
public sealed class OutfitPhoto
{
    /// <summary>Number of the outfit.</summary>
    public int Id { get; set; }

    /// <summary>Hash of the outfit's file when the picture was taken. A changed outfit needs a new picture.</summary>
    public required string Outfit { get; set; }

    /// <summary>Base64 of the picture's file.</summary>
    public required string Picture { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<OutfitPhoto>
    {
        public void Configure(EntityTypeBuilder<OutfitPhoto> record) => record.Property(static p => p.Id).ValueGeneratedNever();
    }
}
