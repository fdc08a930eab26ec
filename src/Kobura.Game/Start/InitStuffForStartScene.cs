/*
 * Fills the start screen's scene. OnStart makes the managers, music, sky, avatar, camera and
 * animals, then opens one of two first screens, depending on the edition. That screen gets
 * OpenMenu as its Ready callback, so the menu, the greeting and the ads wait until it is done.
 * ShowAvatar and OpenMenu share the flag IsLookBrought, which only OpenMenu clears.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Customization.Handmade;
using Kobura.Game.Economy;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

public sealed class InitStuffForStartScene : Component
{
    public static void AddTo(Scene scene) => scene.Add("InitStuffForThisScene").Add<InitStuffForStartScene>();

    protected override void OnStart()
    {
        GlobalSetUp.MakeManagers();
        AllStaticMemberVariable.resetImportantStaticVariables();
        AllStaticMemberVariable.normalizeTime();
        var save = SaveGame.Instance;
        var config = save.newJSON.jsonConfig;
        // A song name in the config that matches no song falls back to the enum's default value.
        AudioManagerArchive.Instance.initAudio(
            Enum.TryParse<AudioManagerArchive.AudioClipSong>(config.bmSong, out var song) ? song : default, config.isBackgroundMusicOnStartScene);
        Object.Add<StartSky>();
        // Comes before the first screen opens, because OpenMenu looks the avatar up and would
        // silently skip its drawing style if there were none.
        ShowAvatar();
        World.Create("CameraManagerStoryMode").Add<CameraManagerStoryMode>();
        World.Create("AI_Settings").Add<PetCorner>();
        OwnHorse.WaitAtMenu(World);
        WhistleCat.WaitAtMenu(World);
        if (EditionHas.HeroOutfits)
        {
            World.Interface.Open<QevCanvasStepZero>(step => step.Ready = OpenMenu);
        }
        else
        {
            // Ready is set in the callback of Open, so it is in place when the screen calls it.
            World.Interface.Open<MainRegistrationCanvas>(canvas => canvas.Ready = OpenMenu);
        }
    }

    private void OpenMenu()
    {
        FormerMessages.Move();
        MenuAvatar.Show(World);
        Avatar.Own(World)?.Object.GetOrAdd<DrawingStyle>();
        if (SaveGame.Instance.IsLookBrought)
        {
            // Cleared before the avatar is dressed, so a look from another edition is put on only
            // once and not at each later visit to the menu.
            SaveGame.Instance.IsLookBrought = false;
            MenuAvatar.Wear(World, AvatarStyle.Current.Brought());
        }

        PetCorner.Of(World)?.Fill();
        if (EditionHas.FooterMenu)
        {
            World.Interface.Open<MimzuFooterNavigationManager>();
            Presence.ShowInMenu(this);
            // Gifts need both the footer menu and small figures; an edition without the footer
            // menu gets SelIntro and never reaches this check.
            if (EditionHas.SmallFigures)
            {
                Object.Add<GiftWindow>();
            }
        }
        else
        {
            World.Interface.Open<SelIntro>();
        }

        WelcomeAIManager.Greet(this);
        HandmadeMenu.ReopenAfterWorkbench(World);
        AdsEngine.showADS_Engine();
    }

    private void ShowAvatar()
    {
        var avatar = World.Create(AllStaticMemberVariable.gimmePlayersName());
        avatar.Tag = AllStaticMemberVariable.Tag.PLAYER;
        // Without a spawning point the avatar stays where it was created.
        if (World.Find("SPAWNING_POINT_PLAYER") is { } spot)
        {
            avatar.Transform.SetPositionAndRotation(spot.Transform.Position, spot.Transform.Rotation);
        }

        avatar.Add<Avatar>(static a => a.IsOwn = true);
        // The brought look becomes the current one before ShowMine displays it. The flag stays
        // set, since OpenMenu still needs it.
        if (SaveGame.Instance.IsLookBrought)
        {
            AvatarStyle.Current.Keep(AvatarStyle.Current.Brought());
        }

        AvatarStyle.ShowMine(avatar).IsAwaited = true;
        avatar.Add<TurnsToCamera>();
    }
}
