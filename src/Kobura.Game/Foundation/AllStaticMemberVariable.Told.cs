namespace Kobura.Game.Foundation;

// Numbers that the games in a room tell each other: never change one.
public static partial class AllStaticMemberVariable
{
    /// <summary>How far an invitation to a hug, a high five, a gift or a walk hand in hand has come.</summary>
    public enum INVITATION
    {
        SEND_INVITATION,
        ACCEPTED,
        REFUSED,
        CANCELLED,
        FAILED,
    }

    /// <summary>What happens to a map made of blocks.</summary>
    public enum VOXEL_TYPE
    {
        BUILD,
        DESTROY,
        HOST_NEW_MAP,
    }

    /// <summary>Who gets on or off a slide.</summary>
    public enum InterAction
    {
        None,
        PlayerEnteredSlide,
        PlayerExitSlide,
    }

    /// <summary>Who gets on or off a mount, and on which of its seats: one on a horse, eight on a centipede, two on a dragon.</summary>
    public enum InterHorseCentipedeMore
    {
        None,
        PlayerEnteredHorse,
        PlayerExitHorse,
        PlayerEnteredCentipede,
        PlayerExitCentipede,
        PlayerEnteredDragon,
        PlayerExitDragon,
        PUT_SLOT_1,
        C_PUT_SLOT_1,
        C_PUT_SLOT_2,
        C_PUT_SLOT_3,
        C_PUT_SLOT_4,
        C_PUT_SLOT_5,
        C_PUT_SLOT_6,
        C_PUT_SLOT_7,
        C_PUT_SLOT_8,
        D_PUT_SLOT_1,
        D_PUT_SLOT_2,
    }

    /// <summary>Coats of mounts.</summary>
    public enum InterHorseCentipedeTexture
    {
        Black,
        White,
        Brown,
        Green,
        Palomino,
        Pink,
        Purple,
        Blue,
        Red,
        Yellow,
        Teal,
        CentipedeOrange,
        CentipedeGreen,
        CentipedePurple,
        CentipedeBlue,
        CentipedeYellow,
        CentipedeRed,
        DragonBlack,
        DragonBlue,
        DragonGold,
        DragonGreen,
        DragonRed,
        DragonPurple,
    }
}
