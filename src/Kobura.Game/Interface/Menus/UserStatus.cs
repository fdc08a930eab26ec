namespace Kobura.Game.Interface;

/// <summary>What a player says beside the name, as the server tells it.</summary>
public sealed class UserStatus
{
    public string Name = "", Status = "";
}
