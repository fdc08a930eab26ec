/*
 * Handles progress in the story: replacing it, discoveries, archive photos and the experience they
 * earn. Quests, lessons and archive photos pay through the Reward routine, which adds and saves
 * the points before it waits to show the message. Each quest and archive photo is checked first so
 * that it pays once, while a lesson pays on each call.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Stage.Saves;

public sealed partial class SaveGame
{
    public const string ExperienceExplanation = "Exp. is experience: your score for all that you have done and learned. It is never spent";

    private const int QuestExperience = 2500;

    private const int PhotoExperience = 250;

    private const int LessonExperience = 250;

    /// <summary>
    /// Added to the lesson's own points: three good answers give 250 + 3 * 50 = 400.
    /// </summary>
    private const int AnswerExperience = 50;

    private JSONStoryMode Story => newJSON.jsonStoryMode;

    public void deleteStoryModeProgress()
    {
        // Only the scene and the position go back to their start values; the other settings in the
        // config stay. The save happens in setKoburasStorymode.
        var fresh = new JSONConfig();
        var config = newJSON.jsonConfig;
        (config.SCENE_NAME, config.pos_x, config.pos_y, config.pos_z) = (fresh.SCENE_NAME, fresh.pos_x, fresh.pos_y, fresh.pos_z);
        setKoburasStorymode(new JSONStoryMode());
    }

    public event Action? StoryReplaced;

    /// <summary>Goes on from another moment of the story. Paid rewards, identity cards and discoveries on other maps stay.</summary>
    public void setKoburasStorymode(JSONStoryMode story)
    {
        // These three steps change the given story and read the old one through Story, so they
        // must come before newJSON takes the new story. Otherwise both sides would be the same
        // object and the old progress would be lost.
        story.firstTimeAccomplished = Story.firstTimeAccomplished;
        story.storymodeScannedIdentityCards = [.. Story.storymodeScannedIdentityCards.Union(story.storymodeScannedIdentityCards)];
        // Story discoveries come from the new moment, the others from the old progress.
        story.discoveryList = [.. story.discoveryList.Where(Discovery.IsOfStory), .. Story.discoveryList.Where(static d => !Discovery.IsOfStory(d))];
        newJSON.jsonStoryMode = story;
        autoSaveReturn();
        // Raised last, so that listeners already see the new story in newJSON.
        StoryReplaced?.Invoke();
    }

    /// <summary>
    /// Quests that were paid before a change of the story aren't paid again, because
    /// firstTimeAccomplished is carried over.
    /// </summary>
    public void getExperienc(string questName)
    {
        if (Story.firstTimeAccomplishedQuest(questName))
        {
            StartRoutine(Reward(5f, QuestExperience, $"+{QuestExperience} Exp."));
        }
    }

    /// <param name="answers">Number of good answers.</param>
    public void getExperienceOfLesson(int answers) =>
        StartRoutine(Reward(1.5f, LessonExperience + (answers * AnswerExperience), $"You have learned something: +{LessonExperience + (answers * AnswerExperience)} Exp."));

    /// <summary>Accomplished quests for the list of scores; -1 once developers' tools have changed the progress.</summary>
    public int getStorymodeAccomplishedQuests() => Story.playerCanPostHighscore ? Story.getNumberOfAccomplishedQuests() : -1;

    public void addNewDiscoveryItem(string text)
    {
        if (TryAddDiscovery(text))
        {
            MotionTextManager.Instance.instentiateTextWithMotion2DupperRight("New item found");
        }
    }

    /// <summary>
    /// Returns whether the text was new. Only then does it save and play the sound; the message on
    /// the screen is left to the caller.
    /// </summary>
    public bool TryAddDiscovery(string text)
    {
        bool isNew = !Story.discoveryList.Contains(text);
        if (isNew)
        {
            Story.discoveryList.Add(text);
            autoSaveReturn();
            AudioManagerArchive.Instance.playAudioLightHighPitch();
        }

        return isNew;
    }

    public void savenNewArchivePhoto(string photoId, string photoName)
    {
        var archive = Possessions.miyanesTakenArchivedPictures;
        // An id that is empty or "0" earns nothing, nor does one already in the archive. The added
        // id is stored by the save in Reward.
        if (photoId is not ("" or "0") && !archive.Contains(photoId))
        {
            archive.Add(photoId);
            StartRoutine(Reward(1.5f, PhotoExperience, $"New photo of \"{photoName}\": +{PhotoExperience} Exp."));
        }
    }

    /// <summary>Adds the points at once, so that they aren't lost if the player leaves. The message comes a little later.</summary>
    private IEnumerable<Wait> Reward(float after, int points, string news)
    {
        // Must be read before the points are added, as the total is no longer 0 afterwards. It
        // decides whether the explanation of experience follows the message.
        bool isFirst = newJSON.jsonMiyaneKoburaStats.miyanesExp == 0;
        newJSON.jsonMiyaneKoburaStats.miyanesExp += points;
        autoSaveReturn();
        yield return Wait.Seconds(after);
        AudioManagerArchive.Instance.playAudioSucess();
        World.Interface.Notice(news);
        if (isFirst)
        {
            World.Interface.Notice(ExperienceExplanation);
        }
    }
}
