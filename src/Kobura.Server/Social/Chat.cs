using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Kobura.Server.Rooms;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Social.Clans;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>What players say to a room or to the whole school: cleaned, kept, and stopped when it may not be said.</summary>
public sealed class Chat(
    KoburaDb db, Changes changes, Wording wording, LastWords lastWords, Letters letters, Pace pace, Connections connections)
{
    /// <summary>
    /// So many bad words in a day bring a ban, and each time as many more the next one. Nobody reads them in any case, and a child who tells what was done to her
    /// may try several times to find words for it.
    /// </summary>
    public const int Patience = 10;

    private const string BadWords = "badWords";

    /// <summary>Lines that a player can say to the whole school in a minute.</summary>
    private const int LinesOfPlayer = 30;

    /// <summary>A long line counts as several: it takes as long to read, and as much of the disk for a month.</summary>
    private const int LettersOfLine = 100;

    private static readonly TimeSpan Kept = TimeSpan.FromDays(30), ShortBan = TimeSpan.FromDays(2), LongBan = TimeSpan.FromDays(7);

    /// <summary>Refuses who may write nothing that others read.</summary>
    public static void CheckMayWrite(Player player)
    {
        if (!player.MayChat)
        {
            throw new Refusal("You have been banned from Free Chat");
        }
    }

    /// <summary>Whether the player may try to say one more line to the whole school. What is refused then costs nobody else anything.</summary>
    public bool MayTry(long player, string text) => pace.Allows($"lines of {player}", LinesOfPlayer, LinesOfPlayer, TimeSpan.FromMinutes(1), Lines(text));

    /// <summary>Says it for the player, and returns it as others read it. Runs in a transaction of its own.</summary>
    public Task<(ChatStatus Status, string Text)> Take(long player, ChatDraft draft) =>
        Take(player, draft, text => Post(player, draft.Head.Length == 0 ? text : text.Length == 0 ? draft.Head : $"{draft.Head}†{text}", draft.Room, draft.Background, draft.Here));

    /// <summary>Whether the player may say that now, whatever came before. Bad words count as if it had been said.</summary>
    public Task<(ChatStatus Status, string Text)> Check(long player, ChatDraft draft) => Take(player, draft, say: null);

    /// <summary>Posts a text as it is, for what players can't write themselves. Call it inside a transaction.</summary>
    public async Task Post(long? player, string text, string room = "", string background = "", DateTime? here = null)
    {
        var before = DateTime.UtcNow - Kept;
        if (pace.Allows("old chat messages", 1, 1, TimeSpan.FromHours(1)))
        {
            await db.Set<ChatMessage>().Where(m => m.Sent < before).ExecuteDeleteAsync().ConfigureAwait(false);
        }

        if (player is { } who)
        {
            await db.ForgetOldLines(pace, who).ConfigureAwait(false);
        }

        db.Add(new ChatMessage { PlayerId = player, Text = text, Room = room, Background = background, Sent = DateTime.UtcNow, Here = here });
    }

    private static int Lines(string text) => Math.Max(1, text.Length / LettersOfLine);

    private Task<(ChatStatus Status, string Text)> Take(long player, ChatDraft draft, Func<string, Task>? say) => changes.Make(player, async () =>
    {
        var who = await db.Players.SingleAsync(p => p.Id == player).ConfigureAwait(false);
        string text = wording.Soften(draft.Text, await db.StickersOf(who, draft.Edition).ConfigureAwait(false));
        var status = !who.MayChat ? ChatStatus.Banned
            : text.Length == 0 && draft.Head.Length == 0 ? ChatStatus.Empty
            : draft.Room.Length > 0 && Wording.LengthOf(text) > RoomLine.Longest ? ChatStatus.TooLong
            : wording.IsVeryBad(text) && !wording.CanBeMeantWell(text) ? await Warn(who, text).ConfigureAwait(false)
            : wording.IsBad(text) || wording.GoesOnIn(text, who) ? ChatStatus.BadWord
            : !pace.Allows($"say {player}", 4, 1, TimeSpan.FromSeconds(2)) ? ChatStatus.TooFast
            : say is not null && !lastWords.MayGoOn(player, draft.Text) ? ChatStatus.BadWord
            : ChatStatus.Ok;
        if (status == ChatStatus.Ok && say is not null)
        {
            await say(text).ConfigureAwait(false);
        }

        return (status, text);
    });

    private async Task<ChatStatus> Warn(Player who, string text)
    {
        // Who chooses a name that becomes a bad word behind a greeting would have all banned who greet. To one player
        // the game writes the name, which may be another one by now: a bad word has to stand before the colon or behind it.
        string[] parts = text is ['@' or '＠', ..] ? text.Split([':', '：'], 2) : [text];
        if (!parts.Any(wording.IsVeryBad))
        {
            return ChatStatus.BadWord;
        }

        await ForgetOldOnes(who).ConfigureAwait(false);
        await db.Count(who.Id, BadWords).ConfigureAwait(false);
        long times = await db.Counted(who.Id, BadWords).ConfigureAwait(false);
        if (times % Patience != 0)
        {
            return ChatStatus.BadWord;
        }

        bool isFirst = times == Patience;
        who.ChatBanEnds = DateTime.UtcNow + (isFirst ? ShortBan : LongBan);
        changes.WhenSaved(() => connections.Renew(who));
        await letters.Send(
            who.Id, null, Letter.Notice, $"You wrote bad words again and again. You can't chat for {(isFirst ? ShortBan : LongBan).TotalDays:0} days.")
            .ConfigureAwait(false);
        return isFirst ? ChatStatus.BannedShort : ChatStatus.BannedLong;
    }

    /// <summary>Who plays for years says one now and then, or something harmless that reads like one. Bans aren't forgotten.</summary>
    private async Task ForgetOldOnes(Player who)
    {
        var (clocks, now) = (db.Set<Clock>(), DateTime.UtcNow);
        var day = await clocks.FindAsync(who.Id, BadWords).ConfigureAwait(false) ?? clocks.Add(new Clock { PlayerId = who.Id, Name = BadWords }).Entity;
        if (day.Ends < now)
        {
            day.Ends = now.AddDays(1);
            await db.Counters.Where(c => c.PlayerId == who.Id && c.Name == BadWords)
                .ExecuteUpdateAsync(static set => set.SetProperty(static c => c.Value, static c => c.Value - (c.Value % Patience))).ConfigureAwait(false);
        }
    }
}
