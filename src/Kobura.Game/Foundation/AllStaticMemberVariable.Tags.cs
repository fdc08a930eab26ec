/*
 * Gives names to the tags and layer numbers by which scene objects are found and told apart. Tags
 * are passed to searches such as World.FindAllTagged or compared with an object's Tag, as
 * findXWithNetView does. Such a comparison is exact, so case and separators matter, and a text
 * that differs from the one on the objects finds nothing without any error.
 */
namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>Tags of scene objects.</summary>
    public static class Tag
    {
        public const string MainCamera = "MainCamera";
        public const string HORSE = "Horse";
        /// <summary>
        /// Separators vary between tags, a slash here but a hyphen in AI-Item, so use the constants
        /// and do not build a tag from a prefix.
        /// </summary>
        public const string AI_VOXEL = "AI/VOXEL";
        public const string AI_ASSETS_2_0 = "AI/ASSETS_2_0";
        /// <summary>
        /// FindRandomSpot picks among the objects with this tag and returns null if the map has
        /// none.
        /// </summary>
        public const string AI_PVP_SPOT = "AI/PVPSpot";
        public const string AI_PARTY_FIGURE = "AI/PartyFigure";
        public const string UNTAG = "Untagged";
        /// <summary>
        /// Respawn, RespawnZombie and RespawnDead are three separate tags; an exact comparison with
        /// the first does not match the other two.
        /// </summary>
        public const string RESPAWN = "Respawn";
        public const string RESPAWN_ZOMBIE = "RespawnZombie";
        public const string RESPAWN_DEAD = "RespawnDead";
        public const string AI_ITEM = "AI-Item";
        public const string AI_MULTI = "AI-Multi";
        public const string AI_BLOOD = "AI-Blood";
        public const string AI_Trashcan = "AI-Trashcan";
        public const string AI = "AI-Trashcan";
        public const string AI_DLIGHT = "AI/DirectionalLight";
        public const string AI_STONE = "AI/Stone";
        public const string PET = "PET";
        public const string AI_BUNNIES = "AI/Bunny";
        public const string AI_JENGA = "AI/Jenga";
        public const string AI_COIN = "AI/Coin";
        public const string AI_COIN_INSANE = "AI/CoinInsane";
        /// <summary>
        /// GlobalCooldown counts objects with this tag to set its pauses: two players and the
        /// built-in 900 make mapCooldown 900 * 2 + 15 = 1815 seconds.
        /// </summary>
        public const string PLAYER = "Player";
        public const string ENEMY = "Enemy";
        public const string CAR = "SportCar";
        public const string AI_DRAGON = "AI/Dragon";
        public const string AI_SLIDE_CARRIAGE = "AI/SlideCarriage";
        public const string ANIMALS = "AI/Animal";
        public const string SHOPPING_CART = "ShoppingCart";
        public const string PORTABLE_ITEM = "PortableItem";
        /// <summary>
        /// A crossbow or rifle has a tag of its own, so code meant for all three must check each.
        /// </summary>
        public const string WEAPON = "Weapon";
        public const string WEAPON_CROSSBOW = "WeaponCrossbow";
        public const string WEAPON_RIFLE = "WeaponRifle";
        public const string MOP = "Mop";
        public const string AX = "Ax";
        public const string TELEPORT_SPOT = "AI/TeleportSpot";
        public const string RAIN = "AI/Rain";
        public const string UI_MOTION_TEXT = "UIMotionText";
        public const string VW_CANVAS = "VW/RewardCanvas";
        public const string EGG_PET = "AI/EggPet";
        public const string VW_SMART = "VW/SmartCustomization";
        public const string SCHOOL_CHAIR = "SchoolChair";
        public const string TOGGLE_DOOR = "ToggleDoor";
        public const string KEY_ITEM = "KeyItem";
        public const string INFORMATION_ITEM = "Information_Item";
        public const string CAT = "Cat";
    }

    /// <summary>Layers of scene objects.</summary>
    public static class Layer
    {
        /// <summary>
        /// These are numbers, not flags to be combined: 8 | 14 gives 14, and the first layer would
        /// be lost.
        /// </summary>
        public const int NPCc = 8;
        public const int MESHES_PLAYER_NPC = 14;
        public const int DESCTRUCBLE = 15;
    }
}
