using Kobura.Protocol.Bag;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Forgets all that the player has solved and collected in the story, and takes its keys back. Reply: OK.</summary>
public sealed class StartStoryOver(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long player = ask.Player.Id;
        await db.Possessions.Where(p => p.PlayerId == player && (p.Kind == StoryBook.SolvedQuestPossession || p.Kind == StoryBook.CollectedThingPossession)).ExecuteDeleteAsync();
        string keys = GearCategory.Keys + "/";
        await db.Set<OwnedGear>().Where(g => g.PlayerId == player && g.Kind.StartsWith(keys)).ExecuteDeleteAsync();
        ask.Player.BagVersion++;
        return Reply.Ok();
    }
}
