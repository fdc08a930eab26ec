using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>
/// The players' inboxes. Every request that one player makes to another, and whatever the server has to tell, arrives here.
/// </summary>
public sealed class Letters(KoburaDb db, ListedPlayers players)
{
    /// <summary>Letters that a player's inbox holds; the oldest make room.</summary>
    private const int Most = 200;

    private const int Shown = 100;

    private DbSet<SentLetter> All => db.Set<SentLetter>();

    /// <summary>Puts a letter into a player's inbox. Call it inside a transaction.</summary>
    /// <param name="to">Number of the account.</param>
    /// <param name="from">Null for the server.</param>
    /// <param name="kind">A word of <see cref="Letter"/>, or one that the game has an answer for.</param>
    /// <param name="text">Stands below the sender's name, if there is one.</param>
    public async Task Send(long to, long? from, string kind, string text)
    {
        long? oldest = await All.Where(l => l.PlayerId == to).OrderByDescending(static l => l.Id)
            .Skip(Most - 1).Select(static l => (long?)l.Id).FirstOrDefaultAsync().ConfigureAwait(false);
        if (oldest is { } last)
        {
            await All.Where(l => l.PlayerId == to && l.Id <= last).ExecuteDeleteAsync().ConfigureAwait(false);
        }

        All.Add(new SentLetter { PlayerId = to, FromId = from, Kind = kind, Text = text, Sent = DateTime.UtcNow });
    }

    /// <summary>What has arrived, without what blocked players wrote.</summary>
    public async Task<Inbox> Of(long player)
    {
        var got = await Heard(player).OrderByDescending(static l => l.Id).Take(Shown).ToListAsync().ConfigureAwait(false);
        return new Inbox { Letters = await Show(player, got).ConfigureAwait(false), Unread = await Unread(player).ConfigureAwait(false) };
    }

    public Task<int> Unread(long player) => Heard(player).CountAsync(static l => !l.IsSeen);

    /// <summary>What two players wrote each other, the latest first.</summary>
    public async Task<List<Letter>> Between(long player, long other) => await Show(player, await All.AsNoTracking()
        .Where(l => l.Kind == Letter.Message && ((l.PlayerId == player && l.FromId == other) || (l.PlayerId == other && l.FromId == player)))
        .OrderByDescending(static l => l.Id).Take(Shown).ToListAsync().ConfigureAwait(false)).ConfigureAwait(false);

    /// <summary>All letters of that kind from the other one to the player count as read from now on.</summary>
    public Task SeeFrom(long player, long other, string kind = Letter.Message) => See(All.Where(l => l.PlayerId == player && l.FromId == other && l.Kind == kind));

    public Task See(long player, long id) => See(All.Where(l => l.PlayerId == player && l.Id == id));

    public Task SeeAll(long player) => See(All.Where(l => l.PlayerId == player));

    private static Task See(IQueryable<SentLetter> letters) =>
        letters.Where(static l => !l.IsSeen).ExecuteUpdateAsync(static set => set.SetProperty(l => l.IsSeen, true));

    private IQueryable<SentLetter> Heard(long player) => All.AsNoTracking()
        .Where(l => l.PlayerId == player && !db.Set<Acquaintance>().Any(a => a.PlayerId == player && a.OtherId == l.FromId && a.IsBlocked));

    private async Task<List<Letter>> Show(long viewer, List<SentLetter> letters)
    {
        var from = await players.Of(viewer, [.. letters.Select(static l => l.FromId).OfType<long>().Distinct()]).ConfigureAwait(false);
        return
        [
            .. letters.Select(l => new Letter
            {
                Id = l.Id,
                Kind = l.Kind,
                Text = l.Text,
                From = l.FromId is { } id ? from.GetValueOrDefault(id) : null,
                Sent = l.Sent,
                IsSeen = l.IsSeen,
            }),
        ];
    }
}
