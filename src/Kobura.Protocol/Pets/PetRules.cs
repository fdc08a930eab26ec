namespace Kobura.Protocol.Pets;

public static class PetRules
{
    /// <summary>Name of the call with a player's pets: their kinds, names, sizes, and whether they wait.</summary>
    public const string Deed = "bring pets";

    public const int Most = 4;

    public const int LongestName = 20;

    public const string EggName = "Egg";

    /// <summary>Ways to care for an egg, as the game names them in requests.</summary>
    public const string Love = "LOVE", Warmth = "HEAT", Food = "NUTRITION", Odds = "ODDS";

    public const int Smallest = 1, Natural = 5, Largest = 30;
}
