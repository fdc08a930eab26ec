/*
 * Reads the server's "settings" table once into a dictionary, from which All looks up values by
 * name and gets 0 for a missing one.
 */
using Kobura.Protocol.Accounts;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Accounts;

public static class OwnerSettings
{
    /// <summary>
    /// Of rows with the same name the first counts; ToDictionary alone would throw.
    /// </summary>
    internal static readonly IReadOnlyDictionary<string, int> Rows =
        TextTable.Read("settings", "server").Rows.DistinctBy(static row => row[0]).ToDictionary(static row => row[0], static row => row.Number(1));

    public static ServerSettings All { get; } = new(Rows.GetValueOrDefault);
}
