using Kobura.Protocol.Accounts;

namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    /// <summary>What the server's owner has set; the usual values for a player without a profile.</summary>
    public static ServerSettings AISettings { get; } = new(static (name, usual) => basicUser?.getAISettingsValue(name, usual) ?? usual);
}
