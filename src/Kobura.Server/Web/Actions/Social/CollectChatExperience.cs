/*
 * Finds the radio post that carries the given key, then uses that message's number as the mark
 * that the player has collected it. The mark is checked before it is given and before the counter
 * goes up, so a repeated request is refused without raising the level.
 */
using System.Globalization;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Raises the chat level, once for each post of the school's radio. Field: "secret_chat_key". Reply: OK†message.</summary>
public sealed class CollectChatExperience(KoburaDb db) : WebAction
{
    private const string Collected = "chat-experience";

    public override async Task<string> Run(Ask ask)
    {
        string post = $"{ChatStyles.Experience}†{ask.Text("secret_chat_key")}";
        // Requiring no PlayerId keeps out a player's own message with the same text. The cast to
        // long? turns a missing row into null instead of 0, which is what triggers the refusal.
        long id = await db.Set<ChatMessage>().Where(m => m.PlayerId == null && m.Text == post)
            .Select(static m => (long?)m.Id).FirstOrDefaultAsync()
            ?? throw new Refusal("This is over already");
        string key = id.ToString(CultureInfo.InvariantCulture);
        if (await db.Owns(ask.Player.Id, Collected, key))
        {
            throw new Refusal("You have collected this already");
        }

        db.Give(ask.Player.Id, Collected, key);
        await db.Count(ask.Player.Id, GlobalChat.ChatLevelCounter);
        return Reply.Ok($"Your chat level is {await db.Counted(ask.Player.Id, GlobalChat.ChatLevelCounter)} now");
    }
}
