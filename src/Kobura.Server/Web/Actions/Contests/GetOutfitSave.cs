using Kobura.Server.Social.Contests;

namespace Kobura.Server.Web.Actions;

/// <summary>A look of a finished contest, without what the player may not wear. Field: "outfitID". Reply: OK†JSON of the look.</summary>
[ReadsOnly]
public sealed class GetOutfitSave(ContestBook contests) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok(await contests.WearableLook(ask.Player, ask.Edition, ask.ContestLookId()));
}
