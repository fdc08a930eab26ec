namespace Kobura.Game.Economy;

/// <summary>Something that the server sells.</summary>
public sealed class Good
{
    public string Item = "";

    public int Price;

    public bool IsOwned;
}
