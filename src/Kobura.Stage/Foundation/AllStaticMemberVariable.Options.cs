/*
 * Holds switches for camera and music; StartOptions turns on the two for music and leaves
 * REVERSE_CAMERA_MOVEMENT as it is.
 */
namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static bool REVERSE_CAMERA_MOVEMENT, PLAY_BACKGROUND_MUSIC, ALLOW_MUSIC_CHANGE;

    private static void StartOptions() =>
        PLAY_BACKGROUND_MUSIC = ALLOW_MUSIC_CHANGE = true;
}
