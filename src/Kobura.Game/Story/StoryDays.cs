/*
 * Keeps the weekday and time of day of the story, which live in the save game and not in this
 * class. Begin is the way to start a day: it checks for a torch at night, stores the day through
 * Set, then rebuilds the place or travels home. Set also copies the values into the Lua variables
 * that scripts read.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

public sealed class StoryDays : Manager<StoryDays>
{
    private const string NightVariable = "Daytime/NIGHT";
    private const string MorningVariable = "Daytime/MORNING";

    /// <summary>Names of the days in save games.</summary>
    public static IReadOnlyList<string> All { get; } = ["MONDAY", "TUESDAY", "WEDNESDAY", "THURSDAY", "FRIDAY", "SATURDAY", "SUNDAY"];

    /// <summary>
    /// An unknown or missing weekday in the save counts as Monday, so the result is one of All.
    /// </summary>
    public string Day => All.Contains(Saved.weekday) ? Saved.weekday : All[0];

    public bool IsNight => Saved.isNight;

    public float Hour => IsNight ? SchoolClock.Night : SchoolClock.Morning;

    private static JSONStoryMode Saved => SaveGame.Instance.newJSON.jsonStoryMode;

    /// <summary>What the player has to do before the day opens; empty if it is open.</summary>
    public string ClosedReason(string day)
    {
        var quests = QuestManager.Instance;
        bool IsKnown(string quest) => quests.getQuestState(quest) != QuestState.unassigned;
        // The last case covers Thursday to Sunday: they open together, once Wednesday's quest has
        // succeeded and not merely begun.
        return day switch
        {
            "MONDAY" => "",
            "TUESDAY" => IsKnown("Talk to the Principal on Tuesday") ? "" : "Opens once Eiko in Building G has told you about the night shift",
            "WEDNESDAY" => IsKnown("Approach Aiko on Wednesday") ? "" : "Opens once Aiko in Building A invites you",
            _ => quests.getQuestState("Approach Aiko on Wednesday") == QuestState.success ? "" : "Opens once you have heard Aiko's song on Wednesday",
        };
    }

    public void Set(string day, bool isNight)
    {
        (Saved.weekday, Saved.isNight) = (day, isNight);
        // Must come after the assignment, as it reads Day and IsNight back from the save.
        SetVariables();
        SaveGame.Instance.autoSaveReturn();
    }

    public void Begin(string day, bool isNight, bool stays = false)
    {
        if (isNight && !Torchlight.HasTorch)
        {
            // Accepting begins the same day in the morning, which passes this check, so the
            // question doesn't repeat.
            World.Interface.Ask("It is night there", Tale.Now.NoTorchText, "Look for it", () => Begin(day, isNight: false), "Not now");
            return;
        }

        Set(day, isNight);
        AllStaticMemberVariable.skipAdsOnce = true;
        if (stays)
        {
            SceneManagerStoryModus.Instance.RebuildPlace();
        }
        else
        {
            MapExit.Instance.Travel(AllStaticMemberVariable.SCENE_NAME_DREAMVILLAGE_1_HOUSE_1_MIYANES_HOME);
        }
    }

    /// <summary>
    /// Exactly one weekday is true afterwards. On Tuesday night, TUESDAY and NIGHT are true and
    /// MORNING is false. Raising Changed lets listeners such as Standing update.
    /// </summary>
    internal void SetVariables()
    {
        var lua = DialogueManager.Instance.Lua;
        foreach (string day in All)
        {
            lua[day] = day == Day;
        }

        (lua[NightVariable], lua[MorningVariable]) = (IsNight, !IsNight);
        QuestManager.Instance.Changed?.Invoke();
    }
}
