using Kobura.Server.Data;

namespace Kobura.Server.Accounts;

/// <summary>Adds a subsystem's fields to the profile that the game loads at its start. Classes with this interface are found automatically.</summary>
public interface IProfilePart
{
    Task AddTo(Dictionary<string, object> profile, Player player, string edition);
}
