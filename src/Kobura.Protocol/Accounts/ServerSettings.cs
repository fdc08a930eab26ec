using System.Runtime.CompilerServices;

namespace Kobura.Protocol.Accounts;

/// <summary>
/// Numbers that the owner of a server sets in "content/server/settings.txt". The server goes by them itself, and each game hears them
/// with its player's profile.
/// </summary>
/// <param name="find">The owner's value for a name, or the usual one that comes with it.</param>
public sealed class ServerSettings(Func<string, int, int> find)
{
    /// <summary>The heaviest part of things to wear; administrators take any.</summary>
    public int PRICE_LIMIT() => Of(9);

    /// <summary>1 limits the weight that a player can place for others in a period.</summary>
    public int B_RESTRICTION_APPLIED() => Of(1);

    /// <summary>Weight that one player can place in that period.</summary>
    public int B_LIMIT_P_PER_MINUTE() => Of(400);

    /// <summary>Seconds of that period.</summary>
    public int B_REFRESH_TIME() => Of(120);

    /// <summary>Players in a room from which on the limit applies.</summary>
    public int B_R_A_FOR_ROOMS_WITH() => Of(4);

    /// <summary>Runes with which a player can wear all clothes of edition QZ.</summary>
    public int TOTAL_RUNES_AUTO_UNLOCK() => Of(5);

    /// <summary>Size of the draw that opens locked clothes for a while: a number from 0 to below this is drawn, and up to 49 opens a piece.</summary>
    public int AUTO_UNLOCK_CHANCE() => Of(400);

    /// <summary>Most players of a room in which time can run faster.</summary>
    public int BLOCK_FAST_IN_ROOMS_BIGGER_THAN() => Of(3);

    /// <summary>Metres between two players beyond which they can't start anything together.</summary>
    public int PLAYERS_RANGE_MUST_BE() => Of(10);

    /// <summary>Runes that a player needs to hand in a handmade thing.</summary>
    public int MIN_RUNE_ASSET_2_0_REVIEW() => Of(5);

    /// <summary>Ways to wear one handmade thing.</summary>
    public int MAX_COMBINATION_PER_ASSET() => Of(5);

    /// <summary>Places in one such way.</summary>
    public int MAX_NODES_PER_COMBINATION() => Of(5);

    /// <summary>Weight of the handmade things that somebody may wear at once.</summary>
    public int MAX_EQUIP_LIMIT() => Of(200);

    /// <summary>Pages of handmade things between two breaks.</summary>
    public int SHOW_ADS_AFTER_X_CLICKS() => Of(7);

    /// <summary>Steps through the list of paintings between two breaks.</summary>
    public int SHOW_ADS_SHOPDL_AFTER_X_CLICKS() => Of(30);

    /// <summary>1 shows the button with which players delete their account.</summary>
    public int SHOW_DELETE_ACCOUNT_BUTTON() => Of(1);

    /// <summary>Players from which on a room's games report floods.</summary>
    public int TRACK_SPAMMER_IN_MIN_ROOM_COUNT() => Of(5);

    /// <summary>Texts of one kind that rise over a map at the same time.</summary>
    public int MAX_MESSAGES_SHOWING_SAME_TIME() => Of(15);

    /// <summary>Seconds for which such a text counts.</summary>
    public int IGNORE_EXECUTION_LIMIT_TIME() => Of(1);

    /// <summary>Seconds after which a map that doesn't end is left at once.</summary>
    public int FORCE_EXIT() => Of(7);

    /// <summary>1 fetches all movements as soon as a player opens their list.</summary>
    public int DOWNLOAD_ASSETS_IMMEDIATELLY_ALL() => Of(0);

    private int Of(int usual, [CallerMemberName] string name = "") => find(name, usual);
}
