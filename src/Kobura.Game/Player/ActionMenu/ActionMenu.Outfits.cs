/*
 * Lets the player change the avatar's clothes, either to a kept look or to one picked at random.
 * doCustomizations builds a list whose rows all go through ChangeClothes, which checks the
 * player's state, starts the cooldown and only then runs the chosen change. Both changes end in
 * MenuAvatar.Wear, and problems are reported with Tell.
 */
using System.Buffers.Text;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Player;

/// <summary>Changing clothes in the middle of a map.</summary>
public sealed partial class ActionMenu
{
    /// <summary>
    /// The names listed by doCustomizations are the keys that OnClick_LoadOutfit passes to Load.
    /// </summary>
    private static readonly SaveSlots<EquippedKobura> Kept = new("outfits-safes");

    /// <summary>Opens or closes the list of the looks that the player keeps on this machine.</summary>
    public void doCustomizations()
    {
        if (AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV)
        {
            Tell("Soon");
        }
        else if (IsCooling(Cooldown.Outfit))
        {
            // This only asks about the cooldown. Opening the list costs no wait, since
            // ChangeClothes starts it.
            Tell("Cooldown");
        }
        else if (!AllStaticMemberVariable.timeScaleAbNormal())
        {
            ToggleList("Outfits", () =>
            [
                new("Surprise me", () => ChangeClothes(downloadRandomOutfit), "dice"),
                .. Kept.Names.Order(StringComparer.CurrentCulture).Select(name => new ActionRow(name, () => ChangeClothes(() => OnClick_LoadOutfit(name)), "shirt") { Verbatim = true }),
            ]);
        }
    }

    /// <summary>Puts on a kept look; what the hands hold stays.</summary>
    public void OnClick_LoadOutfit(string name)
    {
        if (Kept.Load(name) is { } worn)
        {
            MenuAvatar.Wear(World, worn);
            Tell("Loaded: " + name);
        }
        else
        {
            Tell($"\"{name}\" is damaged and can't be loaded");
        }
    }

    /// <summary>Puts on the clothes of somebody whom the server chooses; without a server, something else from the wardrobe.</summary>
    public void downloadRandomOutfit() => WebApi.Ask(this, "getRandomOutfit", null, reply =>
    {
        var worn = SaveGame.Instance.getKoburasEquipment();
        // Convert.FromBase64String throws on malformed text, hence the check before it. A failed
        // reply and an unreadable outfit both give null here.
        var theirs = reply.IsOk && Base64.IsValid(reply[1]) ? Records.TryFromJson<EquippedKobura>(Encoding.UTF8.GetString(Convert.FromBase64String(reply[1]))) : null;
        // Null after a good reply means damaged data, so nothing changes. Null after a failed
        // reply goes on to the wardrobe below.
        if (reply.IsOk && theirs is null)
        {
            Tell("That outfit is damaged, so you keep yours");
            return;
        }

        (theirs is null ? DressPage.Another(SchoolLook.Of(worn), World.Random) : SchoolLook.Of(theirs)).PutOn(worn);
        MenuAvatar.Wear(World, worn);
    });

    private void ChangeClothes(Action change)
    {
        if (AllStaticMemberVariable.SPELL_CASTED2() || AllStaticMemberVariable.amIridingHorse())
        {
            return;
        }

        if (AllStaticMemberVariable.playerIsCurrentlyDriving)
        {
            Tell("You can't do this while driving");
        }
        else if (AllStaticMemberVariable.G_ACTION != AllStaticMemberVariable.GAction.NONE || UIOptions.Instance.thirdPersonCharacter?.isCarryingOrBeingCarried() != false)
        {
            // A missing character counts as busy too, because null != false is true.
            Tell("You can't do this now");
        }
        else if (Cool(Cooldown.Outfit, AllStaticMemberVariable.OFFLINE_MODE ? 3f : 8f, "Customization is ready"))
        {
            // Cool is asked last, so a refusal above starts no wait. A change that runs has used
            // up its 3 or 8 seconds even if the look then fails to load.
            CloseList();
            change();
        }
    }
}
