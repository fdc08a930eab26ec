using Kobura.Protocol.Bag;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Gives the player a thing that lies on a piece of furniture in the story, once. Fields: "id", the number of the furniture; "key", the name of the
/// thing. Reply: OK†title†kind of gear; or FAIL†message, if the thing can't be taken.
/// </summary>
public sealed class CollectStoryThing(KoburaDb db, StoryBook story, Bags bags) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string key = ask.Text("key");
        var row = await db.Set<StoryObjective>().FindAsync(ask.Number("id", 1, int.MaxValue));
        if (row is null or { IsGone: true } || StoryBook.Read(row) is not QVRJSONStoryModeItem { isLIVE: true } item
            || item.slots.Find(s => s.key == key) is not { collectable: true } thing || GearKind.Find(thing.spriteID) is not { } kind)
        {
            throw new Refusal("There is nothing to take");
        }

        if (!ask.Player.IsAdmin && row.Day > StoryProgress.Reached(await story.QuestsOf(ask.Player)))
        {
            throw new Refusal("You haven't reached this day yet");
        }

        string mark = StoryBook.CollectedKey(row.Id, key);
        if (await db.Owns(ask.Player.Id, StoryBook.CollectedThingPossession, mark))
        {
            throw new Refusal("You have taken this already");
        }

        await bags.MakeRoom(ask.Player);
        bags.Give(ask.Player, kind, new GearRoll(0, 0, 0, 0, 0, 0, 0));
        db.Give(ask.Player.Id, StoryBook.CollectedThingPossession, mark);
        return Reply.Ok(kind.Name, kind.Key);
    }
}
