/*
 * Lets the player change clothes from the action menu: a random look, a step back to the previous
 * clothes, or one of the saved outfits. Rows builds the entries, and each one runs through Change,
 * which checks that the avatar is free and starts a pause before anything is worn. The random look
 * prefers an outfit from the server and falls back to one put together locally.
 */
using System.Buffers.Text;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

[PartOf(Home.OwnAvatar)]
public sealed class QuickChange : AvatarPart
{
    private static readonly SaveSlots<EquippedKobura> Kept = new("outfits-safes");

    public void WearSurprise() => WebApi.Ask(this, "getRandomOutfit", null, reply =>
    {
        var worn = AvatarStyle.Current.Clothes();
        // Null has two meanings that the next test separates: with a good reply the outfit is
        // unreadable and the player keeps the old one, while with a failed reply a local random
        // look follows.
        var theirs = reply.IsOk && Base64.IsValid(reply[1]) ? AvatarStyle.Read(Encoding.UTF8.GetString(Convert.FromBase64String(reply[1])))?.ToWorn() : null;
        if (reply.IsOk && theirs is null)
        {
            Tell("That outfit is damaged, so you keep yours");
            return;
        }

        // The server's outfit is used only if its cut differs from the one worn, so that the
        // surprise is visible. Skin, traits and RINGS stay the player's own. With the same cut,
        // the code below makes a random look instead.
        if (theirs is not null && CutOf(theirs) != CutOf(worn))
        {
            (theirs.skin, theirs.traits, theirs.RINGS) = (worn.skin, worn.traits, worn.RINGS);
            MenuAvatar.WearUnlocked(World, theirs);
            return;
        }

        // Where clothes cost points, the random look may contain unpaid ones, as MenuAvatar.Wear removes them.
        var other = Copy(worn);
        WardrobePage.WearRandomLook(other, World.Random, reply.IsOk && EditionHas.ClothesForPoints ? null : t => WardrobePage.IsFree(t, worn));
        MenuAvatar.Wear(World, other);
    });

    /// <summary>
    /// The round trip through JSON gives a separate object, so the random look can be written into
    /// it while worn keeps the values that IsFree compares with.
    /// </summary>
    private static EquippedKobura Copy(EquippedKobura worn) => Records.FromJson<EquippedKobura>(Records.ToJson(worn));

    /// <summary>Such as "SAILOR".</summary>
    private static string CutOf(EquippedKobura worn) => worn.uniform_KEY.Split('_')[0];

    [MenuRows("UTIL_LVL8", "V1")]
    private IReadOnlyList<ActionRow> Rows()
    {
        if (EditionHas.Mysteries || EditionHas.HeroOutfits)
        {
            Tell("Soon");
            return [];
        }

        if (FastTime.Hinders(World))
        {
            return [];
        }

        return
        [
            new("Surprise me", () => Change(() =>
            {
                WearSurprise();
                Tell("\"Undo\" under Outfits brings your old look back");
            }), "dice"),
            .. MenuAvatar.PreviousClothes is { } before
                ? [new("Undo", () => Change(() => MenuAvatar.Wear(World, before)), "undo")]
                : Array.Empty<ActionRow>(),
            .. Kept.Names.Order(StringComparer.CurrentCulture).Select(name => new ActionRow(name, () => Change(() => Wear(name)), "shirt") { Verbatim = true }),
        ];
    }

    private void Wear(string name)
    {
        if (Kept.Load(name) is { } worn)
        {
            MenuAvatar.Wear(World, worn);
            Tell($"Loaded: \"{name}\"");
        }
        else
        {
            Tell($"\"{name}\" is damaged and can't be loaded");
        }
    }

    private void Change(Action change)
    {
        // The order matters: StartPause runs only if the avatar is free, so a refused change costs
        // no waiting time. The pause is 3 seconds outside a room and 8 in one.
        if (Engagements.Free(Bars.Dressing) && StartPause(World.Room is null ? 3f : 8f, "You can change again"))
        {
            ActionMenu.Instance.CloseList();
            change();
        }
    }
}
