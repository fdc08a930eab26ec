namespace Kobura.Game.Economy;

/// <summary>A sign beside a player's name. "Stars" is the number of runes or the level that it needs, "Symbol" its icon.</summary>
public sealed class Sign
{
    public int ID, Stars;

    public string Symbol = "";
}
