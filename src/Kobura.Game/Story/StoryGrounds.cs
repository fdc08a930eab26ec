/*
 * Lays invisible trigger boxes over the areas that the current tale defines for this scene. When
 * the right person enters and the condition holds, the entry handler fetches a distant speaker and
 * calls Act, which runs an item's action, plays a sound or begins a conversation. Clearing Entered
 * afterwards is what makes a ground act once; while it is set, a later entry tries again.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Story;

/// <summary>Creates the <see cref="StoryGround"/>s of this scene. Each acts once in a visit.</summary>
[PartOf(Home.Map)]
public sealed class StoryGrounds : Component
{
    private const float TriggerHeightMetres = 2.6f;

    private const float MostTalkMetres = 3f;

    private const float SpeakerGapMetres = 1.4f;

    protected override void OnStart()
    {
        if (World.Room is not null)
        {
            return;
        }

        var scripts = DialogueManager.Instance.Lua.Scripts;
        foreach (var it in Tale.Now.ReadGrounds(scripts).Where(g => g.Scene == World.ActiveScene.Name))
        {
            var ground = World.Create(it.Name);
            ground.Transform.Position = it.At;
            // The centre is raised by half the height, so the box stands on the ground's position
            // and reaches 2.6 metres up.
            ground.Add<BoxCollider>(c => (c.Center, c.Size, c.IsTrigger) = (new Vector3(0f, TriggerHeightMetres / 2f, 0f), new Vector3(it.Width, TriggerHeightMetres, it.Depth), true));
            ground.Add<TriggerZone>(zone =>
            {
                // Without a visitor, the zone keeps the filter it came with.
                zone.Filter = it.Visitor.Length > 0 ? who => who.Name == it.Visitor : zone.Filter;
                zone.Entered = who =>
                {
                    if (World.Interface.WrittenField is not null)
                    {
                        // While the player is writing in a text field, the entry is put off rather
                        // than lost.
                        StartRoutine(ComeLater(zone, who));
                    }
                    else if (scripts.Holds(it.Condition))
                    {
                        var speaker = it.Speaker.Length > 0 ? World.Find(it.Speaker) : null;
                        BringBack(speaker, ground.Transform.Position, who.Transform.Position);
                        // The visitor speaks if the ground names one, otherwise the named speaker,
                        // or the ground itself if that person isn't found.
                        Act(zone, it.Visitor.Length > 0 ? who : speaker ?? ground);
                    }
                };
            });
        }
    }

    private IEnumerable<Wait> ComeLater(TriggerZone ground, SceneObject who)
    {
        yield return Wait.Until(() => World.Interface.WrittenField is null);
        if (!who.IsDestroyed)
        {
            // Runs the whole entry handler again, so the condition is checked anew. Entered is
            // null if the ground has acted in the meantime.
            ground.Entered?.Invoke(who);
        }
    }

    /// <summary>Moves a distant speaker to the player. The player doesn't see this, since the view changes when the conversation begins.</summary>
    private static void BringBack(SceneObject? speaker, Vector3 middle, Vector3 player)
    {
        if (speaker is not null && Vector3.Distance(speaker.Transform.Position, player) > MostTalkMetres)
        {
            // Places the speaker on the player's side that faces the middle of the ground, at the
            // player's height: with the player at (0, 0, 0) and the middle at (0, 0, 4), the
            // speaker lands at (0, 0, 1.4).
            speaker.Transform.Position = player + (Vector3.Normalize((middle - player) with { Y = 0f }) * SpeakerGapMetres);
        }
    }

    private static void Act(TriggerZone ground, SceneObject speaker)
    {
        string name = ground.Object.Name;
        string talk = Tale.Now.TitlePrefix + name;
        var item = KeyItemManager.Instance.Find(name);
        // A ground without an item of its name gives null here, not false, and goes on to the
        // conversation. An item that isn't present yet leaves the ground armed.
        if (item?.IsPresent(DialogueManager.Instance.Lua.Scripts) == false)
        {
            return;
        }

        // An item without a conversation is used at once, and progress is saved because its script
        // may have changed the story.
        if (item is { ConversationTitle.Length: 0 })
        {
            DialogueManager.Instance.Lua.Scripts.Run(item.Action);
            QuestManager.Instance.saveStoryModeProgress();
        }
        else if (!DialogueManager.Instance.HasConversation(talk))
        {
            AudioManagerArchive.Instance.Play("audioHeartBeat");
        }
        else
        {
            // The view changes only for a conversation with a person.
            DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(speaker.Get<Mind>() is null ? AllStaticMemberVariable.Tag.INFORMATION_ITEM : speaker.Tag);
            // If the conversation can't start, returning here keeps Entered, so the next entry can
            // try again.
            if (!DialogueManager.Instance.StartConversation(talk, Avatar.Own(GameState.World)!.Object, speaker))
            {
                return;
            }
        }

        ground.Entered = null;
    }
}
