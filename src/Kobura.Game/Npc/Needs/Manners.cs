namespace Kobura.Game.Npc;

/// <summary>How tidy a person is.</summary>
public enum Manners
{
    Careless,
    Usual,
    Tidy,
}
