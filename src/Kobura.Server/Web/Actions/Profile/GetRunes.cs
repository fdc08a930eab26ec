namespace Kobura.Server.Web.Actions;

/// <summary>The symbols that players can wear beside their name, and how many runes each needs. Reply: JSON.</summary>
[ReadsOnly]
public sealed class GetRunes : WebAction
{
    private static readonly string All = Reply.Record(new { jsonSymbols = Symbols.All });

    public override Task<string> Run(Ask ask) => Task.FromResult(All);
}
