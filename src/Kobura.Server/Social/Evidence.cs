using System.Text;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Social.Clans;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>What moderators read of whom somebody complains about. No player can make it up.</summary>
public sealed class Evidence(KoburaDb db)
{
    private const int LinesRead = KeptLines.Most, RoomsKept = 3;

    /// <summary>
    /// Letters of the newest lines, which a complaint keeps whole, of the two ends of each one before them where there is room for no more, and of all that was
    /// said. Somebody can say much after a threat: that is all that an inbox has of a friend, or what a player says to all in ten minutes.
    /// </summary>
    private const int LettersOfNewest = 4000, LettersOfLine = 50, LettersKept = 40_000;

    /// <summary>
    /// So many of the newest lines to all stand there with what others said just before: so many lines each, none of which is many older, so that the database
    /// finds them at once, and letters of each.
    /// </summary>
    private const int LinesAnswered = 30, LinesBefore = 8, FarBefore = 300, LettersBefore = 200;

    /// <summary>
    /// Begin what two wrote to each other alone, and the third one what somebody else said, and their name. Nobody can write the first one, and with the second one the
    /// other only signs what is theirs anyway.
    /// </summary>
    internal const string ByComplainer = "†", ByOther = "‡", ByThird = "††";

    /// <summary>
    /// An empty line, which nobody can write. It parts what two wrote to each other from all else, which would look like a question or an answer.
    /// </summary>
    private const string Gap = "\n\n";

    /// <summary>Stands for what a complaint leaves out.</summary>
    private const string LeftOut = "…";

    private static readonly TimeSpan Week = TimeSpan.FromDays(7), JustBefore = TimeSpan.FromMinutes(2);

    /// <summary>
    /// What the complaint is about, since it can be another one by the time somebody reads that; what stands beside the name, on the page and in
    /// the lobby; then what the two wrote to each other alone, and what the other one said to all, the newest of each room first, and of
    /// those with the complainer's name, with what they may answer; and what they have shown and changed. Repeating a harmless line hides nothing, nor does talking
    /// elsewhere or about something else.
    /// </summary>
    public async Task<string> Gather(long to, long by, ReportKind kind, string title)
    {
        string name = await db.Players.Where(p => p.Id == to).Select(static p => p.Name).SingleAsync();
        var said = new List<(ChatMessage Line, int Newer)>();
        foreach (var lines in db.LinesOf(by))
        {
            said.AddRange((await lines.Where(static m => !m.Room.StartsWith(ChatMessage.ToOne)).OrderByDescending(static m => m.Id).Take(LinesRead)
                .AsNoTracking().ToListAsync()).GroupBy(m => (m.Room, m.Text.Contains(name, StringComparison.OrdinalIgnoreCase)))
                .SelectMany(static g => g.Select(static (m, i) => (m, i))));
        }

        var shown = await db.Players.Where(p => p.Id == by).Select(p => new[] { kind == ReportKind.Name ? p.Name : title, p.Status, p.AboutMe })
            .SingleAsync();
        var atTable = await db.Set<CardAccount>().Where(a => a.PlayerId == by).Select(static a => a.StyledName).ToListAsync();
        var clan = await db.Set<ClanMember>().Where(m => m.PlayerId == by && m.IsApproved)
            .Select(static m => "[" + m.Clan.ShortName + "] " + m.Clan.Name).ToListAsync();
        var rooms = await db.RoomNames.Where(r => r.PlayerId == by).OrderByDescending(static r => r.Given).Take(RoomsKept).Select(static r => r.Name)
            .ToListAsync();

        // Whoever takes a harmless name before somebody complains was still called like that.
        var now = DateTime.UtcNow;
        var formerly = await db.Set<OldName>().Where(n => n.PlayerId == by && n.Until > now - Week && n.Until <= now).OrderByDescending(static n => n.Id)
            .Select(static n => n.Shown).ToListAsync();

        // White letters can be read over a head, and not on a moderator's page.
        var own = shown.Concat(atTable).Concat(formerly).Select(Wording.WithoutTags).Where(static t => t.Length > 0);
        own = kind != ReportKind.Clan ? own.Concat(clan) : clan.Count > 0 ? clan.Concat(own) : throw new Refusal(ClanBook.NoClan);
        string[] first = [.. own.Concat(rooms.Select(static r => Wording.WithoutTags(RoomName.WithoutLobby(r)))).Where(static t => t.Length > 0).Distinct()];
        return Parts(
            string.Join('\n', first), string.Join('\n', await Talk(to, by)), await ToAll(isShown: false),
            await ToAll(isShown: true));

        async Task<string> ToAll(bool isShown)
        {
            var lines = said.Where(l => l.Line.Room == ChatMessage.Shown == isShown).OrderBy(static l => l.Newer).DistinctBy(static l => l.Line.Text)
                .Select(static l => (l.Line, Text: Wording.WithoutTags(l.Line.Text))).DistinctBy(static l => l.Text)
                .Where(l => l.Text.Length > 0 && !first.Contains(l.Text)).ToList();
            string[] texts = [.. Newest(lines.Select(static l => l.Text))];
            var (known, friends) = (new HashSet<long>(), isShown ? [] : await db.FriendsOf(by).Select(static id => (long?)id).ToListAsync());
            for (int i = isShown ? -1 : Math.Min(Math.Min(lines.Count, texts.Length), LinesAnswered) - 1; i >= 0; i--)
            {
                // The oldest first: it can be the answer, and the next ones go on.
                texts[i] = await Before(lines[i].Line, to, friends, known) + texts[i];
            }

            return string.Join('\n', texts);
        }
    }

    /// <summary>
    /// What others said just before, a line each: who tells what somebody has called her insults nobody. To the whole school many talk at the same time, so there it
    /// stands only with what the complainer said, and with a sign for what is left out: it can be an answer to somebody else. Whom she has blocked she doesn't
    /// answer: he could ask whatever makes her next "Yes!" look bad.
    /// </summary>
    /// <param name="friends">Of who said it, who mostly answers those: many accounts that say anything push out no question of theirs.</param>
    /// <param name="known">Numbers of those that stand there already.</param>
    private async Task<string> Before(ChatMessage line, long complainer, List<long?> friends, HashSet<long> known)
    {
        var since = line.Here > line.Sent - JustBefore ? line.Here : line.Sent - JustBefore;

        // The whole school read also what was taken away when its writer was banned.
        bool isToSchool = line.Room is "" or ChatMessage.TakenAway;
        var heard = await db.Set<ChatMessage>()
            .Where(m => (m.Room == line.Room || (isToSchool && (m.Room == "" || m.Room == ChatMessage.TakenAway)))
                && m.Id < line.Id && m.Id > line.Id - FarBefore && m.Sent > since && m.PlayerId != null && m.PlayerId != line.PlayerId
                && !db.Set<Acquaintance>().Any(a => a.PlayerId == line.PlayerId && a.OtherId == m.PlayerId && a.IsBlocked && a.Since < m.Sent))
            .OrderByDescending(static m => m.Id).Select(static m => new { m.Id, m.PlayerId }).ToListAsync();
        if (isToSchool && heard.TrueForAll(m => m.PlayerId != complainer))
        {
            return "";
        }

        // First the last one of each player. A program that says three bad ones as soon as a friend has asked something would have the "Yes!" stand below those alone.
        long[] chosen = [.. heard.GroupBy(static m => m.PlayerId).SelectMany(static g => g.Select(static (m, i) => (Line: m, Newer: i)))
            .OrderBy(static l => l.Newer).ThenByDescending(l => l.Line.PlayerId == complainer).ThenByDescending(l => friends.Contains(l.Line.PlayerId))
            .ThenByDescending(static l => l.Line.Id)
            .Take(LinesBefore).Select(static l => l.Line.Id)];
        var lines = await db.Set<ChatMessage>().AsNoTracking().Where(m => chosen.Contains(m.Id)).OrderBy(static m => m.Id)
            .Join(db.Players, static m => m.PlayerId, static p => p.Id, static (m, p) => new { m.Id, m.PlayerId, m.Text, p.Name }).ToListAsync();
        var (told, last) = (new StringBuilder(), long.MaxValue);
        foreach (var said in lines)
        {
            if (known.Add(said.Id))
            {
                told.Append(heard.Exists(m => m.Id > last && m.Id < said.Id && !chosen.Contains(m.Id)) ? $"{LeftOut}\n" : "")
                    .Append(said.PlayerId == complainer ? ByComplainer : $"{ByThird}{said.Name}: ").Append(Ends(Wording.WithoutTags(said.Text), LettersBefore)).Append('\n');
            }

            last = said.Id;
        }

        return told.ToString();
    }

    /// <summary>With what an earlier complaint of the same player has and this one hasn't: the other one can have taken it back since, or talked it out of sight.</summary>
    public static string Add(string said, string earlier)
    {
        // Read once: somebody can have thousands of parts kept, and everybody's changes wait meanwhile.
        var lines = said.Split('\n').ToHashSet();
        string known = string.Join(Gap, earlier.Split(Gap).Where(part => !lines.IsSupersetOf(part.Split('\n'))));
        string last = string.Concat(known.EnumerateRunes().TakeLast(LettersKept));

        // Of a line without its beginning nobody could tell who wrote it.
        return Parts(said, last.Length < known.Length ? last[(last.IndexOf('\n', StringComparison.Ordinal) + 1)..].TrimStart('\n') : last);
    }

    /// <summary>
    /// With names in place of the marks. No player can make that up, since it stands in a tag; nor can the complainer's words pass for what the other one said, however
    /// they fill the lines: they are pale to their end.
    /// </summary>
    public static string Signed(string said, string complainer, string other) => string.Join('\n', said.Split('\n').Select(line =>
        line.StartsWith(ByThird, StringComparison.Ordinal) && line[ByThird.Length..].Split(": ", 2) is [var third, var text] ? $"<color=#7D7089><b>{third}:</b> {text}</color>"
        : line.StartsWith(ByComplainer, StringComparison.Ordinal) ? $"<color=#7D7089><b>{complainer}:</b> {line[1..]}</color>"
        : line.StartsWith(ByOther, StringComparison.Ordinal) ? $"<b>{other}:</b> {line[1..]}"
        : line));

    private static string Parts(params IEnumerable<string> parts) => string.Join(Gap, parts.Where(static part => part.Length > 0));

    /// <summary>What two have written to each other alone, in its order: it can be an answer. Each line begins with the mark of who wrote it.</summary>
    private async Task<IEnumerable<string>> Talk(long complainer, long other)
    {
        string toComplainer = $"{ChatMessage.ToOne}{complainer}", toOther = $"{ChatMessage.ToOne}{other}";
        var lines = await db.Set<SentLetter>().Where(l => l.Kind == Letter.Message
                && ((l.PlayerId == complainer && l.FromId == other) || (l.PlayerId == other && l.FromId == complainer)))
            .OrderByDescending(static l => l.Id).Take(LinesRead).Select(static l => new { l.FromId, l.Text, l.Sent }).ToListAsync();
        bool isMuch = lines.Count(l => l.FromId == complainer) >= Letters.FriendsShare;
        lines.AddRange(await db.Set<ChatMessage>()
            .Where(m => (m.PlayerId == other && m.Room == toComplainer) || (m.PlayerId == complainer && m.Room == toOther))
            .OrderByDescending(static m => m.Id).Take(LinesRead).Select(static m => new { FromId = m.PlayerId, m.Text, m.Sent }).ToListAsync());
        if (isMuch && lines.MinBy(static l => l.Sent) is { } first && first.FromId == other)
        {
            // Their own oldest ones are gone, to which these can be the answers.
            lines.Add(first with { FromId = complainer, Text = LeftOut, Sent = first.Sent.AddTicks(-1) });
        }

        // Whom somebody has blocked writes on and notices nothing: that takes no room from what was said before.
        var blocked = await db.Set<Acquaintance>().Where(a => a.PlayerId == complainer && a.OtherId == other && a.IsBlocked).Select(static a => (DateTime?)a.Since)
            .SingleOrDefaultAsync();
        return lines.OrderByDescending(static l => l.Sent).GroupBy(l => l.Sent > blocked)
            .SelectMany(part => Newest(InARow(part.Select(l => Wording.WithoutTags((l.FromId == complainer ? ByComplainer : ByOther) + l.Text)))))
            .Reverse();
    }

    /// <summary>One line for the same one again and again. Elsewhere it stays: it can be another answer.</summary>
    private static IEnumerable<string> InARow(IEnumerable<string> lines)
    {
        var (last, times) = ("", 0);
        foreach (string line in lines)
        {
            if (line != last && times > 0)
            {
                yield return Row();
                times = 0;
            }

            (last, times) = (line, times + 1);
        }

        if (times > 0)
        {
            yield return Row();
        }

        string Row() => times == 1 ? last : $"{last} ({times}×)";
    }

    private static IEnumerable<string> Newest(IEnumerable<string> lines)
    {
        string[] all = [.. lines];
        int each = LettersOfLine;
        while (Array.Exists(all, l => l.Length > each) && all.Sum(l => Math.Min(l.Length, each * 2)) <= LettersKept - LettersOfNewest)
        {
            each *= 2;
        }

        var (kept, letters) = (new List<string>(), 0);
        foreach (string line in all)
        {
            // A threat can stand anywhere in a long line, or before many of them.
            string shown = letters < LettersOfNewest ? line : Ends(line, each);
            letters += shown.Length;
            if (letters > LettersKept)
            {
                kept.Add(LeftOut);
                break;
            }

            kept.Add(shown);
        }

        return kept;
    }

    /// <summary>The two ends of a long line: one of them alone can say the opposite.</summary>
    private static string Ends(string line, int most)
    {
        Rune[] all = [.. line.EnumerateRunes()];
        return all.Length <= most ? line : $"{string.Concat(all.Take(most / 2))}{LeftOut}{string.Concat(all.TakeLast(most / 2))}";
    }
}
