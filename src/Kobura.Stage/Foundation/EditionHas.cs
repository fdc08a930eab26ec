using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Stage;

/// <summary>
/// Features of the running edition: School life (QZ), Tokaze High (KX), Village (VW), Heights (YH), Mysteries (QVR) or Heroes (QEV).
/// </summary>
public static class EditionHas
{
    /// <summary>Small figures with levels, gold, gems, gifts and islands.</summary>
    public static bool SmallFigures => BUILD_VW || BUILD_YH;

    /// <summary>The detective story in the Willow Wing.</summary>
    public static bool Mysteries => BUILD_QVR;

    public static bool TokazeStory => BUILD_KX;

    /// <summary>The large buttons at the foot of the start menu.</summary>
    public static bool FooterMenu => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool SchoolTips => BUILD_QUESSA_QZ || BUILD_KX;

    /// <summary>Clothes that cost loyalty points or need an accomplished quest.</summary>
    public static bool ClothesForPoints => BUILD_KX;

    /// <summary>Clothes that are free but stored with the account.</summary>
    public static bool ClothesOnAccount => BUILD_QUESSA_QZ;

    /// <summary>The mermaid's tail and some stickers are locked until the player pays for them with unlock points.</summary>
    public static bool SpecialUnlocks => BUILD_QUESSA_QZ;

    /// <summary>Pages and things that open with runes.</summary>
    public static bool RuneGates => BUILD_QUESSA_QZ;

    /// <summary>Outfits of heroes, which are downloaded. Each material of such an outfit can have its own painting.</summary>
    public static bool HeroOutfits => BUILD_QEV;

    public static bool ClonedThings => BUILD_QEV;

    /// <summary>Paint fights against several puppets at once, with blasters that can run empty.</summary>
    public static bool PaintFights => BUILD_QEV;

    /// <summary>A bar for the tools that were found.</summary>
    public static bool ToolBar => BUILD_KX;

    public static bool GearInHands => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool FlyingWithoutWings => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool DetailedCameraSettings => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool PetEggs => BUILD_QUESSA_QZ;

    public static bool PetShop => BUILD_KX;

    public static bool SchoolCats => BUILD_KX;

    /// <summary>Dragons are earned by finding their eggs.</summary>
    public static bool DragonEggs => BUILD_QUESSA_QZ;

    public static bool WheelOfFortune => BUILD_QUESSA_QZ;

    /// <summary>Scores by days played and runes.</summary>
    public static bool ScoreByDays => BUILD_QUESSA_QZ;

    public static bool ScoreByLevel => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    /// <summary>Scores by loyalty points and discoveries.</summary>
    public static bool ScoreByLoyalty => BUILD_KX;

    /// <summary>All players see what any player builds.</summary>
    public static bool BuildingForAll => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool OneRoomSize => BUILD_VW || BUILD_YH || BUILD_QVR || BUILD_QEV;

    public static bool RoomsNamedByPlay => BUILD_KX;

    public static bool StartSongChoice => BUILD_QUESSA_QZ;
}
