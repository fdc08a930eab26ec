namespace Kobura.Stage;

/// <summary>
/// The player's profile, which the server sends at the start. In flags that are texts, "1" means yes. Small avatars are those of the editions VW and
/// YH.
/// </summary>
public sealed partial class BasicUser
{
    public string userName = "";
    public string statusCode = "";
    public int statusMessage = 200;

    /// <summary>"UPDATE_GAME" when this version must be updated.</summary>
    public string latestVersionMsg = "";

    /// <summary>"male" or "female".</summary>
    public string gender = "";

    /// <summary>Whether the e-mail address is confirmed.</summary>
    public string confirmed = "";

    public string user_email = "";

    /// <summary>Whether the account is verified. Some rooms and one map require it.</summary>
    public bool af;

    public string loyalty = "";

    public string loyaltyTotal = "";

    /// <summary>"Admin", "Moderator" or empty.</summary>
    public string user_role = "";

    public long accountNumber;

    public bool serverSendsMail;

    /// <summary>Letter of today's scenario on the paint range.</summary>
    public string SCENARIO = "A";

    public string clan_name = "";

    public string clan_flag_id = "", clan_flag_name = "", clan_flag_date = "";

    public string clan_member_rank = "";

    public string clan_member_approved = "";

    /// <summary>Whether the player can wear what others have painted.</summary>
    public string outfit_plus_plus = "";

    public string clan_abbreviation = "";

    public string rune_1_chat = "", rune_2_story = "", rune_3_shopping = "", rune_4_scan = "", rune_5_addict = "", rune_6_force = "";

    public string global_chat = "";

    public string cooldown_reduction = "";

    public string share_photo = "";

    public string xxl_storage = "";

    public string koburas_stealth = "", koburas_sprint = "", koburas_magic = "";

    /// <summary>Skills to open simple locks and to see how quests are solved.</summary>
    public string ordinary_locks = "", solution_architect = "";

    public string banned_from_chat = "";

    /// <summary>Days since the player's last visit.</summary>
    public string lastTimePlayed = "";

    public string rune_7 = "", rune_8 = "", rune_9 = "", rune_10 = "";

    public string rune_selected = "";

    /// <summary>Icon of the sign beside the name.</summary>
    public string sign = "";

    /// <summary>Colours of the name; empty for the usual ones.</summary>
    public string name_colors = "";

    public string dragon_black = "", dragon_blue = "", dragon_gold = "", dragon_green = "", dragon_red = "", dragon_purple = "";

    public string
        rune11 = "", rune12 = "", rune13 = "", rune14 = "", rune15 = "", rune16 = "", rune17 = "", rune18 = "", rune19 = "",
        rune20 = "", rune21 = "", rune22 = "", rune23 = "", rune24 = "", rune25 = "", rune26 = "", rune27 = "", rune28 = "",
        rune29 = "", rune30 = "", rune31 = "", rune32 = "", rune33 = "", rune34 = "", rune35 = "", rune36 = "", rune37 = "",
        rune38 = "", rune39 = "", rune40 = "", rune41 = "", rune42 = "", rune43 = "", rune44 = "", rune45 = "", rune46 = "",
        rune47 = "", rune48 = "", rune49 = "", rune50 = "", rune51 = "", rune52 = "", rune53 = "", rune54 = "", rune55 = "",
        rune56 = "", rune57 = "", rune58 = "", rune59 = "", rune60 = "";

    public string
        exclusive_unlocked_1 = "", exclusive_unlocked_2 = "", exclusive_unlocked_3 = "",
        exclusive_unlocked_4 = "", exclusive_unlocked_5 = "", exclusive_unlocked_6 = "", exclusive_unlocked_7 = "",
        exclusive_unlocked_8 = "", exclusive_unlocked_9 = "", exclusive_unlocked_10 = "";

    /// <summary>Seconds until each timed reward for a small avatar.</summary>
    public string
        reward_gold = "", reward_gold_big = "", reward_gem = "", reward_gem_big = "", reward_quest = "", reward_spell = "",
        reward_love = "", reward_drink = "", reward_special = "", reward_surprise = "";

    // This game ignores the next five fields.
    public string condition_thirst = "", condition_hunger = "", condition_love = "", condition_fun = "";
    public string userFirstTimeBackup = "";

    public string vw_gold = "", vw_gem = "";

    /// <summary>Experience, and the experience at which the next level begins.</summary>
    public string vw_exp = "", vw_expNext = "";

    public string vw_level = "";

    /// <summary>How many items of each kind a small avatar has.</summary>
    public string vw_quest = "", vw_spell = "", vw_love = "", vw_drink = "", vw_special = "", vw_surprise = "";

    /// <summary>Experience at which the current level began.</summary>
    public string vw_expBefore = "";

    /// <summary>How full the needs of a small avatar are, up to 1000. The server sends only love and fun; the other fields stay empty.</summary>
    public string vw_c_hunger = "", vw_c_thirst = "", vw_c_love = "", vw_c_wc = "", vw_c_fun = "", vw_c_hygiene = "", vw_c_care = "";

    /// <summary>Percent of additional experience for filled needs.</summary>
    public string vw_c_multiplikator = "";

    /// <summary>How many items of the kind "care" a small avatar has.</summary>
    public string vw_care = "";

    /// <summary>How much is missing until each need is full.</summary>
    public string vw_s_hunger = "", vw_s_thirst = "", vw_s_love = "", vw_s_wc = "", vw_s_fun = "", vw_s_hygiene = "", vw_s_care = "";

    public string qev_outfit_base64 = "";

    public CustomJWT jwtCustom = new();

    /// <summary>How often moderators have refused a creation of the player; empty for never.</summary>
    public string strikeInfo = "";

    /// <summary>"3" for an account without adverts.</summary>
    public string adType = "1";

    public string vw_outfit_unlocked_1 = "", vw_outfit_unlocked_2 = "";

    /// <summary>1 sets <see cref="AllStaticMemberVariable.TRICK_IS_ACTIVATED"/>.</summary>
    public int tIos;

    // This game ignores the next five fields.
    public string master_version = "0";
    public int connect_to_master;
    public int vw_connect_to_android_forcefully;
    public int vw_no_admin_but_connect_to_android;
    public string vw_connect_to_android_v = "25";

    public string
        vw_outfit_unlocked_3 = "", vw_outfit_unlocked_4 = "", vw_outfit_unlocked_5 = "", vw_outfit_unlocked_6 = "",
        vw_outfit_unlocked_7 = "", vw_outfit_unlocked_8 = "", vw_outfit_unlocked_9 = "", vw_outfit_unlocked_10 = "";

    /// <summary>Highest difficulty of a beaten wave on each map; 0 for none. Only map 2 has waves.</summary>
    public int
        vw_highest_difficulty_map_2, vw_highest_difficulty_map_3, vw_highest_difficulty_map_4,
        vw_highest_difficulty_map_5, vw_highest_difficulty_map_6;

    /// <summary>How often the player has enlarged the bag.</summary>
    public int vw_inventory_capacity;

    /// <summary>How often the player has bought another special blow, longer combinations, longer special blows and a faster gauge.</summary>
    public int vw_limit_skills, vw_limit_stack, vw_limit_duration, vw_limit_faster;

    /// <summary>How often the player has bought a higher chance for lucky hits.</summary>
    public int vw_critical_chance;

    /// <summary>Percentage points that each purchase adds to the chance for lucky hits.</summary>
    public int vw_critical_chance_multi = 3;

    /// <summary>How often the player has bought more damage for lucky hits.</summary>
    public long vw_critical_damage;

    /// <summary>Damage that each purchase adds to lucky hits.</summary>
    public long vw_critical_damage_multi = 50;

    /// <summary>How often the player has bought more damage for all hits.</summary>
    public long vw_base_damage;

    /// <summary>Damage that each purchase adds to all hits.</summary>
    public long vw_base_damage_mutli = 100;

    /// <summary>How often the player has bought armour.</summary>
    public int vw_armor;

    /// <summary>Points that each purchase takes off the damage of a hit.</summary>
    public int vw_armor_multi = 7;

    public List<AISettings> aiSettings = [];

    public List<EggPet> eggPets = [];

    public List<ZombieLife> zombieLifes = [];

    public int isNoob = 1;
}
