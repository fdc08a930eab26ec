namespace Kobura.Protocol.Social;

/// <summary>A complaint that waits for a moderator, or a new picture that only friends see until then.</summary>
public sealed class OpenReport
{
    /// <summary>How many complaints the server tells at a time.</summary>
    public const int Shown = 50;

    public long Id { get; set; }

    public ReportKind Kind { get; set; }

    public ListedPlayer About { get; set; } = new();

    /// <summary>What the other one was called in the week before it and since, but for the name of today. It can be about any of them.</summary>
    public List<string> FormerNames { get; set; } = [];

    /// <summary>Name of the complainer; empty if nobody did.</summary>
    public string By { get; set; } = "";

    /// <summary>Number of the picture that it is about, as <see cref="ListedPlayer.Picture"/>, though the player can show another one by now; 0 for none.</summary>
    public long Picture { get; set; }

    /// <summary>A picture of what stands in a room comes with it, as the game of the complainer has made it.</summary>
    public bool HasView { get; set; }

    /// <summary>
    /// What the other one had said by then, from the server's own records, a line each. Where the two wrote to each other alone, and before lines that can be an
    /// answer, bold names say who did.
    /// </summary>
    public string Said { get; set; } = "";

    /// <summary>In universal time.</summary>
    public DateTime Sent { get; set; }
}
