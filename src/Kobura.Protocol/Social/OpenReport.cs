namespace Kobura.Protocol.Social;

/// <summary>A complaint that waits for a moderator, or a new picture that only friends see until a moderator approves it.</summary>
public sealed class OpenReport
{
    public const int MostPerPage = 50;

    public long Id { get; set; }

    public ReportKind Kind { get; set; }

    public ListedPlayer About { get; set; } = new();

    /// <summary>Other names of the reported player, from a week before the complaint until now. The complaint can be about any of them.</summary>
    public List<string> FormerNames { get; set; } = [];

    /// <summary>Name of the player who complained; empty for none.</summary>
    public string By { get; set; } = "";

    /// <summary>Version of the reported picture, as in <see cref="ListedPlayer.Picture"/>; 0 for none. The player may have a newer one.</summary>
    public long Picture { get; set; }

    /// <summary>Whether the complaint has a picture of the buildings in the room, made by the game of the player who complained.</summary>
    public bool HasView { get; set; }

    /// <summary>Texts of the reported player, then chat lines and letters of both players, each after its writer's name in bold.</summary>
    public string Said { get; set; } = "";

    public DateTime Sent { get; set; }
}
