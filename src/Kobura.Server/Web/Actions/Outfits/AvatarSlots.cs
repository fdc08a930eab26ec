/*
 * Keeps a player's looks as creations of one kind, with the number of the place as text in
 * Category. To save a look, an action calls RequestedSlot to check the number and the player's
 * right to it, then LookIdInSlot to learn whether to replace a look or add one. Lookups go through
 * Slots, which narrows them to player, kind and shared edition.
 */
using System.Globalization;
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The places for complete looks that a player wants to keep.</summary>
internal static class AvatarSlots
{
    public const int Count = 9;

    private const int SlotsForEveryone = 3, RunesForMoreSlots = 3;

    public static CreationKind Kind { get; } = CreationKind.Find("slot")!;

    public static async Task<int> RequestedSlot(this KoburaDb db, Ask ask, TimedGifts gifts)
    {
        int slot = ask.Number("slot", 1, Count);
        // Places 1 to 3 skip both checks. Where levels don't unlock places, rune possessions are
        // counted instead: with 2 of them place 4 is refused, with 3 it opens.
        if (slot > SlotsForEveryone && TimedGifts.UnlocksByLevel(ask.Edition))
        {
            return await gifts.Level(ask.Player) >= Levels.FullAccessLevel ? slot : throw new Refusal($"Reach level {Levels.FullAccessLevel} for this place");
        }

        string rune = RuneTask.PossessionKind(ask.Edition);
        return slot <= SlotsForEveryone || await db.Possessions.CountAsync(p => p.PlayerId == ask.Player.Id && p.Kind == rune) >= RunesForMoreSlots
            ? slot : throw new Refusal($"You need at least {RunesForMoreSlots} Runes");
    }

    public static IQueryable<Creation> Slots(this KoburaDb db, Ask ask) => db.Slots(ask, ask.Player.Id);

    public static IQueryable<Creation> Slots(this KoburaDb db, Ask ask, long player)
    {
        string edition = ask.SharedEdition(Kind);
        return db.Set<Creation>().Where(c => c.PlayerId == player && c.Kind == Kind.Name && c.Edition == edition);
    }

    public static Task<long?> LookIdInSlot(this KoburaDb db, Ask ask, int slot)
    {
        string category = slot.ToString(CultureInfo.InvariantCulture);
        // Without the cast to long? an empty place would give 0, which a caller would take for the
        // Id of a look.
        return db.Slots(ask).Where(c => c.Category == category).Select(static c => (long?)c.Id).FirstOrDefaultAsync();
    }
}
