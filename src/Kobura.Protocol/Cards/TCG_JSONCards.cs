/*
 * Carries a list of cards with totals and a difficulty; the list begins empty.
 */
namespace Kobura.Protocol.Cards;

public sealed record TCG_JSONCards
{
    public List<TCG_JSONCard> jsonTCGCards { get; set; } = [];

    public int totalElements { get; set; }

    public int totalPages { get; set; }

    public string difficulty { get; set; } = "";
}
