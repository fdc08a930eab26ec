namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>Unlocked skills.</summary>
    [GameStateHolder]
    public static class SKILLS
    {
        public static bool
            GLOBAL_CHAT, COOLDOWN_REDUCTION, SHARE_PHOTO_SKILL, SHARE_PHOTO_XXL_STORAGE,
            KOBURAS_STEALTH_UNLOCKED, KOBURAS_SPRINT_UNLOCKED, KOBURAS_MAGIC_UNLOCKED;

        static SKILLS() => GameState.SetStartValues(typeof(SKILLS));

        private static void StartValues()
        {
            GLOBAL_CHAT = true;
            KOBURAS_STEALTH_UNLOCKED = KOBURAS_SPRINT_UNLOCKED = KOBURAS_MAGIC_UNLOCKED = DEPLOY_FOR_AMAZON || BUILD_VW_or_QZ;
        }
    }

    /// <summary>How near girls come to what they walk to, in metres.</summary>
    public static class NPC_STATS
    {
        public const float NAV_MESH_AGENT_STOPPING_DISTANCE_DEFAULT = 0.65f;
        public const float NAV_MESH_AGENT_STOPPING_DISTANCE_MID = 2.35f;
        public const float NAV_MESH_AGENT_STOPPING_DISTANCE_FAR = 3.95f;
    }

    /// <summary>Runes owned, by number from 1 to 50.</summary>
    [GameStateHolder]
    public static class RUNES
    {
        public const int TOTAL_RUNES_LIMIT = 66;
        private const int Known = 50;
        public static int RUNES_SELECTED, TOTAL_RUNES;
        private static readonly bool[] Owned = new bool[Known + 1];

        static RUNES() => GameState.SetStartValues(typeof(RUNES));

        public static bool Has(int rune) => rune is >= 1 and <= Known && Owned[rune];

        public static void Set(int rune, bool owned) => Owned[rune] = owned;

        private static void StartValues() => Array.Clear(Owned);
    }

    [GameStateHolder]
    public static class DRAGONS
    {
        public static bool
            mermaid, stickers, longStatus, dragon_black, dragon_blue, dragon_gold, dragon_green, dragon_red, dragon_purple;

        static DRAGONS() => GameState.SetStartValues(typeof(DRAGONS));

        public static int getDragonsCount() =>
            new[] { dragon_black, dragon_blue, dragon_gold, dragon_green, dragon_red, dragon_purple }.Count(static d => d);
    }

    [GameStateHolder]
    public static class Secrets
    {
        public static bool CAPE;

        static Secrets() => GameState.SetStartValues(typeof(Secrets));
    }
}
