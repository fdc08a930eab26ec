/*
 * Translates the outcome of a clan request into the reply text, a status word followed by a
 * message for the player. CreateClan and JoinClan share it and pass their own success message.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

internal static class ClanWords
{
    /// <summary>
    /// The success text is used only for None. Any value without its own case is answered as a clan
    /// that does not exist.
    /// </summary>
    public static string ToReply(this ClanRefusal refusal, Player who, string success) => refusal switch
    {
        ClanRefusal.None => Reply.Ok(success),
        ClanRefusal.NameTaken => Reply.Fields("CLAN NAME ALRADY EXISTS", "Clan name already exists"),
        ClanRefusal.ShortNameTaken => Reply.Fields("CLAN ABBREVIATION ALRADY EXISTS", "Clan abbreviation already exists"),
        ClanRefusal.BadNames => Reply.Fields("DOUBLE-CHECK YOUR CLAN NAMES", "Double-check your clan names"),
        ClanRefusal.TooPoor => Reply.Fields("NOT ENOUGH LOYALTY", $"Not enough Loyalty. You have {who.Loyalty}, and {NextLoyalty(who)}"),
        ClanRefusal.IsMember => Reply.Fields("YOU ARE MEMBER OF A CLAN ALREADY", "You are a member of a Clan already"),
        ClanRefusal.IsPresident => Reply.Fields("YOU ARE ALREADY PRESIDENT OF A CLAN", "You are already President of a Clan"),
        ClanRefusal.Full => Reply.Fields("CLAN LIMIT REACHED", "This Clan is full"),
        _ => Reply.Fields("CLAN DOES NOT EXISTS", "Clan does not exist"),
    };

    /// <summary>
    /// Ends the TooPoor sentence. Minutes are rounded up, so 61 seconds left reads as 2 minutes;
    /// with no next claim or no time left, the player is pointed to Welcome.
    /// </summary>
    private static string NextLoyalty(Player who) => LoyaltyClaim.NextOf(who) is { TimeLeft: { Ticks: > 0 } left } next
        ? $"{next.Amount} more come in {Math.Ceiling(left.TotalMinutes)} minutes" : "more wait for you in Welcome";
}
