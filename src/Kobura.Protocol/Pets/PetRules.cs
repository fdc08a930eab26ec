namespace Kobura.Protocol.Pets;

public static class PetRules
{
    /// <summary>Name of the call with a player's pets: their kinds, names, sizes, and whether they wait.</summary>
    public const string Deed = "bring pets";

    public const int MostPets = 4;

    public const int MostNameLetters = 20;

    public const string EggName = "Egg";

    /// <summary>Ways to care for an egg, as the game names them in requests.</summary>
    public const string Love = "LOVE", Warmth = "HEAT", Food = "NUTRITION", Odds = "ODDS";

    /// <summary>In fifths of the usual size.</summary>
    public const int LeastSize = 1, UsualSize = 5, MostSize = 30;
}
