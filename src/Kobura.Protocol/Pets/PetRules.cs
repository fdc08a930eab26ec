namespace Kobura.Protocol.Pets;

public static class PetRules
{
    /// <summary>Name of the call with a player's pets: their kinds, names, sizes, and whether they wait.</summary>
    public const string Deed = "bring pets";

    /// <summary>Most pets that one player can bring into a room.</summary>
    public const int Most = 4;

    /// <summary>Longest name of a pet in letters.</summary>
    public const int LongestName = 20;

    public const string EggName = "Egg";

    /// <summary>The needs of eggs, as the game names them in requests.</summary>
    public const string Love = "LOVE", Warmth = "HEAT", Food = "NUTRITION", Odds = "ODDS";

    /// <summary>Smallest, usual and largest size of a pet.</summary>
    public const int Smallest = 1, Natural = 5, Largest = 30;
}
