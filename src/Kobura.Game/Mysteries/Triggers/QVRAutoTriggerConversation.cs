/*
 * Starts a conversation once the player's own avatar enters the trigger zone, and solves the
 * record's quest through it. The zone's callback starts Fire, which waits for a free moment and
 * then either tells the record's own lines, with Finish handed over as callback, or starts a
 * conversation by title and calls Finish itself. _hasBegun keeps a second entry from starting
 * another routine meanwhile.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Mysteries;

namespace Kobura.Game.Mysteries;

public sealed class QVRAutoTriggerConversation : Component
{
    private const float DelaySeconds = 0.2f;

    private bool _hasBegun;

    public QVRJSONStoryModeItemAutoTrigger Record { get; set; } = new();

    protected override void OnStart() => Object.GetOrAdd<TriggerZone>().Entered = who =>
    {
        if (who == Avatar.Own(World)?.Object && !_hasBegun)
        {
            _hasBegun = true;
            StartRoutine(Fire(who));
        }
    };

    private IEnumerable<Wait> Fire(SceneObject player)
    {
        yield return Wait.Seconds(DelaySeconds);
        yield return Wait.Until(() => !DialogueManager.Instance.IsConversationActive && World.Interface.WrittenField is null && Engagements.OwnCan(Bars.Talking));
        // If no object bears the npc's name, with underscores turned into spaces, the player
        // stands in as the other party.
        bool begins = Record.jsonDialoguesQVR.Count > 0
            ? StoryLines.Tell(Record.jsonDialoguesQVR, Finish, (Transform.Position, Transform.Rotation))
            : DialogueManager.Instance.StartConversation(StoryLines.PersonTitlePrefix + Record.npc, player, World.Find(Record.npc.Replace('_', ' ')) ?? player);
        if (begins && Record.jsonDialoguesQVR.Count == 0)
        {
            Finish();
            yield break;
        }

        // A conversation that was left early begins again when the player comes back.
        yield return Wait.Until(static () => !DialogueManager.Instance.IsConversationActive);
        _hasBegun = false;
    }

    private void Finish()
    {
        Object.Destroy();
        MysteryBook.Instance.Hear(Record);
        MysteryBook.Instance.Solve(Record.quest);
    }
}
