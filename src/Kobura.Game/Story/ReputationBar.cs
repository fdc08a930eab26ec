/*
 * Changes the saved reputation and shows the result with moving text and a sound. Each change
 * comes with a key that is stored in the save, so the same event counts once. A loss that takes
 * the total from above the dismissal limit down to it or below also starts a routine that leads to
 * the game over screen.
 */
using Kobura.Engine;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

public sealed class ReputationBar : Manager<ReputationBar>
{
    private const int DismissalReputation = 2;

    private const float BenchDelaySeconds = 3f;

    public int Reputation => Saved.reputation;

    private static JSONStoryMode Saved => SaveGame.Instance.newJSON.jsonStoryMode;

    public void modifyReputation(string key, int amount)
    {
        // A zero amount returns before its key is stored, so the key can still be used later.
        if (amount == 0 || Saved.reputationList.Contains(key))
        {
            return;
        }

        Saved.reputationList.Add(key);
        Saved.reputation += amount;
        if (amount > 0)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2DupperLeft($"Reputation Gained +{amount}", MotionTextManager.DoColor.Green);
            AudioManagerArchive.Instance.playImpactReputationGained();
        }
        else
        {
            MotionTextManager.Instance.instentiateTextWithMotion2DupperRight($"Reputation Lost {amount}", MotionTextManager.DoColor.Red);
            AudioManagerArchive.Instance.playImpactReputationLost();
            if (Reputation <= DismissalReputation)
            {
                MotionTextManager.Instance.instentiateTextWithMotion2D("You got FIRED", MotionTextManager.DoColor.Red, SILENT_MODE: false, 40);
                // Subtracting the amount gives the total before this loss. From 4 with -2, 2 -
                // (-2) = 4 is above 2, so the routine starts; a further loss from 2 only repeats
                // the text.
                if (Reputation - amount > DismissalReputation)
                {
                    QuestManager.Instance.Remember("MiyaneIs/Fired", true);
                    StartRoutine(GoToBench());
                }
            }
        }

        QuestManager.Instance.Changed?.Invoke();
        SaveGame.Instance.autoSaveReturn();
    }

    private static IEnumerable<Wait> GoToBench()
    {
        yield return Wait.Until(static () => !DialogueManager.Instance.IsConversationActive);
        QuestManager.Instance.saveStoryModeProgress();
        yield return Wait.Seconds(BenchDelaySeconds);
        // Checked after the waits, because the player may have left the story world by then.
        if (Avatar.Own(GameState.World) is not null && Tale.At(GameState.World.ActiveScene.Name) is { HasManyPlaces: true })
        {
            SceneManagerStoryModus.Instance.Go(AllStaticMemberVariable.SCENE_NAME_STORY_MODE_GAME_OVER_SCREEN);
        }
    }
}
