namespace Kobura.Protocol.Pets;

/// <summary>Rules that game and server share for pets that walk with their players.</summary>
public static class PetRules
{
    /// <summary>Name of the call with which a game tells the room about its player's pets: kinds, names, sizes, and whether they wait.</summary>
    public const string Deed = "bring pets";

    /// <summary>Pets that can follow one player.</summary>
    public const int Most = 4;

    /// <summary>Letters of a pet's name.</summary>
    public const int LongestName = 20;

    /// <summary>The name of an egg before the player names it.</summary>
    public const string EggName = "Egg";

    /// <summary>What eggs need, as the game asks for it.</summary>
    public const string Love = "LOVE", Warmth = "HEAT", Food = "NUTRITION", Odds = "ODDS";

    /// <summary>Sizes of pets.</summary>
    public const int Smallest = 1, Natural = 5, Largest = 30;
}
