/*
 * Opens the pets menu and decides by the edition what it holds: the shop, the egg tabs or the
 * places to fill. OnBuilt makes that choice once, and the chosen branch fills the shared list.
 * While the menu is open, OnFrame waits for the end of a hatching and then opens the Pets tab.
 * OnHidden brings the player's pets up to date when the menu goes.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Handmade;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Rides;

/// <summary>The menu for the player's pets. Depending on the edition, players buy, hatch or choose them.</summary>
[Screen("pets")]
[MenuDoor("Pets", "paw", "Who trots after you to school", Order = 5, Group = MenuGroup.You)]
public sealed partial class PetsMenu : SideMenu
{
    [Listed]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button("Pets", () => Open(pause.World, MenuDoor.FindMoreMenuEntry("pets")), icon: "paw") { Name = "pets" });

    protected override string Title => "Pets";

    protected override string Icon => "paw";

    protected override string View => EditionHas.PetEggs || PetOwner.Chosen().Count > 0 ? "PETS" : "DEFAULT";

    /// <summary>
    /// The choice of views is offered just where the HomeScreen exists.
    /// </summary>
    protected override IReadOnlyList<(string View, string Icon, string Tip)> Views =>
        Interface.Screen<HomeScreen>() is null ? [] : [("PETS", "paw", "Pets"), ("PETS_2", "search", "From near"), ("DEFAULT", "person", "You")];

    protected override void OnBuilt()
    {
        // The shop comes first, so an edition with both shop and eggs shows the shop.
        if (EditionHas.PetShop)
        {
            LoadShop();
        }
        else if (EditionHas.PetEggs)
        {
            _tabs.Visible = true;
            _tabs.Changed = ShowNests;
            // These buttons are built without an action and get it here.
            _take.Clicked = () => Claim(isEarly: false);
            _early.Clicked = () => Claim(isEarly: true);
            ShowNests(0);
        }
        else
        {
            ShowSlots();
        }
    }

    protected override void OnHidden()
    {
        // Trying out a pet changes what the corner shows, so the player's real pets are put back.
        if (!EditionHas.PetEggs)
        {
            PetCorner.Of(World)?.ShowPets();
        }

        Avatar.Own(World)?.Object.Get<PetOwner>()?.Bring();
        base.OnHidden();
    }

    protected override void OnBack()
    {
        // Back leaves the form for the list of places first; a second Back closes as usual.
        if (_petForm.Visible)
        {
            ShowPlaces();
        }
        else
        {
            base.OnBack();
        }
    }

    private void Try(Pet pet)
    {
        PetCorner.Of(World)?.Try(pet);
        Look("PETS");
    }

    private FetchedPicture PictureOf(string kind, float width = 84f) => new(World.Get<ThingPortraits>().Of("pets/" + kind), "paw")
    {
        Name = "picture-" + kind, Width = width, Height = width * 0.76f, Fit = Fit.Cover, Radius = 10f,
    };

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // A comparison with null is false, so nothing happens unless a hatching is under way. The
        // time is cleared at once, so this runs a single time for each hatching.
        if (_hatchingEnd < World.Time.Now)
        {
            _hatchingEnd = null;
            // Must be set before ShowNests, since LoadPets reads it when its reply arrives.
            _hasHatched = PetCorner.Of(World) is null && PetOwner.AllCome(World);
            _tabs.Index = 1;
            ShowNests(1);
        }
    }
}
