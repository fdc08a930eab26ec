/*
 * Keeps the player's unlocked skills and dragons as static flags in two holders. Each holder
 * passes its own type to GameState.SetStartValues in its static constructor, which runs before the
 * first use of the holder's fields or methods.
 */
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
            // The cooldown and photo skills are not set here; only the global chat is granted
            // whatever the edition.
            GLOBAL_CHAT = true;
            KOBURAS_STEALTH_UNLOCKED = KOBURAS_SPRINT_UNLOCKED = KOBURAS_MAGIC_UNLOCKED = DEPLOY_FOR_AMAZON || BUILD_VW_or_QZ;
        }
    }

    [GameStateHolder]
    public static class DRAGONS
    {
        public static bool
            mermaid, stickers, longStatus, dragon_black, dragon_blue, dragon_gold, dragon_green, dragon_red, dragon_purple;

        static DRAGONS() => GameState.SetStartValues(typeof(DRAGONS));

        /// <summary>
        /// Counts the six colours only: with dragon_black, dragon_red and mermaid set the result is
        /// 2.
        /// </summary>
        public static int getDragonsCount() =>
            new[] { dragon_black, dragon_blue, dragon_gold, dragon_green, dragon_red, dragon_purple }.Count(static d => d);
    }
}
