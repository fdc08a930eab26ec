/*
 * Finds out from the dialogue's Lua state whether the player has the torch, and leads to the quest
 * for it. HasTorch and GoToTorch reload the quests first if the start scene is loaded. CheckTorch
 * also tells the player when the torch is missing, while Offer asks whether to go and look for it.
 */
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Multiplayer;

/// <summary>The torch that players need in some rooms at night.</summary>
public static class Torchlight
{
    private const string Quest = "School/Light for the Night";

    public static bool HasTorch
    {
        get
        {
            LoadQuests();
            return DialogueManager.Instance.Lua.IsTrue("MiyaneHas/Flashlight");
        }
    }

    public static bool CheckTorch()
    {
        bool isThere = HasTorch;
        if (!isThere)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(Tale.Now.NoTorchText);
        }

        return isThere;
    }

    public static void Offer(World world) => world.Interface.Ask(
        "It is night there", Tale.Now.NoTorchText, "Look for it", GoToTorch, "Not now");

    private static void GoToTorch()
    {
        if (Tale.Now.HasManyPlaces)
        {
            Journey.Tokaze.Begin();
            return;
        }

        LoadQuests();
        var quests = QuestManager.Instance;
        quests.setQuestSate(Quest, QuestState.active);
        // Saved before the journey, since a later LoadQuests reads the file again and would lose
        // the new state.
        quests.saveStoryModeProgress();
        quests.Followed = quests.Quests.First(static q => q.questName == Quest);
        Journey.School.Begin();
    }

    private static void LoadQuests()
    {
        if (AllStaticMemberVariable.isSTARTSCENELOADED())
        {
            QuestManager.Instance.loadQuestsFromSaveGameFile();
        }
    }
}
