using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

public sealed class GlobalChat(KoburaDb db, ListedPlayers players)
{
    public const string ChatLevelCounter = "chatExperience";

    private const int MostNameLetters = 30;

    /// <param name="of">Number of an account, to get only its messages and the viewer's own; 0 for all messages.</param>
    public async Task<List<ChatRow>> Read(long viewer, string edition, long after, int most, long of)
    {
        var found = db.Set<ChatMessage>().AsNoTracking().Where(m => m.Room == "" && m.Id > after);

        var now = DateTime.UtcNow;
        found = found.Where(m => !db.Players.Any(p => p.Id == m.PlayerId && (p.ChatBanEnds > now || p.BanEnds > now)));
        found = of != 0
            ? found.Where(m => m.PlayerId == of || m.PlayerId == viewer)
            : found.Where(m => !db.Set<Acquaintance>().Any(a => a.PlayerId == viewer && a.OtherId == m.PlayerId && a.IsBlocked));
        var rows = await found.OrderByDescending(static m => m.Id).Take(most).ToListAsync();
        if (rows.Count == 0)
        {
            return [];
        }

        long[] ids = [.. rows.Select(static m => m.PlayerId).OfType<long>().Distinct()];
        var from = await players.Of(viewer, ids);

        // Skips messages of deleted accounts. Without a sender they would look like messages of the school.
        rows.RemoveAll(m => m.PlayerId is { } id && !from.ContainsKey(id));
        var levels = (await db.Counters.AsNoTracking().Where(c => (c.Name == ChatLevelCounter || c.Name == Leaders.BeatenMonstersCounter) && ids.Contains(c.PlayerId)).ToListAsync())
            .ToDictionary(static c => (c.PlayerId, c.Name), static c => (int)c.Value);
        var cards = await db.Set<CardAccount>().Where(a => ids.Contains(a.PlayerId)).ToDictionaryAsync(static a => a.PlayerId, static a => a.Level);
        string rune = RuneTask.PossessionKind(edition);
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
                ChatLevel = levels.GetValueOrDefault((m.PlayerId ?? 0, ChatLevelCounter)),
                Monsters = levels.GetValueOrDefault((m.PlayerId ?? 0, Leaders.BeatenMonstersCounter)),
                CardLevel = cards.GetValueOrDefault(m.PlayerId ?? 0),
                Runes = runes.GetValueOrDefault(m.PlayerId ?? 0),
                Sent = m.Sent,
            }),
        ];
    }

    /// <summary>
    /// Splits a text such as "@Ann Lee hello" into receiver and message. A colon ends the name. Without a colon, the longest matching name counts.
    /// Null if there is no such player or no message.
    /// </summary>
    /// <param name="friend">Number of the account that the sender's game knows by the name before the colon; 0 for none.</param>
    public async Task<(long Reader, string Name, string Message)?> ParseWhisper(long writer, string text, long friend)
    {
        string said = text[1..].TrimStart();
        int colon = said.IndexOfAny([':', '：']);
        bool endsName = colon > 0 && (friend != 0 || said[colon] == '：' || said[(colon + 1)..] is [' ' or ':', ..]);
        string[] starts = endsName ? [said[..colon]]
            : [.. Enumerable.Range(1, Math.Min(MostNameLetters, said.Length)).Where(i => i == said.Length || said[i] is ' ' or ':').Select(i => said[..i])];
        string[] names = [.. starts.Select(Names.Key)];
        friend = endsName ? friend : 0;
        var found = await db.RealPlayers.Where(p => p.Id != writer && (friend != 0 ? p.Id == friend : names.Contains(p.NameKey)))
            .OrderByDescending(static p => p.NameKey.Length).Select(static p => new { p.Id, p.Name, p.NameKey }).FirstOrDefaultAsync();
        string message = found is null ? "" : said[(endsName ? colon : starts[Array.IndexOf(names, found.NameKey)].Length)..].TrimStart(':', '：').Trim();
        return message.Length == 0 ? null : (found!.Id, found.Name, message);
    }
}
