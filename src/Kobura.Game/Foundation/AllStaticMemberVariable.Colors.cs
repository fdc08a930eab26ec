/*
 * Supplies colours as constant texts of # and six hexadecimal digits, so they carry no opacity and
 * must be parsed before anything can be drawn with them.
 */
namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>Colours of older screens, as hexadecimal texts.</summary>
    public static class COLORS
    {
        /// <summary>
        /// A mistyped digit still compiles; getColorFromHex turns a text it cannot read into
        /// Color.Clear, so the mistake shows as transparency, not as an error.
        /// </summary>
        public const string LIME_GREEN_NORMAL = "#40FF00";
        public const string LIME_GREEN_HIGHLIGHTED = "#34CF00";
        public const string LIME_GREEN_PRESSED = "#258C02";
        public const string LIME_GREEN_SELECTED = "#73C856";
        public const string PINK_NORMAL = "#FFA5F9";
        public const string PINK_HIGHLIGHTED = "#FF00ED";
        public const string PINK_PRESSED = "#9F0094";
        public const string PINK_SELECTED = "#FFC0F4";
        public const string MAP_ROOM_LISTING_BLUE = "#D2DEFF";
        public const string MAP_ROOM_LISTING_PINK = "#FFD2FC";
        public const string MAP_ROOM_LISTING_YELLOW = "#FFFBD2";
        public const string MAP_ROOM_LISTING_GREEN = "#D2FFD7";
        public const string MAP_ROOM_LISTING_RED = "#FF6E91";
    }
}
