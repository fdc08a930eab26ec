namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>Limits that the server tunes through the profile; each has a built-in value for a player without one.</summary>
    public static class AISettings
    {
        /// <summary>QZ: seconds after quitting a map after which a watchdog returns to the start scene if the map is still loaded.</summary>
        public static int FORCE_EXIT() => Value("FORCE_EXIT", 7);

        /// <summary>Factor on the time windows of the flood filter of remote calls.</summary>
        public static int IGNORE_EXECUTION_LIMIT_TIME() => Value("IGNORE_EXECUTION_LIMIT_TIME", 1);

        /// <summary>Map builder: highest price of one object a non-administrator may place.</summary>
        public static int PRICE_LIMIT() => Value("PRICE_LIMIT", 9);

        /// <summary>Shapes of handmade things that somebody may wear at once.</summary>
        public static int MAX_EQUIP_LIMIT() => Value("MAX_EQUIP_LIMIT", 200);

        /// <summary>Seconds per player of the `mapCooldown` timer.</summary>
        public static int COOLDOWN_LIMIT_MULTIPLAYER() => Value("COOLDOWN_LIMIT_MULTIPLAYER", 900);

        /// <summary>The statistics reporter reports spammers only in rooms with at least this many players.</summary>
        public static int TRACK_SPAMMER_IN_MIN_ROOM_COUNT() => Value("TRACK_SPAMMER_IN_MIN_ROOM_COUNT", 5);

        /// <summary>1 shows the delete-account button of the settings screen.</summary>
        public static int SHOW_DELETE_ACCOUNT_BUTTON() => Value("SHOW_DELETE_ACCOUNT_BUTTON", 1);

        /// <summary>Floating texts that may show at the same time.</summary>
        public static int MAX_MESSAGES_SHOWING_SAME_TIME() => Value("MAX_MESSAGES_SHOWING_SAME_TIME", 15);

        private static int Value(string name, int fallback) => basicUser?.getAISettingsValue(name, fallback) ?? fallback;
    }
}
