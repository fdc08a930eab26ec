using Kobura.Server.Data;

namespace Kobura.Server.Accounts;

/// <summary>Adds a subsystem's fields to the profile that the game loads at its start. The class is found by itself.</summary>
public interface IProfilePart
{
    /// <summary>Fields are named as the game reads them; leave out what has the game's default.</summary>
    Task AddTo(Dictionary<string, object> profile, Player player, string edition);
}
