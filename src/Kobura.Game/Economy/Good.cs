namespace Kobura.Game.Economy;

/// <summary>What the server says of something that it sells.</summary>
public sealed class Good
{
    public string Item = "";

    public int Price;

    public bool IsOwned;
}
