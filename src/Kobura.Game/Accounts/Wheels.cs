using Kobura.Stage;

namespace Kobura.Game.Accounts;

/// <summary>Tells which slots of the wheel of fortune the player has won. Slots are numbered from 1.</summary>
[GameStateHolder]
public static class Wheels
{
    private static readonly List<bool> Slots = [];

    public static int Spins;

    static Wheels() => GameState.SetStartValues(typeof(Wheels));

    public static int WonCount => Slots.Count(static won => won);

    public static bool Has(int slot) => Slots.ElementAtOrDefault(slot - 1);

    public static void Take(IEnumerable<bool> won)
    {
        Slots.Clear();
        Slots.AddRange(won);
    }

    public static void Win(int slot)
    {
        if (slot >= 1 && slot <= Slots.Count)
        {
            Slots[slot - 1] = true;
        }
    }

    private static void StartValues() => Slots.Clear();
}
