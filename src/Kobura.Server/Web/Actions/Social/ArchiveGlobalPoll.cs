using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Messages to the whole school. Fields: "last", number of the last message that the game has, 0 for none; "amount"; "friend", an account's number to
/// get only its messages and the player's own, 0 for all. Reply: JSON of a <see cref="ChatPage"/>.
/// </summary>
[ReadsOnly]
public sealed class ArchiveGlobalPoll(GlobalChat chat, SchoolRadio radio) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long last = ask.Account("last");
        if (last == 0)
        {
            await radio.SpeakIfDue();
        }

        return Reply.Record(new ChatPage { Rows = await chat.Read(ask.Player.Id, ask.Edition, last, ask.Number("amount", 1, 150), ask.Account("friend")) });
    }
}
