namespace Kobura.Protocol.Cards;

public sealed record TCG_JSONTurns
{
    public const string Yes = "YES", No = "NO";

    public string isGameOver { get; set; } = "";

    /// <summary>0 if both players see each other's hands.</summary>
    public int covered_cards { get; set; }

    public List<TCG_JSONTurn> jsonTCGGameTurns { get; set; } = [];

    /// <summary>Seconds left for the player whose turn it is, also before the first move.</summary>
    public int secondsLeft { get; set; }
}
