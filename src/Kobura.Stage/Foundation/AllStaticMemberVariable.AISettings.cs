/*
 * Looks up server settings in the current profile, with the usual value if there is no profile or
 * entry.
 */
using Kobura.Protocol.Accounts;

namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static ServerSettings AISettings { get; } = new(static (name, usual) => basicUser?.getAISettingsValue(name, usual) ?? usual);
}
