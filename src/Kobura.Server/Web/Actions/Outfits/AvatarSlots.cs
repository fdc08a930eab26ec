using System.Globalization;
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Nine places in which a player keeps whole looks.</summary>
internal static class AvatarSlots
{
    public const int Count = 9;

    /// <summary>Places that are open from the start, and runes that open the others.</summary>
    private const int Free = 3, Runes = 3;

    public static CreationKind Kind { get; } = CreationKind.Find("slot")!;

    /// <summary>The number in the field "slot"; refuses a place that the player hasn't opened yet.</summary>
    public static async Task<int> OpenSlot(this KoburaDb db, Ask ask, TimedGifts gifts)
    {
        int slot = ask.Number("slot", 1, Count);
        if (slot > Free && TimedGifts.GoesByLevel(ask.Edition))
        {
            return await gifts.Level(ask.Player) >= Levels.Known ? slot : throw new Refusal($"Reach level {Levels.Known} for this place");
        }

        string rune = RuneTask.Kind(ask.Edition);
        return slot <= Free || await db.Possessions.CountAsync(p => p.PlayerId == ask.Player.Id && p.Kind == rune) >= Runes
            ? slot : throw new Refusal($"You need at least {Runes} Runes");
    }

    /// <summary>What the player keeps there, by the places' numbers.</summary>
    public static IQueryable<Creation> Slots(this KoburaDb db, Ask ask) => db.Slots(ask, ask.Player.Id);

    /// <summary>What another player keeps there.</summary>
    public static IQueryable<Creation> Slots(this KoburaDb db, Ask ask, long player)
    {
        string edition = ask.SharedEdition(Kind);
        return db.Set<Creation>().Where(c => c.PlayerId == player && c.Kind == Kind.Name && c.Edition == edition);
    }

    /// <summary>The number of what is in a place, or null.</summary>
    public static Task<long?> InSlot(this KoburaDb db, Ask ask, int slot)
    {
        string category = slot.ToString(CultureInfo.InvariantCulture);
        return db.Slots(ask).Where(c => c.Category == category).Select(static c => (long?)c.Id).FirstOrDefaultAsync();
    }
}
