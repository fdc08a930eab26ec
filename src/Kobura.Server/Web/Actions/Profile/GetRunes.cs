using System.Globalization;

namespace Kobura.Server.Web.Actions;

/// <summary>The symbols that players can wear beside their name, and how many runes each needs. Reply: JSON.</summary>
[ReadsOnly]
public sealed class GetRunes : WebAction
{
    private static readonly string All = Reply.Record(new
    {
        jsonSymbols = ServerContent.Table("runes.txt")
            .Select(static (row, i) => new { ID = i + 1, Stars = int.Parse(row[0], CultureInfo.InvariantCulture), Symbol = row[1] }),
    });

    public override Task<string> Run(Ask ask) => Task.FromResult(All);
}
