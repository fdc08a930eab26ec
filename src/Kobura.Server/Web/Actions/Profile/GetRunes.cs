using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>The icons that players of this edition can wear beside their names. Reply: JSON.</summary>
[ReadsOnly]
public sealed class GetRunes : WebAction
{
    public override Task<string> Run(Ask ask) =>
        Task.FromResult(Reply.Record(new { jsonSymbols = Sign.Of(ask.Edition) }));
}
