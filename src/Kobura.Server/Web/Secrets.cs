using Kobura.Protocol.Texts;

namespace Kobura.Server.Web;

/// <summary>Secrets that players find by doing something often enough, from "secrets.txt".</summary>
public static class Secrets
{
    public static IReadOnlyList<Secret> All { get; } =
    [
        .. TextTable.Read("secrets", "server").Rows.Select(static row => new Secret(row[0], row[1], row[2], row[3], row.Number(4), new RecipePicture(row[5], row[6]))),
    ];

    public sealed record Secret(string Key, string Name, string Description, string Counter, int Amount, RecipePicture Picture);
}
