/*
 * Holds text keys as compile-time constants, grouped in nested classes, without state or logic.
 * Two keys are the same when their letters, case and blanks are; the name of the constant plays no
 * part. As they are const, the compiler copies each value into the code that uses it, so another
 * assembly keeps the old text until it is built again.
 */
namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>Needs of the girls, and the places and things that answer them.</summary>
    public static class AI
    {
        /// <summary>
        /// In this class each value repeats the name of its constant; in the two classes below they
        /// differ.
        /// </summary>
        public const string HUNGER = "HUNGER";
        public const string THIRST = "THIRST";
        public const string TOILET = "TOILET";
        public const string LONELY = "LONELY";
        public const string TIRED = "TIRED";
        public const string SICK = "SICK";
        public const string BORED = "BORED";
        /// <summary>
        /// HUNGER is the beginning of this key, too, so only a comparison of the whole text tells
        /// them apart. The same goes for THIRST and CLEANING.
        /// </summary>
        public const string HUNGER_EMPTY = "HUNGER_EMPTY";
        public const string THIRST_EMPTY = "THIRST_EMPTY";
        public const string CLEANING = "CLEANING";
        public const string DIRT = "DIRT";
        public const string BLOOD = "BLOOD";
        public const string CLEANING_ROOM = "CLEANING_ROOM";
        public const string MANGA_STORE = "MANGA_STORE";
        public const string WISDOM = "WISDOM";
        public const string SOCIAL = "SOCIAL";
        public const string SPECIAL = "SPECIAL";
        public const string CLASS_ROOM = "CLASS_ROOM";
        public const string LOCKER_ROOM = "LOCKER_ROOM";
        public const string POOL = "POOL";
        public const string GYM = "GYM";
        public const string HOME = "HOME";
        public const string DEAD_BODY = "DEAD_BODY";
        public const string GRAVEYARD = "GRAVEYARD";
        public const string ENTRANCE = "ENTRANCE";
        public const string PLANT_FOOD = "PLANT_FOOD";
        public const string DOOR = "DOOR";
        public const string KNIFE = "KNIFE";
        public const string CAR = "CAR";
        public const string RIFLE = "RIFLE";
        public const string PISTOL = "PISTOL";
        public const string DRAGON_EGG = "DRAGON_EGG";
        /// <summary>
        /// An ordinary text: a test for null or an empty text doesn't catch it.
        /// </summary>
        public const string NOT_SET = "NOT_SET";
    }

    /// <summary>Titles of the party games; some end in a blank.</summary>
    public static class PARTY
    {
        public const string _0_LOBBY = "#0 Lobby (Quit Game)";
        /// <summary>
        /// "#1" also begins the titles 10 to 12; only with the blank behind the digit is it this
        /// one alone.
        /// </summary>
        public const string _1_RED_LIGHT_GREEN_LIGHT = "#1 Green Light - Red Light";
        public const string _2_SUGAR_HONEY_COMBS = "#2 Sugar Honeycombs";
        public const string _3_TUG_OF_WAR = "#3 Eels and Escalators";
        /// <summary>
        /// The name and the title speak of different games; the title is the value.
        /// </summary>
        public const string _4_MARBLES = "#4 Marbles ";
        /// <summary>
        /// The blank at the end belongs to the value, so a trimmed copy no longer equals it.
        /// </summary>
        public const string _5_GLASS_STEPPING_STONES = "#5 Glass Stepping Stones ";
        public const string _6_GLASS_STEPPING_STONES_v2 = "#6 Glass Stepping Stones V2";
        public const string _7_HELL_JUMP = "#7 Hell Jump";
        public const string _8_CATCH_BUNNIES = "#8 Catch the Bunnies";
        public const string _9_MAZE_RUNNERS = "#9 Maze Runners";
        public const string _10_MAZE_RUNNERS_INSANES = "#10 Maze Runners Insane";
        public const string _11_HIRAGANA_GLASS = "#11 Hiragana Bridge";
        public const string _12_KATAKANA__GLASS = "#12 Katakana Bridge";
    }

    /// <summary>Kinds of zombies.</summary>
    public static class ZOMBIE_TYPES
    {
        public const string TYPE_ZOMBIE_NORMAL = "ZOMBIE";
        public const string TYPE_ZOMBIE_BOSS = "ZOMBIEBOSS";
        public const string TYPE_ZOMBIE_EGG = "ZOMBIEEGG";
        public const string TYPE_ZOMBIE_GHOUL = "ZOMBIEGHOUL";
        /// <summary>
        /// The only kind here that doesn't begin with "ZOMBIE", so a search by that beginning
        /// misses it.
        /// </summary>
        public const string TYPE_ZOMBIE_SUPREME_GHOUL = "SUPREMEGHOUL";
    }
}
