namespace Kobura.Game.Npc;

/// <summary>A person's needs. Places and tables contain these names. If several are urgent, the first one counts.</summary>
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
