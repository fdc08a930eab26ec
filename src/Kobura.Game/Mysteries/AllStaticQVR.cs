/*
 * Holds the kinds, part names and tags of the story's objects, together with two helpers that
 * depend on such names. One decides whether an item shows for the state of its furniture, the
 * other clears the story's tagged objects out of a world.
 */
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;

namespace Kobura.Game.Mysteries;

public static partial class AllStaticQVR
{
    /// <summary>Kinds of the story's objects that the player can examine.</summary>
    public enum GAME_SET
    {
        /// <summary>Furniture with doors or drawers.</summary>
        LOCKER,
        AREA,
        PHOTO,
        NPC,
    }

    /// <summary>Names of moving parts, which also select their sounds.</summary>
    public static class CONST
    {
        public const string counter_right_door = "counter_right_door", counter_left_door = "counter_left_door";
        public const string Drawer_A_Parent = "Drawer_A_Parent", Drawer_B_Parent = "Drawer_B_Parent", Drawer_C_Parent = "Drawer_C_Parent";
    }

    public static class Tag
    {
        public const string QVR_AREA_TRIGGER = "QVR/AreaTrigger", QVR_PHOTO = "QVR/PhotoTrigger", QVR_AUTO_TRIGGER = "QVR/AutoTrigger";

        /// <summary>Furniture that the player can search.</summary>
        public const string QVR_ACTION_TRIGGER = "QVR/ActionTrigger";
    }

    public static class VISIBILITY
    {
        /// <summary>
        /// Without a part, neither Open nor Close matches, because null equals neither true nor
        /// false. Such items only show with Always, and an unknown word hides them.
        /// </summary>
        public static bool isVisibile(string visibility, AnimationsDynamic? part) => visibility switch
        {
            QVRJSONStoryModeItemSlot.Always => true,
            QVRJSONStoryModeItemSlot.Open => part?.Opened == true,
            QVRJSONStoryModeItemSlot.Close => part?.Opened == false,
            _ => false,
        };
    }

    public static void destroyAllStoryModeItems(World world)
    {
        foreach (string tag in (ReadOnlySpan<string>)[Tag.QVR_ACTION_TRIGGER, Tag.QVR_AREA_TRIGGER, Tag.QVR_PHOTO, Tag.QVR_AUTO_TRIGGER, AllStaticMemberVariable.Tag.RESPAWN])
        {
            // Guests carry the same tags but stay. The list is copied first, since destroying
            // objects changes what the search runs over.
            foreach (var it in world.FindAllTagged(tag).Where(static i => !Gathering.IsGuest(i)).ToArray())
            {
                it.Destroy();
            }
        }
    }
}
