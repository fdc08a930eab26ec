using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

/// <summary>Something that people take, use up or read, and leave behind. Mark a static one with [Listed], and tables know it.</summary>
/// <param name="Name">Its name in the table "supplies".</param>
/// <param name="Serves">The need that it serves.</param>
/// <param name="Thing">Template of what is in the hand.</param>
/// <param name="Leaves">Template of what remains; empty for nothing.</param>
/// <param name="Movement">How it is used.</param>
/// <param name="Wish">What people say who want it.</param>
/// <param name="Prompt">What players read before it.</param>
/// <param name="Tells">What is told of its last user.</param>
/// <param name="Comes">Text over a supply when there is one more.</param>
public sealed record GoodsKind(string Name, Need Serves, string Thing, string Leaves, string Movement, string Wish, string Prompt, string Tells, string Comes)
{
    [Listed]
    private static readonly GoodsKind[] Usual =
    [
        new(
            "food", Need.HUNGER, "Generic Items/FOOD_BURGER", "Generic Items/FOOD_BURGER_EMPTY",
            "eat", "I am really hungry.", "Take a snack", "has eaten a burger", "+new Food")
        {
            Title = "Snacks", Helps = static _ => Tell("That was tasty!"),
        },
        new(
            "drink", Need.THIRST, "Generic Items/DRINKING_BOTTLE", "Generic Items/DRINKING_BOTTLE_EMPTY",
            "drink", "I am thirsty.", "Take a drink", "has had a drink", "+new Water")
        {
            Title = "Drinks", Helps = static _ => Tell("That was refreshing!"),
        },
        new(
            "first-aid", Need.SICK, "Generic Items/SYRINGE_MEDICINE", "", "give",
            "I'm off to get a plaster.", "Put on a plaster", "has a new plaster", "+new Plaster")
        {
            Title = "Plasters", Helps = Refresh, Most = 9, Refill = 25f,
        },
        new(
            "manga", Need.BORED, "Generic Items/GENERIC_MANGA", "Generic Items/GENERIC_MANGA",
            "read", "I am so bored.", "Take a manga", "has read a manga", "+new Manga")
        {
            Title = "Manga",
        },
    ];

    /// <summary>Throws if there is none of that name.</summary>
    public static GoodsKind Find(string name) => Doors.All<GoodsKind>().First(g => g.Name == name);

    /// <summary>What players call a supply of it.</summary>
    public string Title { get; init; } = "";

    /// <summary>What it does to a player beside that.</summary>
    public Action<SceneObject>? Helps { get; init; }

    /// <summary>How many a full supply has.</summary>
    public int Most { get; init; } = 21;

    /// <summary>Least seconds until one more comes; up to six are added.</summary>
    public float Refill { get; init; } = 25f;

    private static void Refresh(SceneObject player)
    {
        player.Get<Life>()?.Refill();
        player.Get<Paints>()?.Strengthen();
        Tell("You feel better");
    }

    // From behind one hardly sees one's own hand.
    private static void Tell(string text) => MotionTextManager.Instance.instentiateTextWithMotion2D(text);
}
