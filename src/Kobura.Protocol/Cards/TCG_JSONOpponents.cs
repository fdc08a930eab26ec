/*
 * Carries a list of opponents with totals and a difficulty; the list begins empty.
 */
namespace Kobura.Protocol.Cards;

public sealed record TCG_JSONOpponents
{
    public List<TCG_JSONOpponent> jsonTCGOpponents { get; set; } = [];

    public int totalElements { get; set; }

    public int totalPages { get; set; }

    public string difficulty { get; set; } = "";
}
