using System.Text.RegularExpressions;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social.Clans;
using Kobura.Server.Social.Friendship;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>The one chat of all players, wherever they are.</summary>
public sealed class GlobalChat(KoburaDb db, ListedPlayers players, Letters letters, Wording wording)
{
    /// <summary>Counts how often a player has collected chat experience.</summary>
    public const string Level = "chatExperience";

    private const int LongestName = 30;

    /// <summary>Lines among which it looks for those that stay in sight: what some hundred players say in two minutes.</summary>
    private const int LookedThrough = 1500;

    /// <summary>The newest ones, which all can read and answer.</summary>
    private const int LinesAnswered = 150;

    /// <summary>What is newer than a message, without what blocked players said.</summary>
    /// <param name="after">Number of the last known message; 0 for none.</param>
    /// <param name="of">Number of the account whose messages are wanted, beside the viewer's own; 0 for everybody's.</param>
    /// <param name="edition">Whose runes count.</param>
    public async Task<List<ChatRow>> Read(long viewer, string edition, long after, int most, long of)
    {
        var found = db.Set<ChatMessage>().AsNoTracking().Where(m => m.Room == "" && m.Id > after);
        found = of != 0
            ? found.Where(m => m.PlayerId == of || m.PlayerId == viewer)
            : found.Where(m => !db.Set<Acquaintance>().Any(a => a.PlayerId == viewer && a.OtherId == m.PlayerId && a.IsBlocked));
        var rows = await Fairly(found, most);
        if (rows.Count == 0)
        {
            return [];
        }

        long[] ids = [.. rows.Select(static m => m.PlayerId).OfType<long>().Distinct()];
        var from = await players.Of(viewer, ids);

        // Who has deleted the account since doesn't speak as the school.
        rows.RemoveAll(m => m.PlayerId is { } id && !from.ContainsKey(id));
        var levels = (await db.Counters.AsNoTracking().Where(c => (c.Name == Level || c.Name == Leaders.Monsters) && ids.Contains(c.PlayerId)).ToListAsync())
            .ToDictionary(static c => (c.PlayerId, c.Name), static c => (int)c.Value);
        var cards = await db.Set<CardAccount>().Where(a => ids.Contains(a.PlayerId)).ToDictionaryAsync(static a => a.PlayerId, static a => a.Level);
        string rune = RuneTask.Kind(edition);
        var runes = await db.Possessions.Where(p => p.Kind == rune && ids.Contains(p.PlayerId)).GroupBy(static p => p.PlayerId)
            .Select(static g => new { g.Key, Count = g.Count() }).ToDictionaryAsync(static r => r.Key, static r => r.Count);
        return
        [
            .. rows.AsEnumerable().Reverse().Select(m => new ChatRow
            {
                Id = m.Id,
                From = m.PlayerId is { } id ? from[id] : null,
                Text = m.Text,
                Background = m.Background,
                ChatLevel = levels.GetValueOrDefault((m.PlayerId ?? 0, Level)),
                Monsters = levels.GetValueOrDefault((m.PlayerId ?? 0, Leaders.Monsters)),
                CardLevel = cards.GetValueOrDefault(m.PlayerId ?? 0),
                Runes = runes.GetValueOrDefault(m.PlayerId ?? 0),
                Sent = m.Sent,
            }),
        ];
    }

    /// <summary>Those that <see cref="ChatPage.InSight"/> names.</summary>
    private async Task<List<ChatMessage>> Fairly(IQueryable<ChatMessage> found, int most)
    {
        var known = await found.OrderByDescending(static m => m.Id).Take(LookedThrough).Select(m => new ChatRow
        {
            Id = m.Id, From = new ListedPlayer { Id = m.PlayerId ?? 0, IsVerified = db.Verified.Any(p => p.Id == m.PlayerId) }, Sent = m.Sent,
        }).ToListAsync();
        var shown = ChatPage.InSight(known, most);
        return await found.Where(m => shown.Contains(m.Id)).OrderByDescending(static m => m.Id).ToListAsync();
    }

    /// <summary>
    /// "@Ann Lee hello" goes to Ann Lee alone: the longest name that fits, and a colon ends it. Says to whom it went, or null if nobody has such a name. Call it inside a
    /// transaction.
    /// </summary>
    /// <param name="friend">Number of the account that the sender's game knows by the name before the colon, and that may have another one by now; 0 for none.</param>
    public async Task<string?> Whisper(Player who, string text, string edition, long friend = 0)
    {
        string said = text[1..].TrimStart();
        Player? other = null;
        if (friend != 0)
        {
            other = await db.Playing.AsNoTracking().SingleOrDefaultAsync(p => p.Id == friend)
                ?? throw new Refusal("There is no such player");
            said = other.Name + said[Math.Max(0, said.IndexOfAny([':', '：']))..];
        }

        string[] starts =
        [
            .. Enumerable.Range(1, Math.Min(LongestName, said.Length)).Where(i => i == said.Length || said[i] == ' ' || IsColon(said[i])).Select(i => said[..i]),
        ];
        string[] names = [.. starts.Select(Names.Key)];
        var found = await db.Playing.AsNoTracking().Where(p => names.Contains(p.NameKey) && p.Id != who.Id).OrderByDescending(static p => p.Name.Length)
            .ToListAsync();
        other ??= found.Find(p => said.Length > p.Name.Length && IsColon(said[p.Name.Length]));
        other ??= found.FirstOrDefault();
        string message = other is null ? "" : said[other.Name.Length..].TrimStart(':', '：').Trim();
        if (message.Length == 0)
        {
            return null;
        }

        string soft = wording.Soften(message, await db.StickersOf(who, edition));
        await letters.Send(other!.Id, who.Id, Letter.Message, soft);
        return other.Name;
    }

    private static bool IsColon(char letter) => letter is ':' or '：';
}
