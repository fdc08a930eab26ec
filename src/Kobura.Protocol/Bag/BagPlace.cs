namespace Kobura.Protocol.Bag;

/// <summary>Places for gear. Each place but the first two holds one thing.</summary>
public enum BagPlace
{
    Bag,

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
