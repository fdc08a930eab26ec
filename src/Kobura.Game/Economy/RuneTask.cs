namespace Kobura.Game.Economy;

/// <summary>The task for a rune and the player's progress, as the server sends them.</summary>
public sealed class RuneTask
{
    public int Number, Amount, Done;

    public string Code = "", Text = "";

    public bool IsOwned;

    public bool IsDone => Done >= Amount;
}
