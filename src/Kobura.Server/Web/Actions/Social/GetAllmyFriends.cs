using System.Globalization;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Friends, open requests and blocked players. Field: "builders", which may be missing: further accounts that the game asks about,
/// separated by commas. Reply: JSON of a <see cref="Protocol.Social.Circle"/>.
/// </summary>
[ReadsOnly]
public sealed class GetAllmyFriends(Acquaintances acquaintances, ListedPlayers players) : WebAction
{
    private const int MostBuilderListCharacters = 2000;

    public override async Task<string> Run(Ask ask)
    {
        var circle = await acquaintances.Of(ask.Player, ask.Edition);
        long[] builders = [.. ask.Optional("builders", MostBuilderListCharacters).Split(',')
            .Select(static n => long.TryParse(n, NumberStyles.None, CultureInfo.InvariantCulture, out long id) ? id : 0)];
        circle.Builders = [.. (await players.Of(ask.Player.Id, builders)).Values];
        return Reply.Record(circle);
    }
}
