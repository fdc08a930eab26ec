using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Multiplayer;

/// <summary>The torch that players need in some rooms at night, and the way to it.</summary>
public static class Torchlight
{
    private const string Quest = "School/Light for the Night";

    /// <summary>Known even before the first map.</summary>
    public static bool HasTorch
    {
        get
        {
            Remember();
            return DialogueManager.Instance.Lua.IsTrue("MiyaneHas/Flashlight");
        }
    }

    /// <summary>Shows a message if the player has no torch.</summary>
    public static bool IsThere()
    {
        bool isThere = HasTorch;
        if (!isThere)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(Tale.Now.Torchless);
        }

        return isThere;
    }

    public static void Offer(World world) => world.Interface.Ask(
        "It is night there", Tale.Now.Torchless, "Look for it", Look, "Not now");

    private static void Look()
    {
        if (Tale.Now.IsWide)
        {
            Journey.Tokaze.Begin();
            return;
        }

        Remember();
        var quests = QuestManager.Instance;
        quests.setQuestSate(Quest, QuestState.active);
        quests.saveStoryModeProgress();
        quests.Followed = quests.Quests.First(static q => q.questName == Quest);
        Journey.School.Begin();
    }

    private static void Remember()
    {
        if (AllStaticMemberVariable.isSTARTSCENELOADED())
        {
            QuestManager.Instance.loadQuestsFromSaveGameFile();
        }
    }
}
