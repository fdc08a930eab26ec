/*
 * Plays a short session, closes the game and opens it again on the same folder, to check that
 * look, place, settings, quest progress and a girl's outfit come back from the disk. Each session
 * is a GameComposition of its own, and disposing the first has to finish its writing before the
 * second reads. Enter takes both into the same scene and returns the avatar.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Saves;

public sealed class RestartTests
{
    [Fact]
    public void Look_place_settings_and_progress_are_there_again()
    {
        string folder = Path.Combine(Path.GetTempPath(), "kobura-" + Guid.NewGuid());
        var left = new Vector3(-75f, 0f, 7f);
        string quest;
        using (var game = new GameComposition(folder))
        {
            var avatar = Enter(game.World);
            quest = QuestManager.Instance.allStorymodeQuests[0].questName;
            QuestManager.Instance.setQuestSate(quest, QuestState.success);
            QuestManager.Instance.saveStoryModeProgress();
            var save = SaveGame.Instance;
            save.getKoburasEquipment()["UNIFORM"] = "BLAZER_WINTER_DEFAULT";
            save.getKoburasEquipment()["HAIR"] = "HAIR_STYLE_9_X0";
            (save.newJSON.jsonConfig.autoLoadLastPos, save.newJSON.jsonConfig.BG_VOLUME) = (true, 0.25f);
            var girls = save.openJSONQuessas();
            girls.jsonQuessasList[0].outfit.WearLike(save.getKoburasEquipment());
            save.saveJSONQuessas(girls);
            // The test never saves this position itself. With autoLoadLastPos on, the running game
            // or its end has to record it.
            avatar.Transform.Position = left;
            game.World.Run(0.5f);
        }

        using (var game = new GameComposition(folder))
        {
            var avatar = Enter(game.World);
            var look = avatar.Get<Person>()!.Look;
            // The save holds HAIR_STYLE_9_X0, but the look names the hair without the ending. The
            // full key is checked below in the girl's outfit.
            Assert.Equal(("BLAZER_WINTER_DEFAULT", "HAIR_STYLE_9"), (look.Outfit, look.Hair));
            // The avatar has already spent a second in the scene, so it may have moved a little
            // from where it was put.
            Assert.InRange(Vector3.Distance(left, avatar.Transform.Position), 0f, 1.5f);
            Assert.Equal(0.25f, SaveGame.Instance.newJSON.jsonConfig.BG_VOLUME);
            Assert.Equal(QuestState.success, QuestManager.Instance.getQuestState(quest));
            // The second session must not reward the finished quest again, which would raise the
            // total above 2500.
            Assert.Equal(2500, SaveGame.Instance.newJSON.jsonMiyaneKoburaStats.miyanesExp);
            Assert.Equal("HAIR_STYLE_9_X0", SaveGame.Instance.openJSONQuessas().jsonQuessasList[0].outfit.keyHair);
        }

        Directory.Delete(folder, recursive: true);
    }

    private static SceneObject Enter(World world)
    {
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        world.Run(1f);
        return world.Find(AllStaticMemberVariable.gimmePlayersName())!;
    }
}
