/*
 * Checks how the small avatars of edition YH get their look and keep it, through the wardrobe, the
 * save and the text that tells a look to others. Clothes are changed with MenuAvatar.Wear and read
 * back through AvatarStyle.Current. Flush and Load in between make sure that the values come from
 * the written save. AvatarStyle.Read turns a told look back into clothes, and Dresser.LookOf turns
 * those into the look that is shown.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Customization.Dyeing;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.SmallAvatars;

public sealed class SmallLookTests : IDisposable
{
    private const string WitchUniform = "MIMZU_UTC_COSTUME_7_WITCH_BOW";

    /// <summary>
    /// Bodies are asked for because a test reads the scale of the skeleton's head.
    /// </summary>
    private readonly GameFixture _game = new(GameComposition.Catalogue(), hasBodies: true);

    public SmallLookTests() => AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_newcomer_is_small_with_blue_hair_and_stays_what_she_becomes()
    {
        var avatar = World.Create("avatar");
        avatar.Add<Avatar>(static a => a.IsOwn = true);
        var person = AvatarStyle.ShowMine(avatar);
        person.Finish();
        Assert.Equal((0.8f, 1.35f, "SAILOR_WINTER_DEFAULT"), (person.Look.HeightFactor, person.Look.HeadFactor, person.Look.Outfit));
        Assert.True(person.Look.HairColor.B > 2 * person.Look.HairColor.R);
        // The head factor must also have reached the bone and not only the description of the
        // look.
        Assert.Equal(1.35f, avatar.Get<Skeleton>()!["Head"]!.LocalScale.X, 0.001f);

        var worn = AvatarStyle.Current.Clothes();
        (worn.uniform_KEY, worn["HAT"], worn.skin) = (WitchUniform + "_CLOTH_2", Wearables.All.First(static w => w.type == "HAT").key, 3);
        // Dyes are written for a certain uniform, so its key has to be set before this line.
        worn.dyes = ClothDyes.Write(worn.uniform_KEY, new Dictionary<string, Color> { ["skirt"] = Color.FromHex("#4F82D8") });
        worn.traits = "keen heart";
        MenuAvatar.Wear(World, worn);
        SaveGame.Instance.Flush();
        SaveGame.Instance.Load();
        var again = AvatarStyle.Current.Clothes();
        Assert.Equal((worn.uniform_KEY, worn["HAT"], 3, worn.hair_KEY), (again.uniform_KEY, again["HAT"], again.skin, again.hair_KEY));
        // Takes the way by which others learn of the look: it is written as text, read back and
        // dressed. The traits "keen heart" must arrive as a face shape and as cheeks.
        var told = AvatarStyle.Read(AvatarStyle.Current.OwnLook())!;
        Assert.Equal((worn.dyes, FaceShape.Keen, Cheeks.Heart), (told.dyes, Dresser.LookOf(told).Face, Dresser.LookOf(told).Cheeks));
        // Without dyes the plain outfit shows: the key that ends in WITCH_BOW_CLOTH_2 becomes
        // WITCH_BOW_LEAF, so the second cloth selects another variant.
        told.dyes = "";
        Assert.Equal("WITCH_BOW_LEAF", Dresser.LookOf(told).Outfit);

        // An outfit that fits only other avatars doesn't replace the uniform.
        MenuAvatar.Wear(World, new EquippedKobura { uniform_KEY = "GYM_OUTFIT" });
        Assert.Equal(worn.uniform_KEY, AvatarStyle.Current.Clothes().uniform_KEY);
    }

    [Fact]
    public void Hair_and_hat_come_along_from_another_edition_until_the_small_avatar_is_dressed()
    {
        var school = SaveGame.Instance.getKoburasEquipment();
        (school.hair_KEY, school["HAT"], school.uniform_KEY) = ("HAIR_STYLE_2_X0", "HAT_17", "BOY_GYM");
        MenuAvatar.Wear(World, AvatarStyle.Current.Brought());
        var small = AvatarStyle.Current.Clothes();
        // Hair and hat arrive unchanged, while the uniform BOY_GYM is replaced by one that fits
        // small avatars.
        Assert.Equal(("HAIR_STYLE_2_X0", "HAT_17", "MIMZU_BOY_UNIFORM"), (small.hair_KEY, small["HAT"], small.uniform_KEY));

        // The small avatar has been dressed by now, so a later change to the other edition's hair
        // must no longer come through.
        school.hair_KEY = "HAIR_STYLE_4_X0";
        Assert.Equal("HAIR_STYLE_2_X0", AvatarStyle.Current.Brought().hair_KEY);
    }

    [Fact]
    public void Rings_and_handmade_things_are_sent_even_if_everything_is_worn_at_once()
    {
        var worn = AvatarStyle.Current.Clothes();
        worn.uniform_KEY = WitchUniform;
        // Fills each slot that has something to wear, except the uniform's, and picks the longest
        // key each time, so that the look's text becomes about as long as it can get.
        foreach (var slot in OutfitSlot.All.Where(s => s.Name is not "UNIFORM" && Wearables.All.Any(w => w.type == s.Name)))
        {
            worn[slot.Name] = Wearables.All.Where(w => w.type == slot.Name).MaxBy(static w => w.key.Length)!.key;
            worn.SetColor(slot.Name, Color.FromHex("#4F82D8"));
        }

        worn.RINGS.Put("R_PINKY", 3);
        worn.NAILS.Put("L_INDEX", 4, 2);
        worn.ASSET_EQUIPS_2_0.Add(new Asset20 { asset_id = "12", category = "Hat" });
        MenuAvatar.Wear(World, worn);
        SaveGame.Instance.Flush();
        SaveGame.Instance.Load();
        // Checks both the look told to others and the one built from the save for wearing, since
        // each could lose rings, nails or handmade things by itself.
        foreach (var look in (EquippedKoburaTransfer[])[AvatarStyle.Read(AvatarStyle.Current.OwnLook())!, AvatarStyle.Current.MineToWear()])
        {
            Assert.Equal((3, (4, 2), "12"), (look.RINGS.r_pinky, look.NAILS.At("L_INDEX"), look.ASSET_2_0_EQUIPS.Single().asset_id));
            Assert.Equal((worn.cape_KEY, "#4F82D8"), (look.cape_KEY, look.GetColor("CAPE").ToHex()));
        }
    }

    /// <summary>
    /// The cases are a list of unknown keys and types, an empty list, and text where a list
    /// belongs. Each must give the default look with no accessories and must not throw.
    /// </summary>
    [Theory]
    [InlineData(
        """{"smartCustomizationList":[{"TYPE":"UNIFORM","KEY":"../save"},{"TYPE":"HAT","KEY":"NO_SUCH_HAT"},{"TYPE":"nonsense","KEY":"x"},{"TYPE":"EYES","KEY":"EYES_-7"}]}""")]
    [InlineData("""{"smartCustomizationList":[]}""")]
    [InlineData("""{"smartCustomizationList":"many"}""")]
    public void An_invalid_look_shows_a_small_avatar_in_default_clothes(string told)
    {
        var look = Dresser.LookOf(AvatarStyle.Read(told)!);
        Assert.Equal((0.8f, Look.DefaultOutfit, 0), (look.HeightFactor, look.Outfit, look.Accessories.Count));
    }

    [Fact]
    public void The_wardrobe_has_seventeen_uniforms_in_two_cloths_of_which_the_first_seven_are_open()
    {
        var uniforms = Shelf.All[0].Things(BodyKind.Girl).ToList();
        // Seventeen uniforms in two cloths make 34 entries, and the first seven make 14 open ones.
        Assert.Equal((34, 14), (uniforms.Count, uniforms.Count(static u => SmallAvatar.MayWear(u.key))));
        AllStaticMemberVariable.basicUser = new BasicUser { vw_outfit_unlocked_2 = "1" };
        // Skipping the 14 open entries leaves those that need unlocking. One unlocked outfit must
        // open both of its cloths and nothing else.
        Assert.Equal(["MIMZU_OUTFIT_1_BLAZER", "MIMZU_OUTFIT_1_BLAZER_CLOTH_2"], uniforms.Skip(14).Where(static u => SmallAvatar.MayWear(u.key)).Select(static u => u.key));
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QZ;
        // The shelf is asked again, because the list above was fixed under edition YH; in QZ it
        // must offer no uniforms for small avatars.
        Assert.DoesNotContain(Shelf.All[0].Things(BodyKind.Girl), static u => u.key.StartsWith("MIMZU", StringComparison.Ordinal));
    }
}
