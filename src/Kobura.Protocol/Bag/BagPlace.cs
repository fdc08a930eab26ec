namespace Kobura.Protocol.Bag;

/// <summary>Where gear can be. Each place but the first two holds one thing.</summary>
public enum BagPlace
{
    /// <summary>In a cell of the bag.</summary>
    Bag,

    /// <summary>New, and not put away yet.</summary>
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
