/*
 * Carries some listed clans together with a total number.
 */
namespace Kobura.Protocol.Social;

public sealed class ClanPage
{
    public int Total { get; set; }

    public List<ListedClan> Clans { get; set; } = [];
}
