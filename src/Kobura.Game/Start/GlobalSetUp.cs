/*
 * Builds the short scene that prepares the game before the start screen. Its component Next first
 * gets hold of the files that the set-up needs, then calls MakeManagers, releases the files and
 * goes on through the loading scene. MakeManagers is also called by InitStuffForStartScene, so it
 * has to bear being run more than once.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

/// <summary>The step between the choice of an edition and its start scene. It creates the managers that every later scene uses.</summary>
public static class GlobalSetUp
{
    /// <summary>
    /// These are the five scenes that EditionStart.Begin chooses from.
    /// </summary>
    [Scene(AllStaticMemberVariable.SCENE_ZERO_QZ)]
    [Scene(AllStaticMemberVariable.SCENE_ZERO_WM)]
    [Scene(AllStaticMemberVariable.SCENE_GIRL_0_VW)]
    [Scene(AllStaticMemberVariable.SCENE_ZERO_QVR)]
    [Scene(AllStaticMemberVariable.SCENE_ZERO_QEV)]
    public static void Build(Scene scene)
    {
        StartupScenes.AddSchoolView(scene, 9f);
        scene.Add("InitGameInitScene").Add<Next>();
    }

    /// <summary>
    /// The language chosen for all editions wins over the one in the save; null keeps the saved
    /// one. It is written to the config first, because the translation and the settings below read
    /// it from there.
    /// </summary>
    public static void MakeManagers()
    {
        var save = SaveGame.Instance;
        save.newJSON.jsonConfig.LOCALIZATION = ForAllEditions.Language ?? save.newJSON.jsonConfig.LOCALIZATION;
        TranslationManager.Instance.switchTranslation(save.newJSON.jsonConfig.LOCALIZATION);
        GameSettings.Apply(save.World, save.newJSON.jsonConfig);
        Doors.MakeManagers();
    }

    private sealed class Next : Component
    {
        private const string Unreadable = "Your save game can't be read now. Perhaps a virus scanner has it open. The game goes on as soon as it can.";

        private const double SilentSeconds = 1d;

        protected override void OnStart() => StartRoutine(Begin());

        private IEnumerable<Wait> Begin()
        {
            // Load the player's language for the messages while waiting.
            _ = TranslationManager.Instance;
            // Collects the handles of both Hold calls. The finally block disposes them even if the
            // set-up throws, as the files would otherwise stay held.
            var files = new Stack<IDisposable>();
            try
            {
                string save = SaveGame.getSaveGameFile();
                yield return Wait.Run(Hold(
                    files,
                    [
                        SystemInfoDeviceUniqueIdentifier.File, save, SaveFile.LastGoodOf(save), AllStaticMemberVariable.PATH.getJSONQuessas(), ServerFiles.AccountsFile,
                        .. FormerFiles.AccountFiles,
                    ]));
                // These paths are asked for only when the first group is already held.
                yield return Wait.Run(Hold(files, [.. Doors.All<KeptFiles>().Select(static k => k.Path)]));
                // This and MakeManagers run while the files are still held, so no other program
                // can take one between the check and its use.
                _ = SystemInfoDeviceUniqueIdentifier.getDeviceInfo();
                MakeManagers();
            }
            finally
            {
                foreach (var file in files)
                {
                    file.Dispose();
                }
            }

            // The saved setting can only turn full screen on. A window that is already full screen
            // stays so, even if the setting is off.
            World.Get<Graphics>().IsFullScreen |= SaveGame.Instance.newJSON.jsonConfig.FULL_SCREEN;
            AllStaticMemberVariable.skipAdsOnce = true;
            LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
        }

        /// <summary>Waits while another program has one of the files open. An unreadable save game would make the game begin a new one.</summary>
        private IEnumerable<Wait> Hold(Stack<IDisposable> files, List<string> wanted)
        {
            // There is no time limit: the loop ends only when every wanted file is free. A file
            // leaves the list once it is held, so it isn't held twice. Waits of up to a second
            // pass without a notice.
            for (double silentUntil = World.Time.RealNow + SilentSeconds; ;)
            {
                // Hold each file as soon as it is free, before a virus scanner locks it again.
                wanted.RemoveAll(name => TryHold(name, files));
                if (wanted.Count == 0)
                {
                    yield break;
                }

                if (World.Time.RealNow > silentUntil)
                {
                    World.Interface.Notice(Unreadable);
                }

                yield return Wait.RealSeconds(0.05f);
            }
        }

        private static bool TryHold(string name, Stack<IDisposable> files)
        {
            // The result and the handle are separate: true with a null file counts as free and
            // leaves nothing to dispose of later.
            bool isFree = GameState.Storage.TryHold(name, out var file);
            if (file is not null)
            {
                files.Push(file);
            }

            return isFree;
        }
    }
}
