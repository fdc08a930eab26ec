using Kobura.Stage.People;

namespace Kobura.Game.Combat;

/// <summary>A joke with which players end a straw puppet.</summary>
/// <param name="Number">From 1; the movements of both are called after it.</param>
/// <param name="Title">What players read.</param>
/// <param name="Toy">What it needs: 0 for bare hands, 1 and 2 for foam swords, 3 for a hammer.</param>
/// <param name="IsBehind">The player stands behind the puppet.</param>
public sealed record FinishingMove(int Number, string Title, int Toy = 0, bool IsBehind = false)
{
    private static readonly string[] Toys = ["", "ai_weapons/WEAPON_SWORD_ICE", "ai_weapons/WEAPON_SWORD_COLD", "ai_weapons/WEAPON_HAMMER"];

    public static IReadOnlyList<FinishingMove> All { get; } =
    [
        new(1, "Three taps"), new(2, "Tickle attack", 1), new(3, "Poke and whirl", 2), new(4, "Hat trick"), new(5, "Jab and hat"), new(6, "Endless handshake"),
        new(7, "Poke and handshake"), new(8, "Giggles from behind", 2, IsBehind: true), new(9, "Boo!", 3, IsBehind: true), new(10, "Hat from the side", 1),
        new(11, "Who was that?", 3, IsBehind: true), new(12, "Slippery floor", 1), new(13, "Flying leap", 2), new(14, "Dust off", 1), new(15, "Belly tickle", 2),
        new(16, "Whirlwind", 2), new(17, "Dance turn"), new(18, "Pat storm"), new(19, "High five"), new(20, "Leapfrog"), new(21, "Wave goodbye"), new(22, "Penalty kick"),
    ];

    public string ToyTemplate => Toys[Toy];

    /// <summary>Of the player; the puppet has one of its own.</summary>
    public string Movement => $"finale-{Number}";

    public string Undoing => $"undone-{Number}";

    public static float SecondsOf(string movement) => Movements.Get(movement)!.Length;
}
