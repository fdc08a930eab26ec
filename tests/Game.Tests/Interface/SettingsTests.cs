/*
 * Works the settings page as a player would and checks the effect on graphics, sound, camera and
 * the stored configuration. Set opens a page of the settings and clicks or changes one widget, and
 * the tests then read the result from the world, from Config and from AllStaticMemberVariable.
 * Config is part of the SaveGame, so what is chosen has to survive a Flush and a Load. Other tests
 * cover the restart of the story, the reset, and the way back to the pause menu.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class SettingsTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    private UserInterface Screens => _game.World.Interface;

    private Graphics Graphics => _game.World.Get<Graphics>();

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    [Fact]
    public void Settings_take_effect_at_once_and_stay()
    {
        var camera = Camera();
        // Kept from before the change, since Check expects a speed of 48 to double it.
        float turned = camera.DegreesPerPoint;
        var hair = _game.World.Create("Hair").Add<SpringBone>();

        // As if the player had pressed F11. None of the settings below may end the full screen.
        Graphics.IsFullScreen = true;
        _ = FullScreen.Instance;
        Screens.Open<Settings>();
        Set<Toggle>("Picture", "60 pictures a second");
        Set<Toggle>("Picture", "Frame counter");
        Set<Toggle>("Picture", "Outlines");
        Set<Slider>("Picture", "View distance", s => s.Value = 100f);
        Set<Slider>("Sound", "Music and menus", s => s.Value = 0.25f);
        Set<Slider>("Sound", "World", s => s.Value = 0.5f);
        Set<Slider>("Controls", "Speed", s => s.Value = 48f);
        Set<Toggle>("Controls", "Reversed");
        Set<DropDown>("Controls", "Distance", d => d.Index = 0);
        Set<Toggle>("Game", "Hair that swings");
        // No time passes between the last change and this check, so each setting must have worked
        // at once.
        Check();

        // The settings are written after a pause, even while the page is open.
        _game.World.Run(1.2f);
        // Flush finishes the writing, and Load then reads the settings back from storage, so what
        // follows rests on the file and not on memory.
        SaveGame.Instance.Flush();
        SaveGame.Instance.Load();
        Assert.True(Config.FULL_SCREEN);
        (Graphics.FrameLimit, AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT, AudioManagerArchive.Instance.Volume) = (60, false, 1f);
        // These values, like those just above, are the opposite of what was chosen. Without that,
        // the second Check would pass even if Apply did nothing.
        hair.Enabled = true;
        Graphics.Quality = GameQuality.Stored!;
        GameSettings.Apply(_game.World, Config);
        Check();

        void Check()
        {
            // Turning off 60 pictures a second leaves a limit of 40, and turning off the outlines
            // sets their distance to 0.
            Assert.Equal((40, 100f, 0f), (Graphics.FrameLimit, Graphics.Quality.ViewDistance, Graphics.Quality.OutlineDistance));
            Assert.True(Graphics.IsFullScreen);
            Assert.NotNull(Screens.Screen<FrameCounter>());
            Assert.Equal((0.25f, 0.5f), (AudioManagerArchive.Instance.Volume, _game.World.Get<Speaker>().GetVolume("effects")));
            Assert.Equal((turned * 2f, 7f), (camera.DegreesPerPoint, camera.WantedDistance));
            Assert.Equal((true, false), (AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT, hair.Enabled));
        }
    }

    [Fact]
    public void The_story_begins_anew_without_paying_its_rewards_again()
    {
        var save = SaveGame.Instance;
        save.newJSON.jsonStoryMode.reputation = 3;
        save.getExperienc("Find the cat");
        Screens.Open<Settings>();
        Screens.Click("Game");
        Screens.Click("restart-story");
        Screens.Click("yes");
        Assert.Equal(20, save.newJSON.jsonStoryMode.reputation);
        // The restart sets the reputation to 20 but keeps the list of quests done, so the cat's
        // reward can't be earned a second time.
        Assert.False(save.newJSON.jsonStoryMode.firstTimeAccomplishedQuest("Find the cat"));
    }

    [Fact]
    public void A_level_of_quality_can_be_chosen_again_after_one_switch_was_turned()
    {
        Graphics.Quality = Quality.Medium;
        Screens.Open<Settings>();
        Screens.Click("Outlines");
        // One changed switch is enough for the quality to equal no longer the level it came from.
        Assert.NotEqual(Quality.Medium, Graphics.Quality);
        Screens.Click("Medium");
        Assert.Equal(Quality.Medium, Graphics.Quality);
        // The switch on the open page has to follow the level, and Medium has outlines.
        Assert.True(Screens.Find<Toggle>("Outlines")!.Value);
    }

    [Fact]
    public void Reset_asks_first_and_takes_settings_only()
    {
        (Config.userAgreedToTermsAndPrivacy, Config.UNLOCKED_CAP, Config.LOCALIZATION) = (true, true, "localization_de");
        Config.reverseCameraMovement = true;
        Screens.Open<Settings>();
        Set<Toggle>("Game", "Hair that swings");
        Screens.Click("reset");
        // Escape answers the question with no, so the setting must still be there.
        Screens.Press(Key.Escape);
        Assert.True(Config.reverseCameraMovement);

        Screens.Click("reset");
        Screens.Click("yes");
        // The setting lives in two places, the configuration and the static field the game reads,
        // and the reset must reach both.
        Assert.False(Config.reverseCameraMovement || AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT);
        Assert.True(Screens.Find<Toggle>("Hair that swings")!.Value);
        // Consent, unlocked things and the language are stored in the same object as the settings
        // but must outlast a reset.
        Assert.Equal((true, true, "localization_de"), (Config.userAgreedToTermsAndPrivacy, Config.UNLOCKED_CAP, Config.LOCALIZATION));
    }

    [Fact]
    public void From_the_pause_menu_settings_lead_back_to_it()
    {
        Screens.Open<MapHud>();
        Screens.Open<PauseMenu>();
        Screens.Click("settings");
        _game.World.Run(0.1f);
        // The button belongs to the pause menu, which must be out of the way while the settings
        // are open.
        Assert.Null(Screens.Find("continue"));
        Screens.Click("Game");
        Screens.Click("Messages");
        // Each Escape goes back one step: from the messages to the settings, then from the
        // settings to the pause menu.
        Screens.Press(Key.Escape);
        Assert.IsType<Settings>(Screens.Screen<SideMenu>());
        Screens.Press(Key.Escape);
        _game.World.Run(0.1f);
        Assert.True(Screens.Click("continue"));
        Assert.True(Screens.Screen<MapHud>()!.Root.Visible);
    }

    private FollowCamera Camera()
    {
        var avatar = _game.World.Create("Avatar").Transform;
        return _game.World.Create("MainCamera").Add<FollowCamera>(c => c.Target = avatar);
    }

    /// <summary>
    /// Without a change the widget is clicked, which turns a toggle over instead of setting it to a
    /// given value. The result thus depends on its state before.
    /// </summary>
    private void Set<T>(string page, string name, Action<T>? change = null)
        where T : Widget
    {
        Screens.Click(page);
        if (change is null)
        {
            Screens.Click(name);
        }
        else
        {
            change(Screens.Find<T>(name)!);
        }
    }
}
