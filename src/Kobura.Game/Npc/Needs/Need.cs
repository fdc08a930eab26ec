namespace Kobura.Game.Npc;

/// <summary>What somebody can lack. Places and tables use the names; the first nine are looked after in this order.</summary>
public enum Need
{
    HUNGER,
    THIRST,
    TOILET,
    SOCIAL,
    WISDOM,
    LONELY,
    TIRED,
    SICK,
    BORED,
    SPECIAL,
}
