namespace Kobura.Protocol.Social;

/// <summary>A complaint that waits for a moderator, or a new picture that only friends see until then.</summary>
public sealed class OpenReport
{
    /// <summary>How many complaints the server tells at a time.</summary>
    public const int Shown = 50;

    public long Id { get; set; }

    public ReportKind Kind { get; set; }

    public ListedPlayer About { get; set; } = new();

    /// <summary>Other names of the reported player, from a week before the complaint until now. The complaint can be about any of them.</summary>
    public List<string> FormerNames { get; set; } = [];

    /// <summary>Name of the complainer; empty if nobody did.</summary>
    public string By { get; set; } = "";

    /// <summary>Version of the reported picture, as <see cref="ListedPlayer.Picture"/>; 0 for none. The player may show a newer one.</summary>
    public long Picture { get; set; }

    /// <summary>Whether a picture of the buildings in the room comes with it, made by the complainer's game.</summary>
    public bool HasView { get; set; }

    /// <summary>
    /// What the reported player shows, then what both players said before the complaint, from the server's records. Each line that somebody said
    /// begins with the writer's name in bold.
    /// </summary>
    public string Said { get; set; } = "";

    /// <summary>In universal time.</summary>
    public DateTime Sent { get; set; }
}
