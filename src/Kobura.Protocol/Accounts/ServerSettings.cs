using System.Runtime.CompilerServices;

namespace Kobura.Protocol.Accounts;

/// <summary>Numbers that a server reads from "content/server/settings.txt". Each game gets them with the player's profile.</summary>
public sealed class ServerSettings(Func<string, int, int> find)
{
    /// <summary>Most weight of one part of a handmade thing. Administrators have no limit.</summary>
    public int PRICE_LIMIT() => Of(9);

    /// <summary>Whether <see cref="B_LIMIT_P_PER_MINUTE"/> applies: 1 for yes, 0 for no.</summary>
    public int B_RESTRICTION_APPLIED() => Of(1);

    /// <summary>Most weight of the things that one player can place in <see cref="B_REFRESH_TIME"/> seconds.</summary>
    public int B_LIMIT_P_PER_MINUTE() => Of(400);

    /// <summary>Seconds after which the weight of a player's placed things counts from 0 again.</summary>
    public int B_REFRESH_TIME() => Of(120);

    /// <summary>In rooms with fewer players, <see cref="B_LIMIT_P_PER_MINUTE"/> doesn't apply.</summary>
    public int B_R_A_FOR_ROOMS_WITH() => Of(4);

    /// <summary>Number of runes from which players in edition QZ needn't own clothes to wear them.</summary>
    public int TOTAL_RUNES_AUTO_UNLOCK() => Of(5);

    /// <summary>50 divided by this number is the chance that a player can wear a piece of clothing for now without owning it.</summary>
    public int AUTO_UNLOCK_CHANCE() => Of(400);

    /// <summary>Most players in a room where time can run faster.</summary>
    public int BLOCK_FAST_IN_ROOMS_BIGGER_THAN() => Of(3);

    /// <summary>Most whole metres between two players who start something together.</summary>
    public int PLAYERS_RANGE_MUST_BE() => Of(10);

    /// <summary>Runes that a player needs to hand in a handmade thing.</summary>
    public int MIN_RUNE_ASSET_2_0_REVIEW() => Of(5);

    /// <summary>Most ways to wear one handmade thing.</summary>
    public int MAX_COMBINATION_PER_ASSET() => Of(5);

    /// <summary>Most places in one way to wear a handmade thing.</summary>
    public int MAX_NODES_PER_COMBINATION() => Of(5);

    /// <summary>Most weight of the handmade things that a player wears at once.</summary>
    public int MAX_EQUIP_LIMIT() => Of(200);

    /// <summary>Pages of handmade things that a player turns until an advert may come.</summary>
    public int SHOW_ADS_AFTER_X_CLICKS() => Of(7);

    /// <summary>Steps through the list of paintings until an advert may come.</summary>
    public int SHOW_ADS_SHOPDL_AFTER_X_CLICKS() => Of(30);

    public int SHOW_DELETE_ACCOUNT_BUTTON() => Of(1);

    /// <summary>In rooms with at least this number of players, games report each placed thing to the server.</summary>
    public int TRACK_SPAMMER_IN_MIN_ROOM_COUNT() => Of(5);

    /// <summary>While there are more than this number of recent texts of one kind, the map shows no further one.</summary>
    public int MAX_MESSAGES_SHOWING_SAME_TIME() => Of(15);

    /// <summary>Seconds for which a text counts as recent for <see cref="MAX_MESSAGES_SHOWING_SAME_TIME"/>.</summary>
    public int IGNORE_EXECUTION_LIMIT_TIME() => Of(1);

    /// <summary>Seconds after which a map that doesn't close is left by force.</summary>
    public int FORCE_EXIT() => Of(7);

    /// <summary>Whether opening the list of movements downloads all of them: 1 for yes, 0 for no.</summary>
    public int DOWNLOAD_ASSETS_IMMEDIATELLY_ALL() => Of(0);

    private int Of(int usual, [CallerMemberName] string name = "") => find(name, usual);
}
