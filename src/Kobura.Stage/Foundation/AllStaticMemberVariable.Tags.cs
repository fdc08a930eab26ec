/*
 * Gathers the texts and numbers by which scene objects are told apart, so that code need not
 * repeat the literals. Constants are copied into calling code, so assemblies that use a changed
 * one must be rebuilt.
 */
namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static class Tag
    {
        /// <summary>
        /// The separators differ between tags: this one has a slash, AI_BLOOD a hyphen and
        /// INFORMATION_ITEM an underscore. Use the constants rather than building a tag from parts.
        /// </summary>
        public const string AI_PVP_SPOT = "AI/PVPSpot";
        public const string RESPAWN = "Respawn";
        public const string AI_BLOOD = "AI-Blood";
        public const string PLAYER = "Player";
        public const string SHOPPING_CART = "ShoppingCart";
        public const string PORTABLE_ITEM = "PortableItem";
        public const string WEAPON = "Weapon";
        public const string WEAPON_CROSSBOW = "WeaponCrossbow";
        public const string WEAPON_RIFLE = "WeaponRifle";
        public const string MOP = "Mop";
        public const string AX = "Ax";
        public const string TELEPORT_SPOT = "AI/TeleportSpot";
        public const string RAIN = "AI/Rain";
        public const string UI_MOTION_TEXT = "UIMotionText";
        public const string SCHOOL_CHAIR = "SchoolChair";
        public const string TOGGLE_DOOR = "ToggleDoor";
        public const string KEY_ITEM = "KeyItem";
        public const string INFORMATION_ITEM = "Information_Item";
        public const string CAT = "Cat";
    }

    public static class Layer
    {
        /// <summary>
        /// NPCc and MESHES_PLAYER_NPC are different layers, 8 and 14.
        /// </summary>
        public const int NPCc = 8;
        public const int MESHES_PLAYER_NPC = 14;

        /// <summary>Parts of straw puppets that only shots can hit.</summary>
        public const int TARGETS = 15;
    }
}
