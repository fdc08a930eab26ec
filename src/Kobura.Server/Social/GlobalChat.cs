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
        var rows = await Fairly(found, most).ConfigureAwait(false);
        if (rows.Count == 0)
        {
            return [];
        }

        long[] ids = [.. rows.Select(static m => m.PlayerId).OfType<long>().Distinct()];
        var from = await players.Of(viewer, ids).ConfigureAwait(false);

        // Who has deleted the account since doesn't speak as the school.
        rows.RemoveAll(m => m.PlayerId is { } id && !from.ContainsKey(id));
        var levels = (await db.Counters.AsNoTracking().Where(c => (c.Name == Level || c.Name == Leaders.Monsters) && ids.Contains(c.PlayerId)).ToListAsync().ConfigureAwait(false))
            .ToDictionary(static c => (c.PlayerId, c.Name), static c => (int)c.Value);
        var cards = await db.Set<CardAccount>().Where(a => ids.Contains(a.PlayerId)).ToDictionaryAsync(static a => a.PlayerId, static a => a.Level).ConfigureAwait(false);
        string rune = RuneTask.Kind(edition);
        var runes = await db.Possessions.Where(p => p.Kind == rune && ids.Contains(p.PlayerId)).GroupBy(static p => p.PlayerId)
            .Select(static g => new { g.Key, Count = g.Count() }).ToDictionaryAsync(static r => r.Key, static r => r.Count).ConfigureAwait(false);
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
        }).ToListAsync().ConfigureAwait(false);
        var shown = ChatPage.InSight(known, most);
        return await found.Where(m => shown.Contains(m.Id)).OrderByDescending(static m => m.Id).ToListAsync().ConfigureAwait(false);
    }

    /// <summary>
    /// "@Ann Lee hello" goes to Ann Lee alone. Says to whom it went, or null if nobody has such a name. Refuses what may be for somebody of a
    /// shorter name, unless a colon ends the name, and what may be for somebody whom the player knows, unless two do. Call it inside a transaction.
    /// </summary>
    /// <param name="friend">Number of the account that the sender's game knows by the name before the colon, and that may have another one by now; 0 for none.</param>
    public async Task<string?> Whisper(Player who, string text, string edition, long friend = 0)
    {
        string said = text[1..].TrimStart();
        SeenName? other = null;
        if (friend != 0)
        {
            other = await db.NamesFor(who.Id).SingleOrDefaultAsync(n => n.Id == friend && db.Playing.Any(p => p.Id == friend)).ConfigureAwait(false)
                ?? throw new Refusal("There is no such player");
            said = other.Name + said[Math.Max(0, said.IndexOfAny([':', '：']))..];
        }

        string[] starts =
        [
            .. Enumerable.Range(1, Math.Min(LongestName, said.Length)).Where(i => i == said.Length || said[i] == ' ' || IsColon(said[i])).Select(i => said[..i]),
        ];
        string[] names = [.. starts.Select(Names.Key)];
        var renamed = await db.FormerNamesFor(who.Id).ConfigureAwait(false);
        long[] hidden = [.. renamed.Select(static p => p.Id)];
        var called = await db.Playing.Where(p => names.Contains(p.NameKey) && p.Id != who.Id && !hidden.Contains(p.Id))
            .Select(static p => new SeenName { Id = p.Id, Name = p.Name }).ToListAsync().ConfigureAwait(false);
        List<SeenName> found = [.. called.Concat(renamed.Where(p => names.Contains(Names.Key(p.Name)))).OrderByDescending(static p => p.Name.Length)];
        other ??= found.Find(p => said.Length > p.Name.Length && IsColon(said[p.Name.Length]));
        if (other is null && found.Count > 1)
        {
            // Somebody, even a friend, may have taken the name "Ann I" to read what is meant for Ann.
            throw new Refusal($"Is it for \"{found[1].Name}\" or for \"{found[0].Name}\"? Write two colons (::) behind the name");
        }

        bool isNamed = other is not null;
        other ??= found.FirstOrDefault();
        bool isNew = other is not null && said[other.Name.Length..] is not [':' or '：', ':' or '：', ..] && !await KnowsByName(who.Id, other.Id).ConfigureAwait(false);
        if (isNew)
        {
            await CheckIsNoOther(who.Id, other!.Id, other.Name).ConfigureAwait(false);
        }

        if (other is not null && !isNamed)
        {
            await CheckIsMeant(other.Id, said, [.. starts.Where(s => s.Length > other.Name.Length)]).ConfigureAwait(false);
        }

        string message = other is null ? "" : said[other.Name.Length..].TrimStart(':', '：').Trim();
        if (message.Length == 0)
        {
            return null;
        }

        string soft = wording.Soften(message, await db.StickersOf(who, edition).ConfigureAwait(false));
        if (isNew && friend == 0)
        {
            // A stranger can spell the name of a friend in more ways than anybody thinks of, or be called "Mama" or like the player's clan.
            throw new Refusal($"You have never written to \"{other!.Name}\". If it is for them, write two colons (::) behind the name");
        }

        await letters.Send(other!.Id, who.Id, Letter.Message, soft).ConfigureAwait(false);
        return other.Name;
    }

    /// <summary>Whether the player has added or written to somebody since they are called so.</summary>
    private async Task<bool> KnowsByName(long writer, long other)
    {
        var now = DateTime.UtcNow;
        var named = await db.Set<OldName>().Where(n => n.PlayerId == other && n.Until <= now).MaxAsync(static n => (DateTime?)n.Until).ConfigureAwait(false) ?? DateTime.MinValue;
        return await db.Set<Acquaintance>().AnyAsync(a => a.PlayerId == writer && a.OtherId == other && !a.IsBlocked && a.Since > named).ConfigureAwait(false)
            || await db.Set<SentLetter>().AnyAsync(l => l.FromId == writer && l.Kind == Letter.Message && l.PlayerId == other && l.Sent > named).ConfigureAwait(false);
    }

    /// <summary>
    /// Who has taken the name "Emma" doesn't read what is meant for a friend, a mate, or somebody else with whom the player writes, who is called "Emma323", "xXEmmaXx" or
    /// "Emmanuela", or was when the player knew them: nobody says all of that. Nor does who is called "さくらちゃん" read what is for a friend called "さくら". The same holds
    /// for "Emma Schulz" who has just said something to all.
    /// </summary>
    private async Task CheckIsNoOther(long writer, long other, string name)
    {
        var ties = db.Set<Acquaintance>().Where(a => a.PlayerId == writer);
        var written = db.Set<SentLetter>().Where(l => l.FromId == writer && l.Kind == Letter.Message);
        var mates = db.Set<ClanMember>().Where(m => m.IsApproved && db.Set<ClanMember>().Any(own => own.PlayerId == writer && own.ClanId == m.ClanId))
            .Select(static m => m.PlayerId);
        var known = db.FriendsOf(writer).Union(letters.WrittenTo(writer)).Union(letters.WritersTo(writer)).Union(mates)
            .Union(db.Set<BondYes>().Where(b => b.PlayerId == writer && b.IsBond).Select(static b => b.OtherId))
            .Where(id => id != other && id != writer && !ties.Any(a => a.OtherId == id && a.IsBlocked));
        string key = Names.WithoutEndearment(Names.Key(name)), spelled = Names.Key(Names.SpelledOut(name));
        string[] reads = [.. new[] { Names.WithoutEndearment(spelled), spelled }.Select(Names.Read).SelectMany(Names.Spellings).Distinct()];
        var called = await db.NamesFor(writer).Where(n => known.Contains(n.Id)).Select(static n => new { n.Name, Called = n.Name }).ToListAsync().ConfigureAwait(false);

        // By an old name only whom the player knew by it: anybody else would learn here, letter by letter, what a friend was called. So would whoever tries what
        // somebody wants to be forgotten.
        called.AddRange(await db.Set<OldName>().Where(n => known.Contains(n.PlayerId) && (n.Name == "" ? reads.Contains(n.Read) : reads.Any(r => n.Read.Contains(r)))
                && (ties.Any(a => a.OtherId == n.PlayerId && a.Since < n.Until) || written.Any(l => l.PlayerId == n.PlayerId && l.Sent < n.Until))
                && !db.Set<Acquaintance>().Any(a => a.PlayerId == n.PlayerId && a.OtherId == writer && a.IsBlocked && a.Since < n.Until))
            .Join(db.NamesFor(writer), static n => n.PlayerId, static p => p.Id, (n, p) => new { p.Name, Called = n.Name == "" ? key : n.Name })
            .ToListAsync().ConfigureAwait(false));

        // One answers them by a part of their names.
        var speaking = db.Set<ChatMessage>().Where(static m => m.Room == "" && m.PlayerId != null).OrderByDescending(static m => m.Id).Take(LinesAnswered)
            .Select(static m => m.PlayerId!.Value);
        called.AddRange((await db.NamesFor(writer)
                .Where(n => speaking.Contains(n.Id) && n.Id != other && n.Id != writer && !ties.Any(a => a.OtherId == n.Id && a.IsBlocked))
                .Select(static n => new { n.Name, Called = n.Name }).ToListAsync().ConfigureAwait(false))
            .Where(n => Names.WordsOf(n.Name).Any(word => Names.WithoutEndearment(Names.Key(word)) == key)));
        if (called.Find(c => IsLike(c.Called, key) || IsLike(Names.SpelledOut(c.Called), spelled)) is { } meant)
        {
            throw new Refusal($"Is it for \"{meant.Name}\" or for \"{name}\"? Write two colons (::) behind the name");
        }

        // Nor is "Lena und Tim" or "Dear Lena" somebody else, or "Annie" for Ann, or "Annalena" for "Anna-Lena99". But who writes "Helena" doesn't mean Lena.
        static bool IsLike(string called, string name) => Names.Key(called) is var known
            && (Names.InOne(known).Contains(Names.InOne(name)) || (Names.Said(known) is { Length: > 2 } said && Regex.IsMatch(name, $"(?<![a-z]){Regex.Escape(said)}")));
    }

    /// <summary>Nor what is meant for one who was called "Emma Schulz" until lately.</summary>
    /// <param name="longer">What else the name at the beginning could be.</param>
    private async Task CheckIsMeant(long other, string said, string[] longer)
    {
        string[] read = [.. longer.Select(Names.Read)];
        var former = await db.Set<OldName>().Where(n => n.PlayerId != other && read.Contains(n.Read)).Select(static n => n.Read).ToListAsync().ConfigureAwait(false);
        if (Array.Find(longer, s => said[s.Length..] is [':', ' ', ..] or ['：', ..] || former.Contains(Names.Read(s))) is { } meant)
        {
            throw new Refusal($"Nobody is called \"{meant}\". Write the colon directly behind the name");
        }
    }

    private static bool IsColon(char letter) => letter is ':' or '：';
}
