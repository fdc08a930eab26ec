/*
 * Adds the clan of a player to the profile, also while the request to join is still waiting. A
 * player without either gets no clan fields.
 */
using System.Globalization;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Web;

namespace Kobura.Server.Social.Clans;

internal sealed class ClanFields(ClanBook clans) : IProfilePart
{
    public async Task AddTo(Dictionary<string, object> profile, Player player, string edition)
    {
        if (await clans.MembershipOf(player.Id) is { } own)
        {
            // Flags are numbered from 1, so flag 1 is item 0 of the list.
            var flag = Flags.All[own.Clan.Flag - 1];
            profile["clan_name"] = own.Clan.Name;
            profile["clan_abbreviation"] = own.Clan.ShortName;
            (profile["clan_flag_id"], profile["clan_flag_name"], profile["clan_flag_date"]) = (own.Clan.Flag.ToString(CultureInfo.InvariantCulture), flag.FlagName, flag.FlagDate);
            // A president by inheritance may still have a lower rank stored.
            profile["clan_member_rank"] = ClanRanks.Names[await clans.IsPresident(own) ? ClanRanks.President : own.Rank];
            profile["clan_member_approved"] = own.IsApproved ? "1" : "0";
        }
    }
}
