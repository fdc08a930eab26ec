using Kobura.Protocol.Accounts;

namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    /// <summary>Settings of the server's owner; default values for a player without a profile.</summary>
    public static ServerSettings AISettings { get; } = new(static (name, usual) => basicUser?.getAISettingsValue(name, usual) ?? usual);
}
