using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Pets;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Rides;

// Four pets of the catalogue, each with a name and a size of the player's choice.
public sealed partial class PetsMenu
{
    // Larger ones need a level.
    private const int LargestForAll = 20, NeededLevel = 10;

    /// <summary>The option that comes with the pet, so that nobody has to know of it: a little larger than natural.</summary>
    private const int UsualSize = 3;

    private static readonly int[] Sizes = [2, 4, 6, 8, 10, 15, 20, 25, 30];

    private static readonly PetKind[] Kinds =
    [
        .. PetKind.All.Where(static p => p.Coat == 0).OrderBy(static p => TranslationManager.Instance.Say(p.Title), StringComparer.CurrentCulture),
    ];

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private void ShowSlots()
    {
        _list.Children.Clear();
        for (int slot = 1; slot <= PetRules.Most; slot++)
        {
            _list.Children.Add(SlotCard(slot));
        }
    }

    private void Apply(int slot, int kind, int coat, int size, string name)
    {
        if (kind == 0)
        {
            Interface.Notice("Choose a Pet");
        }
        else if (size == 0)
        {
            Interface.Notice("Choose Pet Size");
        }
        else if (Sizes[size - 1] > LargestForAll && AllStaticMemberVariable.basicUser is { } user && user.getLevel() < NeededLevel)
        {
            Interface.Notice("You need Level 10 or greater for this size", Roles.Failure);
        }
        else
        {
            var pet = PetKind.Of(KeyOf(kind, coat))!;
            Config.updateSavePet(new JSONConfig.Pet
            {
                pet = pet.Saved,
                petName = name.Replace("†", "", StringComparison.Ordinal).Trim(),
                petSize = Sizes[size - 1],
                slot = slot,
                assetID = pet.Number.ToString(CultureInfo.InvariantCulture),
            });
            Interface.Notice($"Pet {slot} saved", Roles.Success);
            Keep(slot);
        }
    }

    private static string KeyOf(int kind, int coat) => $"{Kinds[kind - 1].Kind}_{(char)('A' + coat)}";

    private void Reset(int slot)
    {
        Config.removePet(slot);
        Interface.Notice($"Pet {slot} removed");
        Keep(slot);
    }

    /// <summary>What the player has begun to choose in the other slots stays as it is.</summary>
    private void Keep(int slot)
    {
        SaveGame.Instance.autoSaveReturn();
        PetCorner.Of(World)?.ShowPets();
        Look(View);
        _list.Children[slot - 1].Remove();
        _list.Children.Insert(slot - 1, SlotCard(slot));
    }
}
