using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's clan with its members. Reply: JSON of a <see cref="Protocol.Social.ClanHome"/>, or NO RECORD FOUND.</summary>
[ReadsOnly]
public sealed class RetrieveClanInformation(ClanBook clans) : WebAction
{
    public override async Task<string> Run(Ask ask) => await clans.HomeOf(ask.Player) is { } home ? Reply.Record(home) : "NO RECORD FOUND";
}
