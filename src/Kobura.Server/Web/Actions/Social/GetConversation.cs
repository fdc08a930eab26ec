using Kobura.Server.Data;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The messages between the player and another one, the latest first. Marks them as read. Field: "player", an account's number. Reply: JSON list of
/// <see cref="Protocol.Social.Letter"/>.
/// </summary>
[ReadsOnly]
public sealed class GetConversation(Letters letters, Changes changes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (player, other) = (ask.Player.Id, ask.Account());
        var written = await letters.Between(player, other);

        if (written.Any(l => !l.IsSeen && l.From?.Id == other))
        {
            await changes.Make(player, async () =>
            {
                await letters.MarkReadFrom(player, other);
                return true;
            });
        }

        return Reply.Record(written);
    }
}
