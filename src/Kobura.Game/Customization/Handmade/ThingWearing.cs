/*
 * Changes which handmade things the player wears. The state is the equipment list in the save,
 * where an entry combines a thing's id with the way it is worn. PutOnOrTakeOff settles the way,
 * directly or through a dialog, and Toggle then removes or adds the entry. Methods that change the
 * list end in Show, which saves and redraws the avatar.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Game.UserContent;
using Kobura.Protocol.Looks;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

internal static class ThingWearing
{
    private const string Hair = "Hair";

    private const string HairBelowHandmade = "HAIR_STYLE_171_X0";

    /// <summary>
    /// Looked up at each use, so that it belongs to the current save.
    /// </summary>
    private static EquippedKobura Equipment => SaveGame.Instance.getKoburasEquipment();

    /// <summary>
    /// With isAlone the thing replaces everything worn and is never taken off by this call. The
    /// callback runs after a change, but not if there was no room.
    /// </summary>
    public static void PutOnOrTakeOff(Screen screen, HandmadeThing thing, Asset20 worn, Action? changed = null, bool isAlone = false)
    {
        if (thing.Ways.Count == 1)
        {
            Toggle(screen, thing, worn, thing.Ways[0], changed, isAlone);
        }
        else
        {
            screen.Interface.Open<WaysDialog>(d => (d.Thing, d.NameInLooks, d.Chosen) =
                (thing, worn.asset_id, way => Toggle(screen, thing, worn, way, changed, isAlone)));
        }
    }

    /// <summary>
    /// True for the id in any way; the overload below asks about one particular way.
    /// </summary>
    public static bool IsWorn(string id) => Equipment.ASSET_EQUIPS_2_0.Exists(a => a.asset_id == id);

    public static string ButtonText(World world, string id) =>
        !IsWorn(id) ? "Wear it" : world.Get<HandmadeThings>().HasWays(id) ? "On or off" : "Take it off";

    public static bool IsWorn(string id, string way) => SaveGame.Instance.doesAsset20Exists(id, way);

    public static void TakeOff(World world, Asset20 worn)
    {
        Equipment.ASSET_EQUIPS_2_0.Remove(worn);
        Rustle();
        Show(world);
    }

    public static void TakeAllOff(World world)
    {
        Equipment.ASSET_EQUIPS_2_0 = [];
        Show(world);
    }

    public static void ReplaceByUploaded(World world, string own, long id, byte[] file)
    {
        string online = id.ToString(CultureInfo.InvariantCulture);
        // Kept before the ids change, so that the redraw finds the parts under the online id.
        world.Get<HandmadeThings>().Keep(online, file);
        // One thing can be worn in several ways, so more than one entry may need the new id. Only
        // the entries change and not the list, so it can be enumerated meanwhile.
        foreach (var worn in Equipment.ASSET_EQUIPS_2_0.Where(a => a.asset_id == HandmadeThings.NameOfOwn(own)))
        {
            worn.asset_id = online;
        }

        Show(world);
    }

    private static void Toggle(Screen screen, HandmadeThing thing, Asset20 worn, HandmadeThing.Way way, Action? changed, bool isAlone)
    {
        var (world, save) = (screen.World, SaveGame.Instance);
        (worn.combination_name, worn.costTotal) = (way.Name, thing.WeightOf(way));
        // Relies on the way's name set just above, as an entry is found by id and way together.
        if (!isAlone && IsWorn(worn.asset_id, worn.combination_name))
        {
            save.removeNewAsset20(worn.asset_id, worn.combination_name);
            screen.Interface.Notice("You took it off");
        }
        else
        {
            bool replacesHair = worn.category == Hair && !save.newJSON.jsonConfig.handmade.wearsSeveralHairThings;
            // What would remain beside the new thing: nothing if it is worn alone, and no other
            // hair if it replaces that. Counting those would refuse an exchange that fits.
            var others = Equipment.ASSET_EQUIPS_2_0.Where(a => !isAlone && !(replacesHair && a.category == Hair));
            // Checked before anything is removed, so a refusal leaves the look as it was.
            if (!world.Get<HandmadeThings>().HasRoom(others, worn))
            {
                AudioManagerArchive.Instance.playAudioFail();
                screen.Interface.Notice("That is too much at once. Take something off first.", Roles.Failure);
                return;
            }

            if (isAlone)
            {
                Equipment.ASSET_EQUIPS_2_0 = [];
            }

            save.saveNewAsset20(worn, singleHair: replacesHair);
            // An own thing isn't online yet. A numeric id with live at 0 is uploaded but not
            // agreed to.
            screen.Interface.Notice(HandmadeThings.IsOwn(worn.asset_id)
                ? "You wear it now. Others see it once you have uploaded it and an administrator agrees."
                : SharedFiles.IsNumber(worn.asset_id) && worn.live == 0 ? "You wear it now. Others see it once an administrator agrees."
                : "You wear it now", Roles.Success);
            // Not asked again once the short hair is set.
            if (worn.category == Hair && AvatarStyle.Current.Clothes().hair_KEY != HairBelowHandmade)
            {
                screen.Interface.Ask("Remove Hair?", "You wear other hair, too. It can be short and smooth below this.", "Remove Hair?", () =>
                {
                    // The answer comes after this method has gone on, so it reads the clothes anew
                    // and needs its own Show.
                    var clothes = AvatarStyle.Current.Clothes();
                    clothes.hair_KEY = HairBelowHandmade;
                    AvatarStyle.Current.Keep(clothes);
                    Show(world);
                }, "Keep it");
            }
        }

        Rustle();
        Show(world);
        changed?.Invoke();
    }

    private static void Rustle() => AudioManagerArchive.Instance.Play("music/PartySounds/Bag_03_QZ");

    private static void Show(World world)
    {
        // Callers must have changed the equipment before this, or the old state is saved and
        // drawn.
        SaveGame.Instance.autoSaveReturn();
        MenuAvatar.Show(world);
    }
}
