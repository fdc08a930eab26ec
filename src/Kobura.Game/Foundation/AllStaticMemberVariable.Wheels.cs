using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    private const int SlotsForPhotos = 17;

    /// <summary>The slots of the wheel of fortune, as the server sent them.</summary>
    public static List<Wheel> wheels = [];

    public static int wheelsUnlocked() => wheels.Count(static w => w.Val);

    public static bool isWheelUnlocked(int pos) => wheels.Exists(w => w.Pos == pos && w.Val);

    /// <summary>Whether the feature of that name was won.</summary>
    public static bool isWheelUnlocked(string alias) => wheels.Exists(w => w.Alias == alias);

    public static void updateWheel(int pos)
    {
        foreach (var wheel in wheels.Where(w => w.Pos == pos))
        {
            wheel.Val = true;
        }
    }

    /// <summary>In edition QZ photos are shared by who has played often and won most of the wheel.</summary>
    public static bool hasAISharePhotoUnlocked() =>
        BUILD_QUESSA_QZ && wheelsUnlocked() >= SlotsForPhotos && SaveGame.Instance.newJSON.jsonAI.rawPlayStreakRecord > 1;

    public static bool HAS_SKILLS_TO_ENTER_SHARE_PHOTO_AREA() =>
        BUILD_QEV
        || (BUILD_VW_or_YH_or_QVR
            ? basicUser?.isLevelHighEnough() == true
            : hasAISharePhotoUnlocked() || (SKILLS.SHARE_PHOTO_SKILL && PLAYER_LOYALTY_TOTAL_COLLECTED > 15));

    /// <summary>The stars beside a name in chats.</summary>
    public static int getStarts() => BUILD_VW_or_YH_or_QVR_or_QEV ? basicUser?.getLevel() ?? 0 : RUNES.TOTAL_RUNES;

    public static bool HAS_ACCOMPLISHED_MISSION(string id) => ACCOMPLISHED_MISSIONS?.Contains(id) == true;

    /// <summary>A slot of the wheel: its number from 1, whether it was won, and the feature that it then unlocks.</summary>
    public sealed class Wheel(int pos, bool val)
    {
        public int Pos { get; } = pos;

        public bool Val { get; set; } = val;

        public string Alias => (Val, Pos) switch
        {
            (true, 24) => "LASER_COLOR",
            (true, 27) => "EXTRA_BULLET_AF",
            _ => "NONE",
        };
    }
}
