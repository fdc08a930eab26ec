/*
 * Switches the game to an edition and enters its first scene. Choose sets the edition, size,
 * stories, save and theme, and Begin calls it before it loads the scene. BeginGame does this at
 * once with the edition played last, or else enters the start scene where one is chosen.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using GAME_SET = Kobura.Stage.AllStaticMemberVariable.GAME_SET;

namespace Kobura.Game.Start;

public static class EditionStart
{
    /// <summary>
    /// The look to carry over is worked out before GAME changes and before the save is loaded,
    /// because it compares with the old edition and reads the old data. If QZ was played last, GAME
    /// is WM and VW is chosen, the look comes from QZ; if QZ itself is chosen, nothing is carried
    /// over.
    /// </summary>
    public static void Choose(World world, GAME_SET edition)
    {
        // Players who are new to the chosen edition begin with their look from the edition played last.
        var lastLook = !SaveGame.Exists ? null
            : ForAllEditions.HasPlayed && ForAllEditions.LastPlayed is var last && last != AllStaticMemberVariable.GAME ? last == edition ? null : SaveGame.Instance.LookIn(last)
            : AllStaticMemberVariable.GAME != edition && !EditionHas.HeroOutfits ? SaveGame.Instance.newJSON.jsonMiyaneKoburaCustomization
            : null;
        if (AllStaticMemberVariable.GAME != edition)
        {
            AllStaticMemberVariable.GAME = edition;
            OwnSize.Instance.Size = OwnSize.UsualPercent;
            QuestManager.ReloadStories();
        }

        // The look is handed over only after Load, to the data just loaded. It is null if there is
        // nothing to carry over.
        if (SaveGame.Exists)
        {
            SaveGame.Instance.Load();
            SaveGame.Instance.BringLook(lastLook);
        }

        AllStaticMemberVariable.skipAdsOnce = true;
        world.Interface.Theme = GameTheme.For(Palettes.Of(edition.ToString()));
    }

    public static void BeginGame(World world)
    {
        if (ForAllEditions.SkipsFirstScreen)
        {
            Begin(world, ForAllEditions.LastPlayed);
        }
        else
        {
            world.EnterScene(GameComposition.StartScene);
        }
    }

    public static void Begin(World world, GAME_SET edition)
    {
        Choose(world, edition);
        // VW and YH share a scene. An edition without a line of its own, WM included, lands in the
        // WM scene.
        world.LoadScene(edition switch
        {
            GAME_SET.QZ => AllStaticMemberVariable.SCENE_ZERO_QZ,
            GAME_SET.VW or GAME_SET.YH => AllStaticMemberVariable.SCENE_GIRL_0_VW,
            GAME_SET.QVR => AllStaticMemberVariable.SCENE_ZERO_QVR,
            GAME_SET.QEV => AllStaticMemberVariable.SCENE_ZERO_QEV,
            _ => AllStaticMemberVariable.SCENE_ZERO_WM,
        });
    }
}
