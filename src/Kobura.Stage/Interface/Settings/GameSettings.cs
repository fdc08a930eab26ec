/*
 * Carries the values of a config over into the running game. Apply sets everything anew on each
 * call, so callers needn't say what has changed; SettingsKeeper calls it after each change of the
 * config. The filter helpers translate between two stored fields and one index into Filters, and
 * DefaultsWithProgressOf makes the config for a reset.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Interface;

/// <summary>Applies the stored settings, except language, picture quality and full screen.</summary>
public static class GameSettings
{
    public const int FarthestCameraStep = -4;
    public const int NearestCameraStep = 2;

    /// <summary>
    /// The place in this list is what gets stored. Index 1 has to stay the strong filter, because
    /// FilterIndexOf and SetFilter tie it to SATURATION_ACIVATED.
    /// </summary>
    public static readonly IReadOnlyList<(string Title, ColorFilter Filter)> Filters =
    [
        ("As painted", ColorFilter.None),
        ("Strong", ColorFilter.None with { Saturation = 1.35f, Contrast = 1.04f }),
        ("Dream", ColorFilter.Dream),
        ("Old photo", ColorFilter.OldPhoto),
        ("Black and white", ColorFilter.Gray),
    ];

    /// <summary>
    /// 0.02 seconds make 50 steps a second, the fine value makes 60.
    /// </summary>
    private const float UsualPhysicsStepSeconds = 0.02f, FinePhysicsStepSeconds = 1f / 60f;

    public static void Apply(World world, JSONConfig config)
    {
        var graphics = world.Get<Graphics>();
        graphics.FrameLimit = config.TARGET_60_FPS ? 60 : 40;
        graphics.Filter = Filters[FilterIndexOf(config)].Filter;
        FrameCounter.Show(world, config.SHOW_FPS);
        world.Time.PhysicsStepSeconds = config.hasFinePhysics ? FinePhysicsStepSeconds : UsualPhysicsStepSeconds;

        AudioManagerArchive.Instance.Volume = config.BG_VOLUME;
        world.Get<Speaker>().SetVolume("effects", config.EFFECTS_VOLUME);

        Controls.Apply(world.Input, config);
        AllStaticMemberVariable.ALLOW_MUSIC_CHANGE = config.MUSIC_CHANGE;
        AllStaticMemberVariable.PLAY_BACKGROUND_MUSIC = config.playBackgroundMusic;
        AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT = config.reverseCameraMovement;
        // Listed effects get only the world, so they run after the values above have been set.
        foreach (var effect in Doors.All<SettingsEffect>())
        {
            effect.Apply(world);
        }

        FinePeople.Apply(world);
        foreach (var hair in world.All<SpringBone>())
        {
            HairSwing.Apply(hair);
        }
    }

    /// <summary>
    /// The flag wins over the number. Without it the number is clamped to the list: with five
    /// filters a stored 9 gives 4, and -1 gives 0.
    /// </summary>
    public static int FilterIndexOf(JSONConfig config) => config.SATURATION_ACIVATED ? 1 : Math.Clamp(config.COLOR_FILTER, 0, Filters.Count - 1);

    /// <summary>
    /// Sets both fields together so that they agree: 1 gives true and 1, 3 gives false and 3. A
    /// flag left on would hide any other choice.
    /// </summary>
    public static void SetFilter(JSONConfig config, int chosen) => (config.SATURATION_ACIVATED, config.COLOR_FILTER) = (chosen == 1, chosen);

    /// <summary>
    /// What isn't copied here falls back to its default. A new config field that holds progress has
    /// to be added, or a reset loses it.
    /// </summary>
    public static JSONConfig DefaultsWithProgressOf(JSONConfig old) => new()
    {
        learned = old.learned,
        fighting = old.fighting,
        userAgreedToTermsAndPrivacy = old.userAgreedToTermsAndPrivacy,
        LOCALIZATION = old.LOCALIZATION,
        UNLOCKED_CAP = old.UNLOCKED_CAP,
        SCEPTER_13 = old.SCEPTER_13,
        SCEPTER_14 = old.SCEPTER_14,
        AD_WATCHED1 = old.AD_WATCHED1,
        AD_WATCHED2 = old.AD_WATCHED2,
        AD_WATCHED3 = old.AD_WATCHED3,
        AD_WATCHED4 = old.AD_WATCHED4,
        pets = old.pets,
        SCENE_NAME = old.SCENE_NAME,
        pos_x = old.pos_x,
        pos_y = old.pos_y,
        pos_z = old.pos_z,
        rot_x = old.rot_x,
        rot_y = old.rot_y,
        rot_z = old.rot_z,
        players_pos_x = old.players_pos_x,
        players_pos_y = old.players_pos_y,
        players_pos_z = old.players_pos_z,
    };
}
