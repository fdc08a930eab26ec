/*
 * Filters what each player is told about accounts that this player has hidden or blocked. Sees,
 * Hears and SeesWorkOf make the choice, TellEach asks for a message per viewer, and PackFor blanks
 * out buildings. When the choice changes, SendSightOf corrects what the viewer's game already
 * shows.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

// What a room tells players about others whom they have blocked or hidden.
public sealed partial class Room
{
    public RoomRefusal Hide(Visitor who, long[]? accounts) => RunAsMember(who, member =>
    {
        if (accounts is null || accounts.Length > RoomLimits.MostAccountsHiddenByPlayer)
        {
            return accounts is null ? RoomRefusal.Malformed : RoomRefusal.TooMuch;
        }

        var last = member.HiddenAccounts;
        // Must be stored before SendSightOf, which asks Sees. If 1 and 2 were hidden and now 2 and
        // 3 are, only 1 and 3 are sent again.
        member.HiddenAccounts = accounts.Where(a => a != member.Account).ToHashSet();
        SendSightOf(member, last.Except(member.HiddenAccounts).Concat(member.HiddenAccounts.Except(last)));
        return RoomRefusal.None;
    });

    internal void UpdateSight(Visitor who, long account) => RunAsMember(who, member =>
    {
        SendSightOf(member, [account]);
        return RoomRefusal.None;
    });

    private static bool Sees(Member viewer, long account) => !viewer.HiddenAccounts.Contains(account) && viewer.Visitor?.BlockedAccounts.Contains(account) != true;

    /// <summary>
    /// Things of the map and those whose owner isn't a member, such as owner 0, are for everyone.
    /// </summary>
    private bool Sees(Member viewer, Thing thing) => thing.MapName is not null || !_members.TryGetValue(thing.Owner, out var owner) || Sees(viewer, owner.Account);

    /// <summary>
    /// Calls of shared play get through even from hidden players, and so do calls whose sender has
    /// left.
    /// </summary>
    private bool Hears(Member viewer, CallRow call) =>
        SharedPlay.Includes(call.Name) || !_members.TryGetValue(call.Sender, out var sender) || Sees(viewer, sender.Account);

    /// <summary>The host sees all buildings, or the host's game would save an incomplete land.</summary>
    private bool SeesWorkOf(Member viewer, long maker) => viewer.Account == _creator || Sees(viewer, maker);

    private static PlayerRow RowFor(Member viewer, Member player) => player.Row with { IsHidden = !Sees(viewer, player.Account) };

    private void TellEach(Func<Member, Func<IRoomsClient, Task>?> notice, Member? but = null, int bytes = 0)
    {
        foreach (var member in _members.Values)
        {
            // A null notice means that there is nothing to tell this member. Players who are away
            // are skipped and get the present state from the snapshot in Seat.
            if (member != but && member.Visitor is { } visitor && notice(member) is { } own)
            {
                visitor.Tell(own, bytes);
            }
        }
    }

    private void TellPlayer(Member player, Member? but = null) => TellEach(viewer =>
    {
        var row = RowFor(viewer, player);
        return c => c.PlayerJoined(row);
    }, but);

    private void TellCall(CallRow call, Member? but = null) => TellEach(viewer => Hears(viewer, call) ? c => c.Called(call) : null, but, call.Arguments.Length);

    private void TellBuilt(DocumentKind kind, IReadOnlyList<DocumentEntry> built)
    {
        byte[] all = DocumentEntry.Pack(built);
        long[] makers = [.. built.Select(static e => e.Maker).Distinct()];
        TellEach(viewer =>
        {
            // Packed again only for viewers who don't see one of the makers.
            byte[] seen = makers.All(m => SeesWorkOf(viewer, m)) ? all : PackFor(viewer, built);
            return c => c.Edited(kind.Name, seen);
        }, bytes: all.Length);
    }

    /// <summary>
    /// Uses the common packing unless someone whom the viewer doesn't see has built here. The
    /// viewer must be connected, as SendPieces makes sure.
    /// </summary>
    private byte[] PackFor(Member viewer, SharedDocument built, int piece) =>
        viewer.HiddenAccounts.Concat(viewer.Visitor!.BlockedAccounts).Any(a => built.CountOf(a) > 0 && !SeesWorkOf(viewer, a)) ? PackFor(viewer, built.EntriesIn(piece)) : built.Pack(piece);

    /// <summary>
    /// Hidden entries stay in the list but lose their value, so the viewer's game still hears of
    /// each one.
    /// </summary>
    private byte[] PackFor(Member viewer, IEnumerable<DocumentEntry> entries) =>
        DocumentEntry.Pack(entries.Select(e => SeesWorkOf(viewer, e.Maker) ? e : e with { Value = [] }));

    private void SendSightOf(Member viewer, IEnumerable<long> accounts)
    {
        var visitor = viewer.Visitor!;
        // Accounts that aren't in the room give null, which OfType drops.
        foreach (var player in accounts.Select(a => _members.Values.FirstOrDefault(m => m.Account == a)).OfType<Member>().ToArray())
        {
            var row = RowFor(viewer, player);
            visitor.Tell(c => c.PlayerJoined(row));
            // Hiding a player doesn't affect things of the map, so they need no message.
            foreach (var thing in _things.OwnedBy(player.Number).Where(static t => t.MapName is null))
            {
                var made = thing.Row;
                visitor.Tell(c => row.IsHidden ? c.ObjectDestroyed(made.Id) : c.ObjectCreated(made), made.Data.Length);
            }

            // Only a player who is visible has calls to catch up on, in the order of Count. Shared
            // play was heard all along.
            foreach (var call in player.KeptCalls.Select(static c => c.Call).Where(c => !row.IsHidden && !SharedPlay.Includes(c.Name)).OrderBy(static c => c.Count).ToArray())
            {
                visitor.Tell(c => c.Called(call), call.Arguments.Length);
            }
        }

        // Sends all buildings again, since these accounts may have built some and left the room.
        QueueAllPieces(viewer);
    }
}
