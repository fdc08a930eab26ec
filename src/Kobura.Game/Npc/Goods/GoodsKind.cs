/*
 * Describes kinds of supplies as data: the need they satisfy, the templates for the hand and the
 * remains, the movement and the texts. Goods matches the names with its table to place supplies,
 * and Handling plays the movement and then calls PlayerEffect. A further kind needs a unique name,
 * since lookups take the first match.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

/// <param name="Name">The kind's name in the table "supplies".</param>
public sealed record GoodsKind(string Name, Need SatisfiedNeed, string HeldTemplate, string RemainsTemplate, string Movement, string WishText, string Prompt, string LogText, string RefillText)
{
    [Listed]
    private static readonly GoodsKind[] Usual =
    [
        new(
            "food", Need.HUNGER, "Generic Items/FOOD_BURGER", "Generic Items/FOOD_BURGER_EMPTY",
            "eat", "I am really hungry.", "Take a snack", "has eaten a burger", "+new Food")
        {
            Title = "Snacks", PlayerEffect = static _ => Tell("That was tasty!"),
        },
        new(
            "drink", Need.THIRST, "Generic Items/DRINKING_BOTTLE", "Generic Items/DRINKING_BOTTLE_EMPTY",
            "drink", "I am thirsty.", "Take a drink", "has had a drink", "+new Water")
        {
            Title = "Drinks", PlayerEffect = static _ => Tell("That was refreshing!"),
        },
        new(
            "first-aid", Need.SICK, "Generic Items/SYRINGE_MEDICINE", "", "give",
            "I'm off to get a plaster.", "Put on a plaster", "has a new plaster", "+new Plaster")
        {
            Title = "Plasters", PlayerEffect = Refresh, MostPieces = 9, LeastRefillSeconds = 25f,
        },
        new(
            "manga", Need.BORED, "Generic Items/GENERIC_MANGA", "Generic Items/GENERIC_MANGA",
            "read", "I am so bored.", "Take a manga", "has read a manga", "+new Manga")
        {
            Title = "Manga",
        },
    ];

    /// <summary>
    /// Throws if no kind has this name, so it suits only names that are known to exist.
    /// </summary>
    public static GoodsKind Find(string name) => Doors.All<GoodsKind>().First(g => g.Name == name);

    public string Title { get; init; } = "";

    /// <summary>
    /// Handling.Enjoy calls this after the use is complete; Handling.Use alone doesn't. Null means
    /// no effect, as for manga.
    /// </summary>
    public Action<SceneObject>? PlayerEffect { get; init; }

    /// <summary>
    /// Goods.Receive limits the stock to this number, so a received 30 becomes 9 for plasters.
    /// </summary>
    public int MostPieces { get; init; } = 21;

    public float LeastRefillSeconds { get; init; } = 25f;

    private static void Refresh(SceneObject player)
    {
        // A player without one of these components skips that part and still sees the text.
        player.Get<Life>()?.Refill();
        player.Get<Paints>()?.Strengthen();
        Tell("You feel better");
    }

    private static void Tell(string text) => MotionTextManager.Instance.instentiateTextWithMotion2D(text);
}
