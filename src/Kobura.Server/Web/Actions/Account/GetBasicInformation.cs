/*
 * Sends the profile that Profiles.Welcome returns as bare values without names, so a reader can
 * tell them apart only by their position in Order.
 */
using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>The profile as a row of fields. Reply: OK† and the values of <see cref="Order"/>, empty where there is none.</summary>
public sealed class GetBasicInformation(Profiles profiles) : WebAction
{
    /// <summary>
    /// Moving or removing an entry shifts all values behind it. The "" entries hold a place that is
    /// sent empty.
    /// </summary>
    private static readonly string[] Order =
    [
        "userName", "gender", "confirmed", "user_email", "loyalty", "loyaltyTotal", "user_role",
        "clan_name", "clan_flag_id", "clan_flag_name", "clan_flag_date", "clan_member_rank", "clan_member_approved",
        "", "", "", "clan_abbreviation",
        "rune_1_chat", "rune_2_story", "rune_3_shopping", "rune_4_scan", "rune_5_addict", "rune_6_force",
        "global_chat", "cooldown_reduction", "share_photo", "xxl_storage", "",
        "koburas_stealth", "koburas_sprint", "", "koburas_magic", "banned_from_chat",
        "vw_connect_to_android_forcefully", "vw_connect_to_android_v", "connect_to_master", "master_version",
    ];

    public override async Task<string> Run(Ask ask)
    {
        var profile = await profiles.Welcome(ask.Player, ask);
        // A missing name and a null value both become "", which keeps the later fields in place.
        return Reply.Ok(Order.Select(name => profile.GetValueOrDefault(name)?.ToString() ?? ""));
    }
}
