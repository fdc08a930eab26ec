namespace Kobura.Game.Npc;

/// <summary>Whether somebody tidies up after others, or drops things where they stand.</summary>
public enum Manners
{
    Careless,
    Usual,
    Tidy,
}
