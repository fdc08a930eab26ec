using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Mysteries;

namespace Kobura.Game.Mysteries;

/// <summary>Begins a conversation when the player comes to this place.</summary>
public sealed class QVRAutoTriggerConversation : Component
{
    private const float Pause = 0.2f;

    private bool _fires;

    public QVRJSONStoryModeItemAutoTrigger Record { get; set; } = new();

    protected override void OnStart() => Object.GetOrAdd<TriggerZone>().Entered = who =>
    {
        if (who == Avatar.Own(World)?.Object && !_fires)
        {
            _fires = true;
            StartRoutine(Fire(who));
        }
    };

    private IEnumerable<Wait> Fire(SceneObject player)
    {
        yield return Wait.Seconds(Pause);
        yield return Wait.Until(() => !DialogueManager.Instance.IsConversationActive && World.Interface.Written is null && Engagements.OwnCan(Bars.Talking));
        bool begins = Record.jsonDialoguesQVR.Count > 0
            ? StoryLines.Tell(Record.jsonDialoguesQVR, Told, (Transform.Position, Transform.Rotation))
            : DialogueManager.Instance.StartConversation(StoryLines.Titles + Record.npc, player, World.Find(Record.npc.Replace('_', ' ')) ?? player);
        if (begins && Record.jsonDialoguesQVR.Count == 0)
        {
            Told();
            yield break;
        }

        // A conversation that was left early begins again when the player comes back.
        yield return Wait.Until(static () => !DialogueManager.Instance.IsConversationActive);
        _fires = false;
    }

    private void Told()
    {
        Object.Destroy();
        MysteryBook.Instance.Hear(Record);
        MysteryBook.Instance.Solve(Record.quest);
    }
}
