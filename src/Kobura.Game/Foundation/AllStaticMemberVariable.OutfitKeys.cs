/*
 * Defines the texts that name outfit entries, the slots they fill and the objects on a character
 * that carry them. The three groups are plain strings, so the compiler cannot notice when a key of
 * one group is passed where another is expected. No code here links a slot to its object, and the
 * names do not follow one rule, so that link has to be made explicitly. Renaming a constant leaves
 * its text as it is; changing the text changes what is compared or looked up.
 */
namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>
    /// Kept outside the groups below because it names one particular uniform, not a kind, slot or
    /// object.
    /// </summary>
    public const string PLAYERS_UNIFORM_TYPE = "SAILOR_SUMMER_LONG_SOCKS_DEFAULT";

    /// <summary>Kinds of outfit entries.</summary>
    public static class MTYPES
    {
        public const string COSTUME = "COSTUME";
        /// <summary>
        /// FACE and HAIR have the same text in CTYPES, so the text alone does not tell whether a
        /// kind or a slot is meant.
        /// </summary>
        public const string FACE = "FACE";
        public const string HAIR = "HAIR";
    }

    /// <summary>Slots of an outfit.</summary>
    public static class CTYPES
    {
        /// <summary>
        /// FACE, EYES, EYES_T, UNIFORM, LENSE and HAIR have no object of a matching name in CNAMES.
        /// </summary>
        public const string FACE = "FACE";
        public const string EYES = "EYES";
        public const string EYES_T = "EYES_T";
        public const string TAIL = "TAIL";
        public const string GLASSES = "GLASSES";
        public const string EAR = "EAR";
        public const string BELT = "BELT";
        /// <summary>
        /// Left and right are separate slots, so both sides can be told apart, although CNAMES has
        /// one name, AI_LOOSE_SOCKS, for the two.
        /// </summary>
        public const string LOOSE_SOCKS_LEFT = "LOOSE_SOCKS_LEFT";
        public const string LOOSE_SOCKS_RIGHT = "LOOSE_SOCKS_RIGHT";
        public const string MASK = "MASK";
        public const string EYEPATCH_RIGHT = "EYEPATCH_RIGHT";
        public const string EYEPATCH_LEFT = "EYEPATCH_LEFT";
        public const string WHISKERS = "WHISKERS";
        /// <summary>
        /// Compare whole texts: a search for SCARF inside a key would also hit ARM_SCARF_LEFT and
        /// ARM_SCARF_RIGHT.
        /// </summary>
        public const string SCARF = "SCARF";
        public const string HORN = "HORN";
        public const string WING = "WING";
        public const string FLAG = "FLAG";
        public const string UNIFORM = "UNIFORM";
        public const string BOOTS_RIGHT = "BOOTS_RIGHT";
        public const string BOOTS_LEFT = "BOOTS_LEFT";
        public const string ACCESSORY_NECK = "ACCESSORY_NECK";
        public const string HAT = "HAT";
        public const string ARMLET_RIGHT = "ARMLET_RIGHT";
        public const string ARMLET_LEFT = "ARMLET_LEFT";
        public const string ARM_SCARF_LEFT = "ARM_SCARF_LEFT";
        public const string ARM_SCARF_RIGHT = "ARM_SCARF_RIGHT";
        public const string BANGLE_LEFT = "BANGLE_LEFT";
        public const string BANGLE_RIGHT = "BANGLE_RIGHT";
        public const string TIE_FRONT = "TIE_FRONT";
        public const string TIE_HAIR = "TIE_HAIR";
        public const string MERMAID = "MERMAID";
        public const string LOLLIPOP = "LOLLIPOP";
        public const string BAG_RIGHT = "BAG_RIGHT";
        public const string BAG_LEFT = "BAG_LEFT";
        public const string BAG_BACK = "BAG_BACK";
        public const string SHOULDER_RIGHT = "SHOULDER_RIGHT";
        public const string SHOULDER_LEFT = "SHOULDER_LEFT";
        public const string LENSE = "LENSE";
        public const string HAIR = "HAIR";
        public const string CROWN = "CROWN";
        /// <summary>
        /// Begins with the text of TAIL, so a prefix test for TAIL would match this slot too.
        /// </summary>
        public const string TAIL_SPECIAL = "TAIL_SPECIAL";
        public const string HALO = "HALO";
        public const string CAPE = "CAPE";
    }

    /// <summary>Objects on a character under which accessories hang.</summary>
    public static class CNAMES
    {
        /// <summary>
        /// One name stands against three slots: BAG_RIGHT, BAG_LEFT and BAG_BACK.
        /// </summary>
        public const string AI_BAG = "AI_BAG";
        public const string AI_ACCESSORY_NECKLACE = "AI_ACCESSORY_NECKLACE";
        public const string AI_GLASSES = "AI_GLASSES";
        public const string AI_ACCESSORY_HAT = "AI_ACCESSORY_HAT";
        public const string AI_MERMAID = "AI_MERMAID";
        /// <summary>
        /// The only name here without the AI_ prefix, so code must not rely on that prefix to
        /// recognise these objects.
        /// </summary>
        public const string SuperParent = "SuperParent";
        public const string AI_FLAG = "AI_FLAG";
        /// <summary>
        /// Putting AI_ before the slot WING would give AI_WING, which is not this name; the
        /// necklace, hat and arm scarf differ from their slots in a similar way.
        /// </summary>
        public const string AI_ANGEL_WING = "AI_ANGEL_WING";
        public const string AI_EAR = "AI_EAR";
        public const string AI_BOOTS = "AI_BOOTS";
        public const string AI_TAIL = "AI_TAIL";
        public const string AI_ARMSCARF = "AI_ARMSCARF";
        public const string AI_BANGLE = "AI_BANGLE";
        public const string AI_TIE_FRONT = "AI_TIE_FRONT";
        public const string AI_TIE_HAIR = "AI_TIE_HAIR";
        public const string AI_ARMLET = "AI_ARMLET";
        public const string AI_LOLLIPOP = "AI_LOLLIPOP";
        public const string AI_LOOSE_SOCKS = "AI_LOOSE_SOCKS";
        public const string AI_BELT = "AI_BELT";
        public const string AI_MASK = "AI_MASK";
        public const string AI_EYEPATCH = "AI_EYEPATCH";
        public const string AI_WHISKERS = "AI_WHISKERS";
        public const string AI_SCARF = "AI_SCARF";
        public const string AI_HORN = "AI_HORN";
        public const string AI_CROWN = "AI_CROWN";
        public const string AI_TAIL_SPECIAL = "AI_TAIL_SPECIAL";
        /// <summary>
        /// Shoulders are the one pair whose sides keep separate object names.
        /// </summary>
        public const string AI_SHOULDER_RIGHT = "AI_SHOULDER_RIGHT";
        public const string AI_SHOULDER_LEFT = "AI_SHOULDER_LEFT";
        public const string AI_HALO = "AI_HALO";
        public const string AI_CAPE = "AI_CAPE";
        /// <summary>
        /// Has no slot of the same name in CTYPES.
        /// </summary>
        public const string AI_SCOUTER = "AI_SCOUTER";
    }
}
