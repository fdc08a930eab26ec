/*
 * Keeps a player's eggs and pets in the database: lays eggs over time, lets the player care for
 * them, and turns an egg into a pet or into nothing. Eggs makes the nest together with its first
 * egg, so it has to run before AddNextEgg, which refuses without a nest. Egg and Pet look up what
 * a request names, and Care and Hatch then change the egg they are handed. Apart from Eggs on the
 * first look, nothing here saves: changes wait in the KoburaDb until the caller saves them.
 */
using System.Globalization;
using System.Security.Cryptography;
using Kobura.Protocol.Pets;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Pets;

/// <summary>Call it inside a transaction.</summary>
public sealed class Nests(KoburaDb db)
{
    public const int MostEggs = 10, MostPets = 20, MostFollowingPets = 2;

    private const int StartSize = 4, MealGrowth = 2;

    private const int BaseChancePercent = 45, CareChancePercent = 6, MostChancePercent = 95;

    private static readonly TimeSpan EggInterval = TimeSpan.FromHours(4), CareInterval = TimeSpan.FromMinutes(30);

    public async Task<List<Egg>> Eggs(Player player)
    {
        if (await db.Set<Nest>().FindAsync(player.Id) is null)
        {
            db.Add(new Nest { PlayerId = player.Id, NextEgg = DateTime.UtcNow + EggInterval });
            Lay(player, isFirst: true);
            // Saved before the query below, which asks the database and would miss the egg just
            // laid.
            await db.SaveChangesAsync();
        }

        return await db.Set<Egg>().Where(e => e.PlayerId == player.Id).OrderBy(static e => e.Id).ToListAsync();
    }

    public async Task<DateTime> NextEgg(Player player) => (await db.Set<Nest>().FindAsync(player.Id))?.NextEgg ?? DateTime.UtcNow;

    /// <param name="isEarly">Gives an egg before its time. The usual next egg still comes.</param>
    public async Task AddNextEgg(Player player, bool isEarly)
    {
        var nest = await db.Set<Nest>().FindAsync(player.Id) ?? throw new Refusal("Look into the nest first");
        if (!isEarly && nest.NextEgg > DateTime.UtcNow)
        {
            throw new Refusal("The next egg isn't here yet");
        }

        // The wait counts from now and not from when the egg was due, so eggs don't pile up: who
        // comes ten hours late gets one, and waits four hours for the next.
        nest.NextEgg = isEarly ? nest.NextEgg : DateTime.UtcNow + EggInterval;
        Lay(player, isFirst: false);
    }

    /// <summary>
    /// The query asks for the player too, so that the number of somebody else's egg is refused just
    /// like one that is gone.
    /// </summary>
    public async Task<Egg> Egg(Player player, Ask ask)
    {
        int id = ask.Number("eggId", 1, int.MaxValue);
        return await db.Set<Egg>().SingleOrDefaultAsync(e => e.Id == id && e.PlayerId == player.Id)
            ?? throw new Refusal("This egg isn't in your nest any more");
    }

    public async Task<HatchedPet> Pet(Player player, Ask ask)
    {
        int id = ask.Number("petid", 1, int.MaxValue);
        // A pet whose LetGo is set counts as gone, though its row is still there.
        return await db.Set<HatchedPet>().SingleOrDefaultAsync(p => p.Id == id && p.PlayerId == player.Id && p.LetGo == null)
            ?? throw new Refusal("This pet isn't with you any more");
    }

    public IQueryable<HatchedPet> Pets(Player player) => db.Set<HatchedPet>().Where(p => p.PlayerId == player.Id && p.LetGo == null);

    /// <summary>
    /// Food doesn't count here, only the other three kinds of care: three of them give 45 + 6 * 3 =
    /// 63, and from nine on the 99 is cut to 95.
    /// </summary>
    public static int HatchChancePercent(Egg egg) => egg.IsFirst ? 100 : Math.Min(MostChancePercent, BaseChancePercent + (CareChancePercent * (egg.Love + egg.Heat + egg.Luck)));

    public static void Care(Egg egg, string how)
    {
        if (egg.Ready > DateTime.UtcNow)
        {
            throw new Refusal("The egg rests now. Care for it later");
        }

        switch (how)
        {
            case PetRules.Love:
                egg.Love++;
                break;
            case PetRules.Warmth:
                egg.Heat++;
                break;
            case PetRules.Food:
                egg.Nutrition = Math.Min(egg.Nutrition + MealGrowth, PetRules.MostSize);
                break;
            case PetRules.Odds:
                egg.Luck++;
                break;
            default:
                throw new Refusal("An egg doesn't need that");
        }

        // An unknown kind of care has thrown by now and costs no wait. Food for an egg of full
        // size does, though it grows no more.
        egg.Ready = DateTime.UtcNow + CareInterval;
    }

    /// <summary>
    /// The egg is used up either way; null means that nothing hatched. The new pet has no number of
    /// its own in Id until the caller saves.
    /// </summary>
    public (string Key, string Title, HatchedPet Pet)? Hatch(Player player, Egg egg)
    {
        db.Remove(egg);
        // The draw is from 0 to 99, so a chance of 100 can't fail, and one of 95 fails for 95 to
        // 99.
        if (RandomNumberGenerator.GetInt32(100) >= HatchChancePercent(egg))
        {
            return null;
        }

        var (key, title, number) = PetCatalogue.Draw(egg.Type, RandomNumberGenerator.GetInt32);
        var pet = new HatchedPet { PlayerId = player.Id, Number = number, Name = title, Size = egg.Nutrition, Hatched = DateTime.UtcNow };
        db.Add(pet);
        return (key, title, pet);
    }

    /// <summary>The pets in the game's format, with a record of size 0 for each free place.</summary>
    public async Task<List<object>> Records(Player player)
    {
        var pets = await Pets(player).AsNoTracking().OrderBy(static p => p.Id).ToListAsync();
        // Three pets are followed by 17 empty records. With more than MostPets none follow, and
        // the list is longer than that.
        return
        [
            .. pets.Select(static p => (object)new
            {
                id = p.Id, asset_id = Text(p.Number), pet_name = p.Name, pet_type = PetCatalogue.KindKeyOf(p.Number), pet_status = Date(p.Hatched), pet_size = p.Size,
                pet_selected = p.Slot > 0 ? 1 : 0, pet_slot = p.Slot switch { 1 => "slot_x", 2 => "slot_y", _ => "" },
            }),
            .. Enumerable.Range(0, Math.Max(0, MostPets - pets.Count)).Select(static _ => (object)new { id = 0, pet_size = 0 }),
        ];
    }

    public static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The calendar of another culture could write another year.
    /// </summary>
    public static string Date(DateTime day) => day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>
    /// Ready is now, so that the first care needn't wait. The draw starts at 0, but types start at
    /// 1.
    /// </summary>
    private void Lay(Player player, bool isFirst) => db.Add(new Egg
    {
        PlayerId = player.Id,
        Name = PetRules.EggName,
        Type = 1 + RandomNumberGenerator.GetInt32(PetCatalogue.EggTypes),
        Nutrition = StartSize,
        IsFirst = isFirst,
        Came = DateTime.UtcNow,
        Ready = DateTime.UtcNow,
    });
}
