using Kobura.Server.Data;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// What the player and another one wrote each other, the latest first; it counts as read from then on. Field: player, an account's
/// number. Reply: JSON list of <see cref="Protocol.Social.Letter"/>.
/// </summary>
[ReadsOnly]
public sealed class GetConversation(Letters letters, Changes changes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (player, other) = (ask.Player.Id, ask.Account());
        var written = await letters.Between(player, other);

        // Open conversations ask again and again, and mostly nothing is new.
        if (written.Any(l => !l.IsSeen && l.From?.Id == other))
        {
            await changes.Make(player, async () =>
            {
                await letters.SeeFrom(player, other);
                return true;
            });
        }

        return Reply.Record(written);
    }
}
