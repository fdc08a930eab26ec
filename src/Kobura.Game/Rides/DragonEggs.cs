/*
 * Keeps track of which dragon colours the player may call. SendUnlock puts a finished colour into
 * the Outbox, and the answer handler Unlocked sets the account's flag once the reply is good.
 * WhyNot turns both states into a message: it first asks for any colour of that ride, then for the
 * wanted one, and for Blue also Black.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Things;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Rides;

/// <summary>The dragons that a player has earned by finding all eggs of their colour. Only edition QZ requires that.</summary>
internal static class DragonEggs
{
    private const string Unlock = "unlockDragon";

    /// <summary>
    /// Reads the kind from the parameter "dragonKind", so SendUnlock must use the same name.
    /// </summary>
    [Listed]
    private static readonly OutboxAnswer Unlocked = new(Unlock, static (world, told, reply) =>
    {
        if (reply.IsOk)
        {
            AddToAccount(told["dragonKind"]);
            world.Interface.Notice("Dragon has been added to your Account", Roles.Success);
        }
    });

    /// <summary>
    /// An unlock that still waits in the Outbox counts already, so the player need not wait for the
    /// reply. Unknown kinds give false.
    /// </summary>
    public static bool Has(string kind) => Outbox.Instance.Contains(Unlock, kind) || kind switch
    {
        "Black" => DRAGONS.dragon_black,
        "Blue" => DRAGONS.dragon_blue,
        "Gold" => DRAGONS.dragon_gold,
        "Green" => DRAGONS.dragon_green,
        "Red" => DRAGONS.dragon_red,
        "Purple" => DRAGONS.dragon_purple,
        _ => false,
    };

    /// <summary>Empty if the player can call the dragon.</summary>
    public static string WhyNot(RideCoat coat) =>
        !EditionHas.DragonEggs ? ""
        : !RideCoat.All.Any(c => c.Ride == coat.Ride && Has(c.Title)) ? "Find all dragon eggs of one colour in the school town to call a dragon"
        : !Has(coat.Title) ? $"Find all dragon eggs in the school town: {TranslationManager.Instance.Translate(coat.Title)}"
        : coat.Title == "Blue" && !Has("Black") ? "Find all black dragon eggs in the school town first"
        : "";

    public static void SendUnlock(string kind) => Outbox.Instance.Send(Unlock, new ExtraParam("dragonKind", kind));

    private static void AddToAccount(string kind)
    {
        // The kinds must match those in Has; another kind changes nothing.
        switch (kind)
        {
            case "Black": DRAGONS.dragon_black = true; break;
            case "Blue": DRAGONS.dragon_blue = true; break;
            case "Gold": DRAGONS.dragon_gold = true; break;
            case "Green": DRAGONS.dragon_green = true; break;
            case "Red": DRAGONS.dragon_red = true; break;
            case "Purple": DRAGONS.dragon_purple = true; break;
        }
    }
}
