/*
 * Lets the player fill numbered places with pets, which are kept in the saved game's
 * configuration. ShowSlots lists the places, and ChooseFor opens the form for one of them. While
 * the form is open, _consideredPet holds the choice, and LookAt and the size field merely try it
 * out in the world. Apply and Reset change the configuration and end in Keep, which saves and
 * returns to the places.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Pets;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Rides;

public sealed partial class PetsMenu
{
    private const int LargestSizeForAll = 20, LevelForLargerSizes = 10;

    /// <summary>
    /// Size offered for an empty place. It must be one of Sizes, or the field falls back to the
    /// first.
    /// </summary>
    private const int NewPetSize = 6;

    // A size of 5 is natural.
    private static readonly int[] Sizes = [2, 4, 6, 8, 10, 15, 20, 25, 30];

    /// <summary>
    /// One entry for each kind, its coat 0, since ShowLooked offers the other coats. The order
    /// follows the translated titles and is settled once, when the class is first used.
    /// </summary>
    private static readonly PetKind[] Kinds =
    [
        .. PetKind.All.Where(static p => p.Coat == 0).OrderBy(static p => TranslationManager.Instance.Translate(p.Title), StringComparer.CurrentCulture),
    ];

    private PetKind? _consideredPet;

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private void ShowPlaces()
    {
        PetCorner.Of(World)?.ShowPets();
        Look(View);
        ShowSlots();
    }

    private void ShowSlots()
    {
        _petForm.Visible = false;
        _list.Children.Set(Enumerable.Range(1, PetRules.MostPets).Select(SlotCard));
    }

    private void ChooseFor(int slot)
    {
        var now = Config.pets.Find(p => p.slot == slot);
        _consideredPet = KeptIn(now);
        _name.Text = now?.petName ?? "";
        // A size that isn't in Sizes gives -1, which becomes 0: a saved 6 selects index 2, a saved
        // 7 selects index 0, the size 2.
        _size.SetSilently(Math.Max(0, Array.IndexOf(Sizes, now?.petSize ?? NewPetSize)));
        _size.Changed = _ => TryLooked();
        // The form is shared by all places, so its button is bound to the chosen one each time.
        _apply.Clicked = () => Apply(slot);
        _petForm.Visible = true;
        _list.Children.Set([KindsToChoose()]);
        ShowLooked();
    }

    /// <summary>
    /// The key is the part before the first "†"; text without that sign is the key as a whole. An
    /// empty place gives null.
    /// </summary>
    private static PetKind? KeptIn(JSONConfig.Pet? place) => place is null ? null : PetKind.Of(place.pet.Split('†')[0]);

    private void LookAt(PetKind pet)
    {
        _consideredPet = pet;
        ShowLooked();
        TryLooked();
    }

    private void TryLooked()
    {
        if (_consideredPet is { } pet)
        {
            Try(new Pet(pet.Key, "", Sizes[_size.Index]));
        }
    }

    /// <summary>
    /// Saves the considered pet in the place. For a loaded user below level 10, size 20 is still
    /// accepted and 25 is refused. The name loses any "†", because KeptIn splits saved pets at that
    /// sign.
    /// </summary>
    private void Apply(int slot)
    {
        int size = Sizes[_size.Index];
        if (_consideredPet is not { } pet)
        {
            Interface.Notice("Choose a Pet");
        }
        else if (size > LargestSizeForAll && AllStaticMemberVariable.basicUser is { } user && user.getLevel() < LevelForLargerSizes)
        {
            Interface.Notice("You need Level 10 or greater for this size", Roles.Failure);
        }
        else
        {
            Config.updateSavePet(new JSONConfig.Pet
            {
                pet = pet.SaveKey,
                petName = _name.Text.Replace("†", "", StringComparison.Ordinal).Trim(),
                petSize = size,
                slot = slot,
                assetID = pet.Number.ToString(CultureInfo.InvariantCulture),
            });
            Interface.Notice("Pet is following!", Roles.Success);
            Keep();
        }
    }

    private void Reset(int slot)
    {
        Config.removePet(slot);
        Interface.Notice("Pet is not following anymore!");
        Keep();
    }

    private void Keep()
    {
        SaveGame.Instance.autoSaveReturn();
        ShowPlaces();
    }
}
