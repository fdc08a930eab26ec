namespace Kobura.Server.Data;

/// <summary>A player did this with that partner at least once.</summary>
public sealed class PartnerAction
{
    public long PlayerId { get; set; }

    public long PartnerId { get; set; }

    public required string Action { get; set; }
}
