namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>Limits that the server tunes through the profile; each has a built-in value for a player without one.</summary>
    public static class AISettings
    {
        /// <summary>QZ: seconds after quitting a map after which a watchdog returns to the start scene if the map is still loaded.</summary>
        public static int FORCE_EXIT() => Value("FORCE_EXIT", 7);

        /// <summary>QZ outfit list: with at least this many runes every listed outfit can be worn without buying it.</summary>
        public static int TOTAL_RUNES_AUTO_UNLOCK() => Value("TOTAL_RUNES_AUTO_UNLOCK", 5);

        /// <summary>QZ outfit list: otherwise an outfit not owned is offered for wearing when a draw from 0 up to (not including) this bound is at most 49.</summary>
        public static int AUTO_UNLOCK_CHANCE() => Value("AUTO_UNLOCK_CHANCE", 400);

        /// <summary>Factor on the time windows of the flood filter of remote calls.</summary>
        public static int IGNORE_EXECUTION_LIMIT_TIME() => Value("IGNORE_EXECUTION_LIMIT_TIME", 1);

        /// <summary>Largest distance between two players for a two-player interaction.</summary>
        public static int PLAYERS_RANGE_MUST_BE() => Value("PLAYERS_RANGE_MUST_BE", 10);

        /// <summary>Clicks in the user-generated item list before an advertisement.</summary>
        public static int SHOW_ADS_AFTER_X_CLICKS() => Value("SHOW_ADS_AFTER_X_CLICKS", 7);

        /// <summary>Clicks in the texture shop before an advertisement.</summary>
        public static int SHOW_ADS_SHOPDL_AFTER_X_CLICKS() => Value("SHOW_ADS_SHOPDL_AFTER_X_CLICKS", 30);

        /// <summary>Map builder: price points a player may place per refresh period.</summary>
        public static int B_LIMIT_P_PER_MINUTE() => Value("B_LIMIT_P_PER_MINUTE", 400);

        /// <summary>Map builder: seconds of that refresh period.</summary>
        public static int B_REFRESH_TIME() => Value("B_REFRESH_TIME", 120);

        /// <summary>Map builder: 1 turns the placement budget on.</summary>
        public static int B_RESTRICTION_APPLIED() => Value("B_RESTRICTION_APPLIED", 1);

        /// <summary>Map builder: the budget applies only in rooms with at least this many players.</summary>
        public static int B_R_A_FOR_ROOMS_WITH() => Value("B_R_A_FOR_ROOMS_WITH", 4);

        /// <summary>Non-zero: signed remote calls ask the server for a one-time token and receivers check it.</summary>
        public static int ONE_TIME_JWT() => Value("ONE_TIME_JWT", 1);

        /// <summary>Fast-forward of the world is allowed only while the room has at most this many players.</summary>
        public static int BLOCK_FAST_IN_ROOMS_BIGGER_THAN() => Value("BLOCK_FAST_IN_ROOMS_BIGGER_THAN", 3);

        /// <summary>Map builder: highest price of one object a non-administrator may place.</summary>
        public static int PRICE_LIMIT() => Value("PRICE_LIMIT", 9);

        /// <summary>Seconds per player of the `mapCooldown` timer.</summary>
        public static int COOLDOWN_LIMIT_MULTIPLAYER() => Value("COOLDOWN_LIMIT_MULTIPLAYER", 900);

        /// <summary>Price points of user-generated items a player may wear at once.</summary>
        public static int MAX_EQUIP_LIMIT() => Value("MAX_EQUIP_LIMIT", 200);

        /// <summary>Combinations shown as the limit per saved user-generated item.</summary>
        public static int MAX_COMBINATION_PER_ASSET() => Value("MAX_COMBINATION_PER_ASSET", 5);

        /// <summary>Nodes shown as the limit per combination.</summary>
        public static int MAX_NODES_PER_COMBINATION() => Value("MAX_NODES_PER_COMBINATION", 5);

        /// <summary>Runes needed to lock a user-generated item for review.</summary>
        public static int MIN_RUNE_ASSET_2_0_REVIEW() => Value("MIN_RUNE_ASSET_2_0_REVIEW", 5);

        /// <summary>The statistics reporter reports spammers only in rooms with at least this many players.</summary>
        public static int TRACK_SPAMMER_IN_MIN_ROOM_COUNT() => Value("TRACK_SPAMMER_IN_MIN_ROOM_COUNT", 5);

        /// <summary>1 shows the delete-account button of the settings screen.</summary>
        public static int SHOW_DELETE_ACCOUNT_BUTTON() => Value("SHOW_DELETE_ACCOUNT_BUTTON", 1);

        /// <summary>Read by no feature of this system.</summary>
        public static int EQUIPPED_KOBURA_CALL_OWN_API() => Value("EQUIPPED_KOBURA_CALL_OWN_API", 1);

        /// <summary>1 makes the content catalogue download everything once when it opens.</summary>
        public static int DOWNLOAD_ASSETS_IMMEDIATELLY_ALL() => Value("DOWNLOAD_ASSETS_IMMEDIATELLY_ALL", 0);

        /// <summary>1 selects the lower send and update rates of the multiplayer service in the largest rooms.</summary>
        public static int LOWER_NET_SERIALIZE() => Value("LOWER_NET_SERIALIZE", 0);

        /// <summary>Page size of the texture shop: its list of textures is cut into pages of this many entries.</summary>
        public static int MAX_SHOP_DL_SEPERATOR() => Value("MAX_SHOP_DL_SEPERATOR", 150);

        /// <summary>Floating texts that may show at the same time.</summary>
        public static int MAX_MESSAGES_SHOWING_SAME_TIME() => Value("MAX_MESSAGES_SHOWING_SAME_TIME", 15);

        private static int Value(string name, int fallback) => basicUser?.getAISettingsValue(name, fallback) ?? fallback;
    }
}
