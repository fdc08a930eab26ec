namespace Kobura.Protocol.Social;

public static class ChatStyles
{
    /// <summary>A post of the server that raises the chat level of each player who collects it.</summary>
    public const string Experience = "Collect Chat Experience";

    /// <summary>A post that shows a photo. Its key is the photo's number.</summary>
    public const string Photo = "Check out my Photo Share-Key";

    /// <summary>A post that leads to a card battle, by the battle's key.</summary>
    public const string CardInvite = "TCGv1 - Challenge Invite";

    /// <summary>Background colours of messages. The number in a name is the colour's strength, up to 10.</summary>
    public static IReadOnlyList<string> Backgrounds { get; } =
    [
        "SB_BLUE_0", "SB_BLUE_7", "SB_BLUE_10", "SB_GREEN_1", "SB_GREEN_3", "SB_GREEN_8", "SB_GREEN_10", "SB_GREY_5", "SB_GREY_10", "SB_TOLVANE_10", "SB_ORANGE_5",
        "SB_PINK_1", "SB_PINK_5", "SB_PINK_10", "SB_RED_2", "SB_RED_7", "SB_TEAL_8", "SB_TEAL_10", "SB_WHITE_5", "SB_YELLOW_6", "SB_YELLOW_9",
    ];
}
