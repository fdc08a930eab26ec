namespace Kobura.Protocol.Bag;

/// <summary>Places for gear. Each place but the first two holds one thing.</summary>
public enum BagPlace
{
    /// <summary>In a cell of the bag.</summary>
    Bag,

    /// <summary>Among the new things, which aren't put away yet.</summary>
    New,

    Hand,
    OtherHand,
    Ring1,
    Ring2,
    Amulet,
    Book,
    Gem,
    Flower,
    Artefact,
}
