/*
 * Keeps the letters between players and the notices of the server. Send checks the sender, removes
 * an equal earlier request and trims old letters before it adds the new one. The inbox and its
 * unread count go through FromUnblocked, which hides letters of blocked senders without deleting
 * them, and Show turns the rows into what the game gets. Deletes and updates reach the database at
 * once, but new letters are only added to the context and wait until it is saved.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

public sealed class Letters(KoburaDb db, ListedPlayers players)
{
    private const int MostKeptPerSender = 50;

    private const int MostUnansweredPerDay = 10;

    private const int MostShown = 100;

    private DbSet<SentLetter> All => db.Set<SentLetter>();

    /// <summary>Call it inside a transaction.</summary>
    /// <param name="from">Number of the sender's account; null for the server.</param>
    /// <param name="kind">The kind of letter: a constant of <see cref="Letter"/>, or the name of a request that the game can answer.</param>
    public async Task Send(long to, long? from, string kind, string text)
    {
        if (from is { } sender)
        {
            await CheckSender(to, sender, kind);
            // Of requests and notices with the same text only the newest stays, so repeating one
            // doesn't fill the inbox. Messages may repeat.
            if (kind != Letter.Message)
            {
                await Withdraw(to, sender, kind, text);
            }
        }

        // Skipping 49 finds the 50th newest letter from this sender to this receiver. It and all
        // older ones go, so 49 and the new one make 50. With fewer than 50, last is 0 and nothing
        // is deleted. Letters of the server, where the sender is null, are counted as one sender.
        long last = await All.Where(l => l.PlayerId == to && l.FromId == from).OrderByDescending(static l => l.Id).Skip(MostKeptPerSender - 1).Select(static l => l.Id)
            .FirstOrDefaultAsync();
        await All.Where(l => l.PlayerId == to && l.FromId == from && l.Id <= last).ExecuteDeleteAsync();
        All.Add(new SentLetter { PlayerId = to, FromId = from, Kind = kind, Text = text, Sent = DateTime.UtcNow });
    }

    /// <summary>
    /// True if the receiver wants messages from friends only and no exception holds. It is enough
    /// that the receiver has added the sender, has a stored message to the sender, or that the
    /// sender has a role; the sender need not have added the receiver.
    /// </summary>
    public Task<bool> IsUnwantedStranger(long player, long from) => db.Players.AnyAsync(p => p.Id == player && p.OnlyFriendsWrite
        && !db.Set<Acquaintance>().Any(a => a.PlayerId == player && a.OtherId == from && !a.IsBlocked)
        && !All.Any(l => l.PlayerId == from && l.FromId == player && l.Kind == Letter.Message)
        && !db.Players.Any(f => f.Id == from && f.Role != ""));

    /// <summary>Call it inside a transaction.</summary>
    public async Task SendToFriends(Player player, string text)
    {
        // Each friend gets a notice without a sender. These skip the trimming in Send, which comes
        // with the next letter that the server sends there.
        var friends = await db.FriendsOf(player.Id).ToListAsync();
        All.AddRange(friends.Select(friend => new SentLetter { PlayerId = friend, Kind = Letter.Notice, Text = text, Sent = DateTime.UtcNow }));
    }

    /// <param name="text">Only letters with this text; null for any.</param>
    public Task Withdraw(long to, long from, string kind, string? text = null) =>
        All.Where(l => l.PlayerId == to && l.FromId == from && l.Kind == kind && (text == null || l.Text == text)).ExecuteDeleteAsync();

    /// <summary>
    /// Changes the answered request in place, so it keeps its id and its position in the inbox, and
    /// as it is marked seen, it doesn't count as unread. An earlier notice with the same outcome
    /// goes first, so they don't pile up.
    /// </summary>
    public async Task ReplaceRequest(long to, long from, string kind, string outcome)
    {
        await Withdraw(to, from, Letter.Notice, outcome);
        await All.Where(l => l.PlayerId == to && l.FromId == from && l.Kind == kind)
            .ExecuteUpdateAsync(set => set.SetProperty(static l => l.Kind, Letter.Notice).SetProperty(static l => l.Text, outcome)
                .SetProperty(static l => l.IsSeen, true));
    }

    public async Task<Inbox> Of(long player)
    {
        // The inbox lists one message per sender, the newest, but all letters of other kinds, up
        // to the limit. Messages 4, 9 and 12 from one player appear as 12 alone, while Unread
        // still counts all three if they are unseen.
        var last = All.Where(l => l.PlayerId == player && l.Kind == Letter.Message).GroupBy(static l => l.FromId).Select(static g => g.Max(static l => l.Id));
        var got = await FromUnblocked(player).Where(l => l.Kind != Letter.Message || last.Contains(l.Id)).OrderByDescending(static l => l.Id).Take(MostShown).ToListAsync();
        return new Inbox { Letters = await Show(player, got), Unread = await Unread(player) };
    }

    public Task<int> Unread(long player) => FromUnblocked(player).CountAsync(static l => !l.IsSeen);

    /// <summary>
    /// Reads both directions, newest first. It doesn't go through FromUnblocked, so a conversation
    /// with a blocked player can still be read.
    /// </summary>
    public async Task<List<Letter>> Between(long player, long other) => await Show(player, await All.AsNoTracking()
        .Where(l => l.Kind == Letter.Message && ((l.PlayerId == player && l.FromId == other) || (l.PlayerId == other && l.FromId == player)))
        .OrderByDescending(static l => l.Id).Take(MostShown).ToListAsync());

    public Task MarkReadFrom(long player, long other) => MarkRead(All.Where(l => l.PlayerId == player && l.FromId == other && l.Kind == Letter.Message));

    /// <summary>
    /// Without an id, all letters of the player are marked.
    /// </summary>
    public Task MarkRead(long player, long? id) => MarkRead(All.Where(l => l.PlayerId == player && (id == null || l.Id == id)));

    private static Task MarkRead(IQueryable<SentLetter> letters) =>
        letters.Where(static l => !l.IsSeen).ExecuteUpdateAsync(static set => set.SetProperty(l => l.IsSeen, true));

    private async Task CheckSender(long to, long from, string kind)
    {
        // A ban stops letters of any kind; the checks further down are for messages only.
        if (await db.Players.AnyAsync(p => p.Id == from && p.BanEnds > DateTime.UtcNow))
        {
            throw new Refusal("You may not do this");
        }

        if (kind != Letter.Message)
        {
            return;
        }

        if (await IsUnwantedStranger(to, from))
        {
            throw new Refusal("This player only gets messages from friends");
        }

        var since = DateTime.UtcNow.AddDays(-1);
        // Ten messages within 24 hours get through and the eleventh is refused, unless the
        // receiver has written back or has added the sender.
        if (await All.CountAsync(l => l.PlayerId == to && l.FromId == from && l.Kind == Letter.Message && l.Sent > since) >= MostUnansweredPerDay
            && !await All.AnyAsync(l => l.PlayerId == from && l.FromId == to && l.Kind == Letter.Message)
            && !await db.Set<Acquaintance>().AnyAsync(a => a.PlayerId == to && a.OtherId == from && !a.IsBlocked))
        {
            throw new Refusal("That is enough for today, until this player adds you");
        }
    }

    /// <summary>
    /// Letters of the server pass, since a null sender matches no acquaintance.
    /// </summary>
    private IQueryable<SentLetter> FromUnblocked(long player) => All.AsNoTracking()
        .Where(l => l.PlayerId == player && !db.Set<Acquaintance>().Any(a => a.PlayerId == player && a.OtherId == l.FromId && a.IsBlocked));

    private async Task<List<Letter>> Show(long viewer, List<SentLetter> letters)
    {
        var from = await players.Of(viewer, [.. letters.Select(static l => l.FromId).OfType<long>().Distinct()]);
        return
        [
            // Skips letters of deleted accounts. Without a sender they would look like notices of the server.
            .. letters.Where(l => l.FromId is not { } id || from.ContainsKey(id)).Select(l => new Letter
            {
                Id = l.Id,
                Kind = l.Kind,
                Text = l.Text,
                From = l.FromId is { } id ? from[id] : null,
                Sent = l.Sent,

                // Senders don't see whether the receiver has read a letter.
                IsSeen = l.IsSeen || l.PlayerId != viewer,
            }),
        ];
    }
}
