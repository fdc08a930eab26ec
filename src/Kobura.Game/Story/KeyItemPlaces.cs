/*
 * Spawns the quest things that belong to the active scene and shows or hides them as the story
 * goes on. OnStart creates them once and then listens for quest changes and ended conversations.
 * Each of these events runs Refresh, which only switches the things on or off.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.Things;

namespace Kobura.Game.Story;

/// <summary>Places the things of quests in their map, each for as long as a quest needs it.</summary>
[PartOf(Home.Map)]
public sealed class KeyItemPlaces : Component
{
    private readonly List<(KeyItem Item, SceneObject Thing)> _things = [];

    protected override void OnStart()
    {
        // Nothing is spawned here and no handler is added. OnDestroy still removes the handlers,
        // which has no effect then.
        if (Tale.Now.HasManyPlaces && World.Room is not null)
        {
            return;
        }

        foreach (var item in KeyItemManager.Instance.Items.Where(i => i.Scene == World.ActiveScene.Name && i is { HasPosition: true, ModelTemplate.Length: > 0 }))
        {
            var thing = World.Spawn(item.ModelTemplate, item.IsOnWall ? item.At : GroundBelow(item.At), Angles.ToRotation(0f, item.TurnDegrees, 0f));
            thing.Name = item.Name;
            // A thing with a conversation is tagged to be talked to, one without to be used.
            thing.Tag = item.ConversationTitle.Length > 0 ? AllStaticMemberVariable.Tag.INFORMATION_ITEM : AllStaticMemberVariable.Tag.KEY_ITEM;
            if (item.ConversationTitle.Length > 0)
            {
                thing.GetOrAdd<ConversationTrigger>().Conversation = item.ConversationTitle;
            }

            if (thing.Get<Animal>() is not null)
            {
                thing.Add<StrayAnimal>();
            }

            _things.Add((item, thing));
        }

        QuestManager.Instance.Changed += Refresh;
        DialogueManager.Instance.ConversationEnded += Refresh;
        Refresh();
    }

    protected override void OnDestroy()
    {
        // Otherwise the managers would go on calling Refresh on a destroyed component.
        QuestManager.Instance.Changed -= Refresh;
        DialogueManager.Instance.ConversationEnded -= Refresh;
    }

    /// <summary>
    /// Looks up to 3 m down and keeps the given point if nothing is hit.
    /// </summary>
    private Vector3 GroundBelow(Vector3 at) => World.Get<PhysicsWorld>().Raycast(at, -Vector3.UnitY, out var hit, 3f) ? hit.Point : at;

    private void Refresh()
    {
        foreach (var (item, thing) in _things)
        {
            // The thing in the current conversation stays active even if its condition stops
            // holding midway. Otherwise its condition must hold, and its lock, if it names one,
            // must be open.
            thing.ActiveSelf = (DialogueManager.Instance.IsConversationActive && DialogueManager.Instance.Conversant == thing)
                || (item.IsPresent(DialogueManager.Instance.Lua.Scripts) && (item.LockName.Length == 0 || StoryLock.IsOpen(item.LockName)));
        }
    }
}
