using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>
/// The players' inboxes. Every request that one player makes to another, and whatever the server has to tell, arrives here.
/// </summary>
public sealed class Letters(KoburaDb db, ListedPlayers players, RateLimits rates)
{
    /// <summary>
    /// Letters that a player's inbox holds from the server and those whom the player has added, from all who are blocked, and from all others who got an answer;
    /// and from all other verified players, and from all who aren't. Even a hundred accounts that were made for it push out no single letter.
    /// </summary>
    private const int MostFromFriends = 200, MostFromOthers = 120;

    /// <summary>
    /// The same from each single player: from friends and those who get answers, and from all others. Their own oldest make room first, so that nobody pushes out what
    /// others wrote.
    /// </summary>
    internal const int FriendsShare = 50, Share = 10;

    /// <summary>
    /// Letters of one kind of sender that stay where friends have become strangers. Nobody has so many unless accounts were made for it, and to look
    /// through more takes so long that everybody's changes wait.
    /// </summary>
    private const int MostLeft = 2000;

    private const int Shown = 100;

    /// <summary>Requests of one player in a day that call anybody to the inbox.</summary>
    private const int MostOfAsker = 100;

    /// <summary>Characters of a player's old messages that are kept in a day for complaints.</summary>
    private const int MostOld = 5_000_000;

    private DbSet<SentLetter> All => db.Set<SentLetter>();

    /// <summary>Puts a letter into a player's inbox. Call it inside a transaction.</summary>
    /// <param name="to">Number of the account.</param>
    /// <param name="from">Null for the server.</param>
    /// <param name="kind">A word of <see cref="Letter"/>, or one that the game has an answer for.</param>
    /// <param name="text">Stands below the sender's name, if there is one.</param>
    public async Task Send(long to, long? from, string kind, string text)
    {
        // Whoever knows the password could fill the inbox before the owner reads of them.
        var inbox = All.Where(l => l.PlayerId == to && (l.Kind != Letter.Warning || l.IsSeen));
        var known = db.Set<Acquaintance>().Where(a => a.PlayerId == to);
        var writtenTo = WrittenTo(to);
        bool isFriend = from is null || await known.AnyAsync(a => a.OtherId == from && !a.IsBlocked);
        bool isMessage = kind == Letter.Message;
        if (from is { } sender)
        {
            await CheckSender(to, sender, kind, isFriend);
            if (!isMessage)
            {
                // Who says the same again and again hides nothing else.
                await Withdraw(to, sender, kind, text);
            }

            // Requests push out no messages either.
            int share = isFriend || (isMessage && await writtenTo.AnyAsync(id => id == from)) ? FriendsShare : Share;
            await MakeRoom(inbox.Where(l => l.FromId == from && l.Kind == Letter.Message == isMessage), share);
        }

        // Each kind of sender takes room from its own kind alone: whom the player has blocked reads in the conversation what was written, and accounts that
        // were made for it push out nobody to whom the player has written. All kinds have a limit, or such accounts would fill the disk with what they write each other.
        var strangers = inbox.Where(l => l.FromId != null && !known.Any(a => a.OtherId == l.FromId));
        var kin = isFriend ? inbox.Where(l => l.FromId == null || known.Any(a => a.OtherId == l.FromId && !a.IsBlocked))
            : await known.AnyAsync(a => a.OtherId == from) ? inbox.Where(l => known.Any(a => a.OtherId == l.FromId && a.IsBlocked))
            : await writtenTo.AnyAsync(id => id == from) ? strangers.Where(l => writtenTo.Any(id => id == l.FromId))
            : null;
        if (kin is not null)
        {
            await MakeRoom(kin, MostFromFriends);
        }
        else
        {
            bool isTrusted = await db.Verified.AnyAsync(p => p.Id == from);
            await MakeRoom(
                strangers.Where(l => !writtenTo.Any(id => id == l.FromId) && db.Verified.Any(p => p.Id == l.FromId) == isTrusted && l.Kind == Letter.Message == isMessage),
                MostFromOthers);
        }

        // Nor does who asks the same again and again call anybody to the inbox any more.
        var day = TimeSpan.FromDays(1);
        bool isQuiet = from is not null && !isMessage
            && (!rates.Allows($"requests of {from}", MostOfAsker, MostOfAsker, day) || !rates.Allows($"{kind} {from} {to} {text}", 3, 3, day));
        All.Add(new SentLetter { PlayerId = to, FromId = from, Kind = kind, Text = text, Sent = DateTime.UtcNow, IsSeen = isQuiet });
    }

    /// <summary>
    /// Whether the player reads only what friends write, and that one is none, has got no message from them and looks after nothing.
    /// </summary>
    public Task<bool> IsUnwanted(long player, long from) => db.Players.AnyAsync(p => p.Id == player && p.OnlyFriendsWrite
        && !db.Set<Acquaintance>().Any(a => a.PlayerId == player && a.OtherId == from && !a.IsBlocked)
        && !All.Any(l => l.PlayerId == from && l.FromId == player && l.Kind == Letter.Message)
        && !db.Players.Any(f => f.Id == from && f.Role != ""));

    /// <summary>Numbers of those who have got a message from the player.</summary>
    public IQueryable<long> WrittenTo(long player) => All.Where(l => l.FromId == player && l.Kind == Letter.Message).Select(static l => l.PlayerId);

    /// <summary>Numbers of those from whom the player has got one.</summary>
    public IQueryable<long> WritersTo(long player) =>
        All.Where(l => l.PlayerId == player && l.Kind == Letter.Message && l.FromId != null).Select(static l => l.FromId!.Value);

    /// <summary>Tells the same to all whose friend the player is. Call it inside a transaction.</summary>
    public async Task SendToFriends(Player player, string text)
    {
        var friends = await db.FriendsOf(player.Id).ToListAsync();
        All.AddRange(friends.Select(id => new SentLetter { PlayerId = id, Kind = Letter.Notice, Text = text, Sent = DateTime.UtcNow }));
    }

    /// <summary>Takes a request away that is answered or taken back.</summary>
    /// <param name="text">Only what says that; null for whatever it says.</param>
    public Task Withdraw(long to, long from, string kind, string? text = null) =>
        All.Where(l => l.PlayerId == to && l.FromId == from && l.Kind == kind && (text == null || l.Text == text)).ExecuteDeleteAsync();

    /// <summary>Puts what came of a request into its place.</summary>
    public async Task Settle(long to, long from, string kind, string outcome)
    {
        await Withdraw(to, from, Letter.Notice, outcome);
        await All.Where(l => l.PlayerId == to && l.FromId == from && l.Kind == kind)
            .ExecuteUpdateAsync(set => set.SetProperty(static l => l.Kind, Letter.Notice).SetProperty(static l => l.Text, outcome)
                .SetProperty(static l => l.IsSeen, true));
    }

    /// <summary>
    /// What has arrived, without what blocked players wrote, warnings first. Of each conversation the last message is enough: some who write much
    /// would hide all others.
    /// </summary>
    /// <param name="player">Number of the account.</param>
    public async Task<Inbox> Of(long player)
    {
        var last = All.Where(l => l.PlayerId == player && l.Kind == Letter.Message).GroupBy(static l => l.FromId).Select(static g => g.Max(static l => l.Id));
        var heard = Heard(player).Where(l => l.Kind != Letter.Message || last.Contains(l.Id));

        // Accounts that were made for it hide none of these, however many write.
        var writtenTo = WrittenTo(player);
        long[] known = await heard
            .Where(l => l.FromId == null || db.Set<Acquaintance>().Any(a => a.PlayerId == player && a.OtherId == l.FromId) || writtenTo.Any(id => id == l.FromId))
            .OrderByDescending(static l => l.Id).Take(Shown / 2).Select(static l => l.Id).ToArrayAsync();
        var got = await heard.OrderByDescending(static l => l.Kind == Letter.Warning && !l.IsSeen).ThenByDescending(l => known.Contains(l.Id))
            .ThenByDescending(static l => l.Id).Take(Shown).ToListAsync();
        got = [.. got.OrderByDescending(static l => l.Kind == Letter.Warning && !l.IsSeen).ThenByDescending(static l => l.Id)];
        return new Inbox { Letters = await Show(player, got), Unread = await Unread(player) };
    }

    public Task<int> Unread(long player) => Heard(player).CountAsync(static l => !l.IsSeen);

    /// <summary>What two players wrote each other, the latest first.</summary>
    public async Task<List<Letter>> Between(long player, long other) => await Show(player, await All.AsNoTracking()
        .Where(l => l.Kind == Letter.Message && ((l.PlayerId == player && l.FromId == other) || (l.PlayerId == other && l.FromId == player)))
        .OrderByDescending(static l => l.Id).Take(Shown).ToListAsync());

    /// <summary>All messages from the other one to the player count as read from now on.</summary>
    public Task SeeFrom(long player, long other) => See(All.Where(l => l.PlayerId == player && l.FromId == other && l.Kind == Letter.Message));

    /// <summary>The letter of that number counts as read, or all of them.</summary>
    public Task See(long player, long? id) => See(All.Where(l => l.PlayerId == player && (id == null || l.Id == id)));

    /// <summary>Refuses who may send the player nothing, or nothing more for now.</summary>
    private async Task CheckSender(long to, long from, string kind, bool isFriend)
    {
        bool isMessage = kind == Letter.Message;
        if (await db.Players.AnyAsync(p => p.Id == from && p.BanEnds > DateTime.UtcNow))
        {
            // Who meets nobody asks nobody for anything either.
            throw new Refusal("You may not do this");
        }

        if (isMessage && await IsUnwanted(to, from))
        {
            throw new Refusal("This player only gets messages from friends");
        }

        if (isFriend)
        {
            return;
        }

        var day = TimeSpan.FromDays(1);
        var since = DateTime.UtcNow - day;

        // Two who answer each other go on as long as they like.
        long answer = await All.Where(l => l.PlayerId == from && l.FromId == to && l.Kind == Letter.Message).MaxAsync(static l => (long?)l.Id) ?? 0;
        if (isMessage
            && await All.CountAsync(l => l.PlayerId == to && l.FromId == from && l.Kind == Letter.Message && l.Sent > since && l.Id > answer) >= Share)
        {
            // Else a few harmless lines would push out a threat that a moderator should read.
            throw new Refusal("That is enough for today, until this player adds you");
        }
    }

    /// <summary>
    /// Takes away the oldest of whoever has the most there: many players together push out nobody who wrote little. A complaint still finds their
    /// messages for a while, for the first of many can be a threat. Of a friend who is none any more there can be far more than that: a new letter
    /// takes the place of one, and the others stay, up to <see cref="MostLeft"/>.
    /// </summary>
    private async Task MakeRoom(IQueryable<SentLetter> letters, int most)
    {
        var known = await letters.OrderByDescending(static l => l.Id).Select(static l => new { l.Id, l.FromId }).ToListAsync();
        if (known.Count >= most)
        {
            long[] gone = [.. known.GroupBy(static l => l.FromId).SelectMany(static g => g.Select(static (l, i) => (l.Id, Newer: i)))
                .OrderBy(static l => l.Newer).ThenByDescending(static l => l.Id).Skip(Math.Min(known.Count, MostLeft) - 1).Select(static l => l.Id)];
            var old = letters.Where(l => EF.Parameter(gone).Contains(l.Id));
            ChatMessage[] kept =
            [
                .. (await old.AsNoTracking().Where(static l => l.Kind == Letter.Message && l.FromId != null).ToListAsync())
                    .Where(l => rates.Allows($"old letters of {l.FromId}", MostOld, MostOld, TimeSpan.FromDays(1), l.Text.Length))
                    .Select(static l => new ChatMessage { PlayerId = l.FromId, Room = $"{ChatMessage.ToOne}{l.PlayerId}", Text = l.Text, Sent = l.Sent }),
            ];
            db.AddRange(kept);
            await old.ExecuteDeleteAsync();
            foreach (long from in kept.Select(static m => m.PlayerId).OfType<long>().Distinct())
            {
                await db.ForgetOldLines(rates, from);
            }
        }
    }

    private static Task See(IQueryable<SentLetter> letters) =>
        letters.Where(static l => !l.IsSeen).ExecuteUpdateAsync(static set => set.SetProperty(l => l.IsSeen, true));

    private IQueryable<SentLetter> Heard(long player) => All.AsNoTracking()
        .Where(l => l.PlayerId == player && !db.Set<Acquaintance>().Any(a => a.PlayerId == player && a.OtherId == l.FromId && a.IsBlocked));

    private async Task<List<Letter>> Show(long viewer, List<SentLetter> letters)
    {
        var from = await players.Of(viewer, [.. letters.Select(static l => l.FromId).OfType<long>().Distinct()]);
        return
        [
            // Who has deleted the account since doesn't write as the school.
            .. letters.Where(l => l.FromId is not { } id || from.ContainsKey(id)).Select(l => new Letter
            {
                Id = l.Id,
                Kind = l.Kind,
                Text = l.Text,
                From = l.FromId is { } id ? from[id] : null,
                Sent = l.Sent,

                // Only who got it knows.
                IsSeen = l.IsSeen || l.PlayerId != viewer,
            }),
        ];
    }
}
