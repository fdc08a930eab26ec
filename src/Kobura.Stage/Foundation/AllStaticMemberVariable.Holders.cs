/*
 * Keeps a group of flags that get their start values when the class is first used.
 */
namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    [GameStateHolder]
    public static class DRAGONS
    {
        public static bool
            mermaid, stickers, longStatus, dragon_black, dragon_blue, dragon_gold, dragon_green, dragon_red, dragon_purple;

        static DRAGONS() => GameState.SetStartValues(typeof(DRAGONS));

        /// <summary>
        /// Counts the six dragon_ flags only, so the result is 0 to 6; mermaid, stickers and
        /// longStatus don't add to it.
        /// </summary>
        public static int getDragonsCount() =>
            new[] { dragon_black, dragon_blue, dragon_gold, dragon_green, dragon_red, dragon_purple }.Count(static d => d);
    }
}
