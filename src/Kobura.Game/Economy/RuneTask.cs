namespace Kobura.Game.Economy;

/// <summary>The task of a rune and how far the player is, as the server tells it.</summary>
public sealed class RuneTask
{
    public int Number, Amount, Done;

    public string Code = "", Text = "";

    public bool IsOwned;

    public bool IsDone => Done >= Amount;
}
