namespace Kobura.Game.Npc;

/// <summary>Places and tables contain these names. If several needs are urgent, the first one counts.</summary>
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
