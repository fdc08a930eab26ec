/*
 * Plain data for one good: its item, its price and whether it is owned.
 */
namespace Kobura.Game.Economy;

public sealed class Good
{
    public string Item = "";

    public int Price;

    public bool IsOwned;
}
