using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONMiyaneKoburaStats : LastingRecord
{
    public int miyanesExp;

    /// <summary>65 times the square of the sponge's reach in metres.</summary>
    public int miyanesSpongeRange = 100;

    /// <summary>Number of spots of paint that the sponge wipes away at once, minus 7.</summary>
    public int miyanesSpongeEffect = 10;
}
