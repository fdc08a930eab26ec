namespace Kobura.Game.Npc;

/// <summary>A person's needs. Places and tables contain these names. The first nine are served in this order.</summary>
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
