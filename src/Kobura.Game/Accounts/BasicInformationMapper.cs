/*
 * Spreads a profile over the static fields that the rest of the game reads. TakeEarned must come
 * first, since it compares the profile's name with MP_PLAYERS_USER_NAME to notice a change of
 * account. Rights, extras, worn scepters and clan follow, then the new name is set and the token
 * is written. Flags arrive as text, where "1" means yes.
 */
using System.Globalization;
using Kobura.Game.Economy;
using Kobura.Game.Social;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Saves;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Accounts;

/// <summary>Copies a fresh profile into the global state and keeps the account in the save game.</summary>
public static class BasicInformationMapper
{
    private const int LeastScepterRunes = 9;

    private const int CollectorsLeftScepter = 6, CollectorsRightScepter = 7;

    private const int NoLeftScepter = 48, NoRightScepter = 49;

    public static void mapBasicUser(BasicUser p)
    {
        TakeEarned(p);
        var save = SaveGame.Instance;
        Acquaintances.Instance.Load();
        eggPets = p.eggPets;
        AD_TYPE = p.adType;
        if (NOT_KX)
        {
            p.sortItByName();
            MP_CLASS.MP_LAST_TIME_PLAYED = p.lastTimePlayed;
            MapDragons(p);
            TRICK_IS_ACTIVATED = p.tIos == 1;
        }

        MapRights(p);
        MapExtras(p);
        OUTFIT_PLUS_PLUS_UNLOCKED = DEPLOY_FOR_AMAZON || BUILD_QUESSA_QZ || p.outfit_plus_plus == "1";
        // Needs the runes of this profile, which TakeEarned has already set.
        TakeUnearnedScepters(save.getKoburasEquipment());
        MapClan(p, p.clan_member_approved == "1");
        // Set after TakeEarned has compared the old name. The token then takes this name and the
        // loyalty values read above.
        MP_PLAYERS_USER_NAME = p.userName;
        save.createToken(p.userName, PLAYER_LOYALTY, PLAYER_LOYALTY_TOTAL_COLLECTED);
    }

    /// <summary>Must be called while the name of the previous account is still set.</summary>
    public static void TakeEarned(BasicUser p)
    {
        if (p.userName != MP_PLAYERS_USER_NAME)
        {
            ForgetPreviousAccount();
        }

        PLAYER_LOYALTY = Number(p.loyalty);
        PLAYER_LOYALTY_TOTAL_COLLECTED = Number(p.loyaltyTotal);
        (Runes.SelectedSign, Runes.SelectedSignIcon) = (Number(p.rune_selected), p.sign);
        // Colors that can't be read give the usual ones.
        NameTag.OwnColors = NameColors.Read(p.name_colors) ?? NameColors.Usual;
        MapRunes(p);
        Skills.Take(p);
    }

    /// <summary>
    /// Needed because the mapping of runes and dragons only ever adds. Without this reset, the next
    /// account would keep what the previous one owned.
    /// </summary>
    private static void ForgetPreviousAccount()
    {
        foreach (var holder in (ReadOnlySpan<Type>)[typeof(Skills), typeof(Runes), typeof(Wheels), typeof(DRAGONS)])
        {
            GameState.SetStartValues(holder);
        }

        ACCOMPLISHED_MISSIONS = [];
    }

    /// <summary>
    /// Someone whose membership is not approved gets empty texts, which also clears the values of a
    /// former clan.
    /// </summary>
    private static void MapClan(BasicUser p, bool isMember)
    {
        MP_CLASS.MP_CLAN_NAME = isMember ? p.clan_name : "";
        MP_CLASS.MP_CLAN_ABBREVIATION = isMember ? p.clan_abbreviation : "";
        MP_CLASS.MP_CLAN_MEMBER_RANK = isMember ? p.clan_member_rank : "";
        MP_CLASS.MP_CLAN_FLAG_DIRECOTRY_NAME = isMember ? ClanFlags.getFileName(p.clan_flag_id, p.clan_flag_name, p.clan_flag_date) : "";
    }

    private static void MapRights(BasicUser p)
    {
        IS_ADMIN = p.user_role == "Admin";
        IS_MOD = p.user_role == "Moderator";
        // Moderators are not included, so they still see adverts unless BUILD_QVR is set.
        IS_ADFREE = BUILD_QVR || p.user_role is "Admin" or "AdFree";
    }

    private static void TakeUnearnedScepters(EquippedKobura worn)
    {
        // With 8 runes in total, a left scepter 6 becomes 48 and a right scepter 7 becomes 49;
        // with 9 both stay. Other scepters are not touched.
        if (EditionHas.RuneGates && Runes.Total < LeastScepterRunes)
        {
            worn.SCEPTER_L = worn.SCEPTER_L == CollectorsLeftScepter ? NoLeftScepter : worn.SCEPTER_L;
            worn.SCEPTER_R = worn.SCEPTER_R == CollectorsRightScepter ? NoRightScepter : worn.SCEPTER_R;
        }
    }

    private static void MapExtras(BasicUser p)
    {
        // These two are assigned, so a profile without them takes them away. The flags below use
        // "|=" and stay set once they are true.
        var config = SaveGame.Instance.newJSON.jsonConfig;
        (config.SCEPTER_13, config.SCEPTER_14) = (p.exclusive_unlocked_2 == "1", p.exclusive_unlocked_3 == "1");
        DRAGONS.mermaid |= p.exclusive_unlocked_4 == "1";
        DRAGONS.stickers |= p.exclusive_unlocked_5 == "1";
        DRAGONS.longStatus |= p.exclusive_unlocked_6 == "1";
    }

    private static void MapDragons(BasicUser p)
    {
        // A profile that lacks a dragon doesn't remove one that is already set; that happens when
        // another account is taken on.
        DRAGONS.dragon_black |= p.dragon_black == "1";
        DRAGONS.dragon_blue |= p.dragon_blue == "1";
        DRAGONS.dragon_gold |= p.dragon_gold == "1";
        DRAGONS.dragon_green |= p.dragon_green == "1";
        DRAGONS.dragon_red |= p.dragon_red == "1";
        DRAGONS.dragon_purple |= p.dragon_purple == "1";
    }

    private static void MapRunes(BasicUser p)
    {
        // The first six runes have fields of their own, so rune 1 is read from index 0. From rune
        // 7 on, RuneFlag looks them up by number.
        string[] first = [p.rune_1_chat, p.rune_2_story, p.rune_3_shopping, p.rune_4_scan, p.rune_5_addict, p.rune_6_force];
        for (int rune = 1; rune <= Runes.CountInEdition; rune++)
        {
            if ((rune <= 6 ? first[rune - 1] : p.RuneFlag(rune)) == "1")
            {
                Runes.Set(rune, owned: true);
            }
        }
    }

    /// <summary>
    /// Null, text that is no whole number and values too large for an int all give 0.
    /// </summary>
    private static int Number(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int n) ? n : 0;
}
