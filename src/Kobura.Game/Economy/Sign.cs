namespace Kobura.Game.Economy;

/// <summary>A sign that players can wear beside their names. "Stars" is the number of runes that it needs, "Symbol" its icon.</summary>
public sealed class Sign
{
    public int ID, Stars;

    public string Symbol = "";
}
