/*
 * Lets a maker give out a code for a creation and lets others open it by that code. CodeOf sets
 * the code, Open checks it and leaves a mark, and Opened relies on that mark when the creation is
 * later asked for by id. WithWorkingCode decides which codes still work and OpenTo who may use
 * them, so the end of a friendship or enough reports can also end access gained before.
 */
using Kobura.Protocol.Creations;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Creations;

// Codes by which friends can open creations that aren't public.
public sealed partial class CreationStore
{
    public async Task<string> CodeOf(Player player, CreationKind kind, long id)
    {
        var creation = await Own(player, kind, id);
        if (!kind.HasCodes || creation.State == CreationState.Refused || creation.Reports >= ReportsToHide)
        {
            throw new Refusal("This can't be shared");
        }

        await CheckSkill(player, kind, creation.Edition);
        // Later calls return the same code, until TakeBack clears it. A new one is stored when the
        // caller saves.
        return creation.Code ??= SharingCode.New();
    }

    /// <summary>Afterwards the player can see the creation without the code.</summary>
    public async Task<Creation?> Open(Player player, CreationKind kind, string code)
    {
        var creation = await OpenTo(player, kind).SingleOrDefaultAsync(c => c.Code == code);
        var friends = db.FriendsOf(player.Id);
        // This tells an unknown code, which gives null, from a working one whose maker isn't a
        // friend.
        if (creation is null && await WithWorkingCode(kind).AnyAsync(c => c.Code == code && !friends.Contains(c.PlayerId)))
        {
            throw new Refusal("Only friends of its maker see this, until a moderator has let it pass");
        }

        if (creation is not null && creation.PlayerId != player.Id)
        {
            await Mark(player, creation, CreationMark.Opened);
        }

        return creation;
    }

    /// <summary>
    /// Runs at once, without waiting for SaveChanges. The code itself stays as it is.
    /// </summary>
    private Task RevokeAccess(long id) => db.Set<CreationMark>().Where(m => m.CreationId == id && m.Kind == CreationMark.Opened).ExecuteDeleteAsync();

    private Task<Creation?> Opened(Player player, CreationKind kind, long id) => OpenTo(player, kind).SingleOrDefaultAsync(c =>
        c.Id == id && db.Set<CreationMark>().Any(m => m.PlayerId == player.Id && m.Kind == CreationMark.Opened && m.CreationId == id));

    private IQueryable<Creation> OpenTo(Player player, CreationKind kind)
    {
        var friends = db.FriendsOf(player.Id);
        return WithWorkingCode(kind).Where(c => c.State == CreationState.Public || c.PlayerId == player.Id || player.IsModerator
            || friends.Contains(c.PlayerId));
    }

    private IQueryable<Creation> WithWorkingCode(CreationKind kind) =>
        All.Where(c => c.Kind == kind.Name && c.Code != null && c.State != CreationState.Refused && c.Reports < ReportsToHide);
}
