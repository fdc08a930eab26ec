using Kobura.Protocol.Accounts;

namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    /// <summary>Settings that the server sends; default values for a player without a profile.</summary>
    public static ServerSettings AISettings { get; } = new(static (name, usual) => basicUser?.getAISettingsValue(name, usual) ?? usual);
}
