using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>The signs beside players' names: all there are, and which of them players of this edition can choose. Reply: JSON.</summary>
[ReadsOnly]
public sealed class GetRunes : WebAction
{
    public override Task<string> Run(Ask ask) =>
        Task.FromResult(Reply.Record(new { jsonSymbols = Sign.Seen, choice = Sign.Of(ask.Edition).Select(static s => s.ID) }));
}
