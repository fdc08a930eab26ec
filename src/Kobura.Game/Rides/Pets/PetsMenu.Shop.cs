/*
 * Sells pets for loyalty points and lets the player choose which owned ones follow; both are kept
 * in the saved game. LoadShop waits for the account, draws the cards from the "pets" table and
 * then asks for the goods, whose answer TakeBought compares with the save. Buying goes through the
 * Purse first and reaches the save once that reports success. After a change ShowShop builds the
 * whole list again, because the buttons depend on what is owned and who follows.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Rides;

public sealed partial class PetsMenu
{
    private const int MostFollowers = 3;

    /// <summary>
    /// Put before a pet's key in purchases and cut off again in TakeBought: the key "fox" is bought
    /// as "PET_fox".
    /// </summary>
    private const string GoodsPrefix = "PET_";

    private static List<string> Following => SaveGame.Instance.newJSON.jsonPossession.miyanesNewPetsFollowing;

    private void LoadShop()
    {
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        AccountProfile.Ensure(this, _ =>
        {
            _state.Children.Clear();
            // Shown before the goods are asked for, so the player needn't wait for them;
            // TakeBought draws again if they add a pet.
            ShowShop();
            ShopGoods.Load(this, TakeBought);
        });
    }

    /// <summary>Adds bought pets that the saved game lacks, for example after a purchase on another computer.</summary>
    private void TakeBought(ShopGoods? goods)
    {
        // Without goods nothing is missing. ToArray settles the list before the loop changes the
        // possessions that the filter reads.
        var missing = goods?.goods.Where(static g => g.IsOwned && g.Item.StartsWith(GoodsPrefix, StringComparison.Ordinal)).Select(static g => g.Item[GoodsPrefix.Length..])
            .Where(static key => !SaveGame.Instance.isPetInMiyanesPossesion(key)).ToArray() ?? [];
        foreach (string key in missing)
        {
            SaveGame.Instance.addNewPetToMiyanesPossesion(key);
        }

        if (missing.Length > 0)
        {
            ShowShop();
        }
    }

    private void ShowShop()
    {
        (_note.Text, _note.Tip) = (Currency.Loyalty.Text(AllStaticMemberVariable.PLAYER_LOYALTY), Currency.Loyalty.Use);
        _list.Children.Clear();
        if (Following.Count > 1)
        {
            _list.Children.Add(new Button("Leave all at home", LeaveAll) { Name = "leave-all" });
        }

        // The first row of the table is skipped. Columns 0 and 1 give key and name, 2 and 5 the
        // translated text, 4 the price.
        foreach (var row in TextTable.Read("pets").Rows.Skip(1))
        {
            _list.Children.Add(ShopCard(row[0], row[1], $"{TranslationManager.Instance.Translate(row[2])}. {TranslationManager.Instance.Translate(row[5])}", row.Number(4)));
        }
    }

    private void Buy(string key, int price, Widget pressed) => Purse.Offer(World, "Buy it?", $"It costs {price} loyalty points and stays yours.", price, () =>
    {
        // Disabled until the Purse answers, so that a second press can't buy the pet twice.
        pressed.Enabled = false;
        Purse.Buy(this, "subtractLoyalty", [new("item", GoodsPrefix + key)], isBought =>
        {
            pressed.Enabled = true;
            if (isBought)
            {
                SaveGame.Instance.addNewPetToMiyanesPossesion(key);
                ShowShop();
            }
        });
    });

    private void ToggleFollow(string key)
    {
        // Checked before the limit, so that a pet can still be sent home when three are following.
        if (Following.Contains(key))
        {
            SaveGame.Instance.removeNewPetFollowingToMiyanesPossesion(key);
            Interface.Notice("Pet is not following anymore!");
        }
        else if (Following.Count >= MostFollowers)
        {
            Interface.Notice("You can have max. 3 Pets selected", Roles.Failure);
        }
        else
        {
            SaveGame.Instance.addNewPetFollowingToMiyanesPossesion(key);
            Interface.Notice("Pet is following!", Roles.Success);
        }

        PetCorner.Of(World)?.ShowPets();
        Look(View);
        ShowShop();
    }

    private void LeaveAll()
    {
        // Goes through a copy, because removing from a list while it is enumerated throws.
        foreach (string key in Following.ToArray())
        {
            SaveGame.Instance.removeNewPetFollowingToMiyanesPossesion(key);
        }

        Interface.Notice("No Pet is following you");
        PetCorner.Of(World)?.ShowPets();
        Look(View);
        ShowShop();
    }
}
