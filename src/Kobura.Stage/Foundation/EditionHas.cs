using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Stage;

/// <summary>
/// Features of the running edition: School life (QZ), Tokaze High (KX), Village (VW), Heights (YH), Mysteries (QVR) or Heroes (QEV).
/// </summary>
public static class EditionHas
{
    /// <summary>Small figures with levels, gold, gems, gifts and islands.</summary>
    public static bool SmallFigures => BUILD_VW || BUILD_YH;

    public static bool Mysteries => BUILD_QVR;

    public static bool TokazeStory => BUILD_KX;

    public static bool FooterMenu => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool SchoolTips => BUILD_QUESSA_QZ || BUILD_KX;

    public static bool ClothesForPoints => BUILD_KX;

    public static bool ClothesOnAccount => BUILD_QUESSA_QZ;

    /// <summary>The mermaid's tail and some stickers are locked until the player pays for them with unlock points.</summary>
    public static bool SpecialUnlocks => BUILD_QUESSA_QZ;

    public static bool RuneGates => BUILD_QUESSA_QZ;

    public static bool HeroOutfits => BUILD_QEV;

    public static bool ClonedThings => BUILD_QEV;

    /// <summary>Paint fights against several puppets at once, with blasters that can run empty.</summary>
    public static bool PaintFights => BUILD_QEV;

    public static bool ToolBar => BUILD_KX;

    public static bool GearInHands => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool FlyingWithoutWings => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool DetailedCameraSettings => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool PetEggs => BUILD_QUESSA_QZ;

    public static bool PetShop => BUILD_KX;

    public static bool SchoolCats => BUILD_KX;

    public static bool DragonEggs => BUILD_QUESSA_QZ;

    public static bool WheelOfFortune => BUILD_QUESSA_QZ;

    public static bool ScoreByDays => BUILD_QUESSA_QZ;

    public static bool ScoreByLevel => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool ScoreByLoyalty => BUILD_KX;

    /// <summary>All players see what any player builds.</summary>
    public static bool BuildingForAll => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool OneRoomSize => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool RoomsNamedByPlay => BUILD_KX;

    public static bool StartSongChoice => BUILD_QUESSA_QZ;
}
