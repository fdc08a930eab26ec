/*
 * Checks what players write, posts it and bans those who keep using bad words. Submit runs
 * everything in one transaction: it softens the text, picks a status and calls the given function
 * only if that is Ok. Bad words go to CountBadLine, which may set a ban on the player. Post only
 * stores a message and now and then deletes old ones.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

public sealed class Chat(KoburaDb db, Changes changes, Wording wording, Letters letters, RateLimits rates, Connections connections)
{
    public const int BadLinesUntilBan = 10;

    private static readonly TimeSpan TimeToForgiveLine = TimeSpan.FromMinutes(3);

    private static readonly TimeSpan MessageLifetime = TimeSpan.FromDays(30);

    /// <summary>
    /// For callers that want an exception; Submit reports a ban as a status instead.
    /// </summary>
    public static void CheckMayWrite(Player player)
    {
        if (!player.MayChat)
        {
            throw new Refusal("You have been banned from Free Chat");
        }
    }

    /// <summary>Posts a message in a transaction of its own. Returns the text as others read it, or why its words are refused.</summary>
    public Task<(ChatStatus Status, string Text)> Submit(long player, ChatDraft draft) =>
        Submit(player, draft, text => Post(player, draft.Attachment.Length == 0 ? text : text.Length == 0 ? draft.Attachment : $"{draft.Attachment}†{text}", draft.Room, draft.Background));

    /// <summary>Posts a text without any checks. Call it inside a transaction.</summary>
    public async Task Post(long? player, string text, string room = "", string background = "")
    {
        var before = DateTime.UtcNow - MessageLifetime;
        // Limits the clean-up to about once an hour, so that not every message pays for a
        // deletion.
        if (rates.Allows("old chat messages", 1, 1, TimeSpan.FromHours(1)))
        {
            await db.Set<ChatMessage>().Where(m => m.Sent < before).ExecuteDeleteAsync();
        }

        db.Add(new ChatMessage { PlayerId = player, Text = text, Room = room, Background = background, Sent = DateTime.UtcNow });
    }

    /// <summary>
    /// Lets the caller decide what to do with an accepted text, within the same transaction.
    /// </summary>
    public Task<(ChatStatus Status, string Text)> Submit(long player, ChatDraft draft, Func<string, Task> say) => changes.Make(player, async () =>
    {
        var who = await db.Players.SingleAsync(p => p.Id == player);
        string text = wording.Soften(draft.Text, await db.StickerRightsOf(who, draft.Edition));
        string? why = wording.ReasonToRefuse(text);
        // The first match wins, so the order matters. Banned players collect no further bad lines,
        // and bad words are counted even if the line also holds contact details. The rate limit is
        // asked last and only for the whole school, so a refused line doesn't use it up.
        var status = !who.MayChat ? ChatStatus.AlreadyBanned
            : text.Length == 0 && draft.Attachment.Length == 0 ? ChatStatus.Empty
            : draft.Room.Length > 0 && Wording.VisibleLengthOf(text) > RoomLine.MostLetters ? ChatStatus.TooLong
            : wording.HasBadWord(text) ? await CountBadLine(who, text)
            : why is not null ? ChatStatus.ContactDetails
            : draft.Room.Length == 0 && !rates.Allows($"say {player}", 4, 1, TimeSpan.FromSeconds(2)) ? ChatStatus.TooFast
            : ChatStatus.Ok;
        if (status == ChatStatus.Ok)
        {
            await say(text);
        }

        // With Ok there is no reason, so the caller gets the softened text.
        return (status, why ?? text);
    });

    /// <summary>
    /// Nine bad lines in quick succession only return BadWord; the tenth brings a ban. Time between
    /// them makes up for earlier ones.
    /// </summary>
    private async Task<ChatStatus> CountBadLine(Player who, string text)
    {
        // A line that is repeated within a minute counts once. Each ban resets the count.
        if (!rates.Allows($"{who.Id} was refused {text}", 1, 1, TimeSpan.FromMinutes(1))
            || rates.Allows($"bad words of {who.Id} since {who.ChatBanEnds:O}", BadLinesUntilBan - 1, 1, TimeToForgiveLine))
        {
            return ChatStatus.BadWord;
        }

        // An expired ban keeps its date, so any earlier ban makes the next one last 7 days instead
        // of 2.
        bool isFirst = who.ChatBanEnds == default;
        var ban = TimeSpan.FromDays(isFirst ? 2 : 7);
        who.ChatBanEnds = DateTime.UtcNow + ban;
        changes.WhenSaved(() => connections.UpdateAccount(who));
        await letters.Send(who.Id, null, Letter.Notice, $"You wrote bad words again and again. You can't chat for {ban.TotalDays:0} days.");
        return isFirst ? ChatStatus.NewShortBan : ChatStatus.NewLongBan;
    }
}
