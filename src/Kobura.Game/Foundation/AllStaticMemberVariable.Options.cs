/*
 * Holds option switches, of which StartOptions turns on three and leaves the reversed camera and
 * blast sharing untouched.
 */
using Kobura.Engine;

namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    public static bool APPLY_HAIR_PHYSICS, REVERSE_CAMERA_MOVEMENT, DISABLED_E_BLAST_SHARING, PLAY_BACKGROUND_MUSIC, ALLOW_MUSIC_CHANGE;

    private static void StartOptions() =>
        APPLY_HAIR_PHYSICS = PLAY_BACKGROUND_MUSIC = ALLOW_MUSIC_CHANGE = true;
}
