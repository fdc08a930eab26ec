using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story;

/// <summary>
/// Ground of this place on which something happens as soon as the player or somebody else comes there, as the table
/// "grounds" tells. Each piece acts once in a visit.
/// </summary>
[PartOf(Home.Map)]
public sealed class StoryGrounds : Component
{
    private const float Height = 2.6f;

    // Metres between two who talk.
    private const float Near = 3f;
    private const float Apart = 1.4f;

    protected override void OnStart()
    {
        // In rooms the story sleeps.
        if (!QuestManager.IsStory || World.Room is not null)
        {
            return;
        }

        var scripts = DialogueManager.Instance.Lua.Scripts;
        foreach (var row in TextTable.Read("grounds", "quests").Rows.Where(r => r[1] == World.ActiveScene.Name))
        {
            float[] at = [.. row[2].Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
            var ground = World.Create(row[0]);
            ground.Transform.Position = new Vector3(at[0], at[1], at[2]);
            ground.Add<BoxCollider>(c => (c.Center, c.Size, c.IsTrigger) = (new Vector3(0f, Height / 2f, 0f), new Vector3(at[3], Height, at[4]), true));
            var when = row[4].Length > 0 ? scripts.Compile("return " + row[4], $"Ground \"{row[0]}\"") : null;
            ground.Add<TriggerZone>(zone =>
            {
                zone.For = row[3].Length > 0 ? who => who.Name == row[3] : zone.For;
                zone.Entered = who =>
                {
                    if (scripts.Holds(when))
                    {
                        var speaker = row[5].Length > 0 ? World.Find(row[5]) : null;
                        Bring(speaker, ground.Transform.Position, who.Transform.Position);
                        Act(zone, row[3].Length > 0 ? who : speaker ?? ground);
                    }
                };
            });
        }
    }

    /// <summary>Who speaks may have strolled away. The view changes at this moment, so nobody sees them come.</summary>
    private static void Bring(SceneObject? speaker, Vector3 middle, Vector3 player)
    {
        if (speaker is not null && Vector3.Distance(speaker.Transform.Position, player) > Near)
        {
            speaker.Transform.Position = player + (Vector3.Normalize((middle - player) with { Y = 0f }) * Apart);
        }
    }

    private static void Act(TriggerZone ground, SceneObject speaker)
    {
        string name = ground.Object.Name;
        string talk = "Story/" + name;
        var item = KeyItemManager.Instance.Find(name);
        if (item?.IsWanted(DialogueManager.Instance.Lua.Scripts) == false)
        {
            return;
        }

        if (item is { Conversation.Length: 0 })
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
            // Only a person is worth another view.
            DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(speaker.Get<Mind>() is null ? AllStaticMemberVariable.Tag.INFORMATION_ITEM : speaker.Tag);
            if (!DialogueManager.Instance.StartConversation(talk, Avatar.Own(GameState.World)!.Object, speaker))
            {
                // Somebody is talking already: another time.
                return;
            }
        }

        ground.Entered = null;
    }
}
