namespace Kobura.Protocol.Bag;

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
