using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata.Builders;

namespace Kobura.Server.Mysteries;

/// <summary>A figure that an administrator has put into a map.</summary>
public sealed class ShowcasePerson
{
    public int Id { get; set; }

    /// <summary>Number of a <see cref="ShowcaseSet"/>; 0 for none.</summary>
    public int Set { get; set; }

    /// <summary>Number of a <see cref="Protocol.Mysteries.MysteryCast"/>.</summary>
    public int Person { get; set; }

    /// <summary>Position in the person's list of outfits.</summary>
    public int Outfit { get; set; }

    /// <summary>Number of the figure's standing style.</summary>
    public int Idle { get; set; }

    public float X { get; set; }

    public float Y { get; set; }

    public float Z { get; set; }

    /// <summary>Angles in degrees.</summary>
    public float TurnX { get; set; }

    public float TurnY { get; set; }

    public float TurnZ { get; set; }

    private sealed class Configuration : IEntityTypeConfiguration<ShowcasePerson>
    {
        public void Configure(EntityTypeBuilder<ShowcasePerson> record) => record.HasIndex(static p => p.Set);
    }
}
