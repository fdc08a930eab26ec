/*
 * Changes the clothes of the player's own avatar from the menus and plays movements on it. Wear
 * goes straight to Put or takes the way through WearUnlocked, which first lets UnpaidClothes
 * remove things by the price list and afterwards tells the player how many were left out. Put
 * keeps two values in the save: the clothes from before the change and a hash of the look it has
 * just put on. The next Put compares against that hash to decide whether the backup is replaced,
 * and PreviousClothes offers the backup for a way back.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Economy;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

public static class MenuAvatar
{
    private const float MovementSeconds = 2.4f;

    /// <summary>The clothes from before the player put on a whole look; null if there are none, or if the player wears them now.</summary>
    public static EquippedKobura? PreviousClothes =>
        Looks.beforeChange is { Length: > 0 } before && before != Records.ToJson(AvatarStyle.Current.Clothes()) ? Records.FromJson<EquippedKobura>(before) : null;

    private static JSONMiyaneKoburaCustomization Looks => SaveGame.Instance.newJSON.jsonMiyaneKoburaCustomization;

    public static void Wear(World world, EquippedKobura worn)
    {
        if (EditionHas.ClothesForPoints)
        {
            WearUnlocked(world, worn);
        }
        else
        {
            Put(world, worn);
        }
    }

    /// <param name="leftOut">Number of clothes that the server has already left out.</param>
    public static void WearUnlocked(World world, EquippedKobura worn, int leftOut = 0)
    {
        // Here the price list is loaded first and PutOpen runs as the callback. With a footer
        // menu, or without an avatar, PutOpen runs at once with an empty list.
        if (!EditionHas.FooterMenu && Avatar.Own(world) is { } avatar)
        {
            ShopGoods.Load(avatar, PutOpen, "clothes");
        }
        else
        {
            PutOpen(new ShopGoods());
        }

        void PutOpen(ShopGoods? goods)
        {
            // A null list stops the change where clothes cost points. In other editions the change
            // goes on, and TellUnpaid reports the absent list if something had to be left out.
            if (goods is null && EditionHas.ClothesForPoints)
            {
                TellNoPrices(world);
                return;
            }

            int locked = UnpaidClothes.RemoveFrom(worn, AvatarStyle.Current.Clothes(), goods);
            Put(world, worn);
            // Both counts go into one notice: 1 thing removed here and 2 by the server read as "3
            // things were left out".
            TellUnpaid(world, locked + leftOut, goods);
        }
    }

    /// <param name="goods">The price list; null if the server can't be reached.</param>
    public static void TellUnpaid(World world, int count, ShopGoods? goods)
    {
        if (count > 0 && goods is null)
        {
            TellNoPrices(world);
        }
        else if (count > 0)
        {
            world.Interface.Notice(EditionHas.ClothesForPoints
                ? count == 1 ? "One thing was left out: here it costs points" : $"{count} things were left out: here they cost points"
                : count == 1 ? "One thing was left out: it is still locked" : $"{count} things were left out: they are still locked");
        }
    }

    public static void TellNoPrices(World world) => world.Interface.Notice(
        EditionHas.ClothesForPoints ? "The price list isn't here. Try it again when the server can be reached"
            : "Locked clothes open only with the server. Try it again when it can be reached",
        Roles.Failure);

    private static void Put(World world, EquippedKobura worn)
    {
        var style = AvatarStyle.Current;
        var before = style.Clothes();
        // In a costume, the player's own clothes are the ones to remember, not the costume on the
        // avatar.
        string chosen = Looks.IsInCostume() ? Looks.ownClothes : Records.ToJson(before);
        // A look that is still unchanged since the last Put doesn't replace the backup. Own
        // clothes A, then look B, then look C: the second change finds the hash of B and keeps A.
        // If the player altered B in between, the hash differs and the altered B becomes the
        // backup.
        if (Digest(chosen) != Looks.wholeLook)
        {
            Looks.beforeChange = chosen;
        }

        (worn.SCEPTER_L, worn.SCEPTER_R) = (before.SCEPTER_L, before.SCEPTER_R);
        // Scepters and the highest ring rank belong to the player rather than to the look, so they
        // are carried over into the worn object, which is changed in place.
        worn.RINGS.updateHighestRank(before.RINGS.HIGHEST_RANK);
        style.Keep(worn);
        // Hashed from what the style returns after Keep, because the next Put hashes the same
        // source.
        Looks.wholeLook = Digest(Records.ToJson(style.Clothes()));
        QuessaStatistics.Instance.postLook();
        Show(world);
        Play(world, "cheer");
    }

    private static string Digest(string look) => Ciphers.Sha256(Encoding.UTF8.GetBytes(look));

    public static void Show(World world)
    {
        if (Avatar.Own(world) is { } avatar)
        {
            AvatarStyle.ShowMine(avatar.Object);
        }
    }

    public static void Play(World world, string movement)
    {
        if (Avatar.Own(world)?.Object.Get<Animator>() is { } body)
        {
            body.Play(movement);
            body.StartRoutine(End());

            IEnumerable<Wait> End()
            {
                yield return Wait.Seconds(MovementSeconds);
                // If another movement has started during the 2.4 seconds, it is left alone: a
                // "wave" cut short by a "cheer" doesn't end the cheer.
                if (body.StateName() == movement)
                {
                    body.Play(PersonController.MovingState, blend: 0.4f);
                }
            }
        }
    }
}
