/*
 * Checks how people get their bodies, clothes, hair and faces, from the model files on disk to the
 * textures shown. Each test makes its own world or game fixture and builds people with
 * PersonBuilder or Spawn. Finish completes a look at once, while RunUntil plays frames until the
 * work has come in by itself, so a test picks the one whose path it checks. Only the catalogue is
 * shared between the tests.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization.Dyeing;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Customization.People;

public sealed class PersonTests
{
    private static readonly Catalogue Everything = GameComposition.Catalogue();

    [Fact]
    public void A_person_appears_while_frames_go_on_and_survives_a_damaged_model_file()
    {
        using var game = new GameFixture(Everything, hasBodies: true);
        // The junk is about 150 characters long, so the check for more than 10,000 bytes below
        // passes only if the file has been written anew.
        game.Storage.WriteText("people/BLAZER_WINTER_DEFAULT.body", "no model at all, but long enough to look like one: " + new string('x', 100));
        var person = game.World.Spawn("people/girl").Get<Person>()!;
        Assert.True(game.World.RunUntil(() => person.IsLookVisible));
        // The order counts, as other tests here take the costume by index 0 and the face by index
        // 3.
        Assert.Equal(["COSTUME", "SKIN", "HAIR", "FACE", "MOUTH"], person.Body.Materials.Select(m => m.Name));
        Assert.True(game.Storage.ReadBytes("people/BLAZER_WINTER_DEFAULT.body")!.Length > 10_000);
    }

    [Fact]
    public void Clothes_in_ever_new_colours_do_not_fill_the_disk()
    {
        using var game = new GameFixture(Everything, hasBodies: true);
        game.Storage.WriteText("people/BOY_COAT.body", "");
        for (int i = 0; i < 300; i++)
        {
            // Together with the plain coat this makes 301 files, so the upper limit of 250 holds
            // only if building a dyed outfit clears old ones away. The plain coat and the new dyed
            // file must survive that.
            game.Storage.WriteText($"people/BOY_COAT~top{i}.body", "");
        }

        string dyes = ClothDyes.Write("", new Dictionary<string, Color> { [ClothDyes.AreasOf(Look.DefaultOutfit)[0].Id] = Color.FromHex("#3B9A9C") });
        string dyed = ClothDyes.DyedOutfit(Look.DefaultOutfit, "", dyes);
        PersonBuilder.Build(game.World.Create("somebody"), new Look { Outfit = dyed }).Finish();
        Assert.True(game.Storage.Exists($"people/{dyed}.body") && game.Storage.Exists("people/BOY_COAT.body"));
        Assert.InRange(game.Storage.Files("people").Count, 2, 250);
    }

    [Theory]
    [InlineData("#FFBA79", 0f, 0.12f)]
    [InlineData("#4F82D8", 0.2f, 1f)]
    public void White_clothes_look_like_skin_in_no_shade(string shade, float least, float most)
    {
        using var world = new World(Everything);
        var person = PersonBuilder.Build(world.Create("person"), new Look { ClothShade = Color.FromHex(shade) });
        person.Finish();
        var tint = person.Body.Materials.First(static m => m.Name == "COSTUME").ShadeTint;
        Assert.InRange(Color.FromParts(tint.X, tint.Y, tint.Z).ToHsv().Saturation, least, most);
    }

    [Fact]
    public void Unknown_keys_show_the_default_and_are_logged_once()
    {
        var lines = new List<string>();
        using var world = new World(Everything, log: new Log { Write = lines.Add });
        for (int i = 0; i < 2; i++)
        {
            var person = PersonBuilder.Build(world.Create("person"), new Look { Outfit = "NOTHING", Hair = "NOTHING" });
            person.Finish();
            Assert.True(person.Body.Mesh!.Indices.Length > 0);
        }

        // Two people with two unknown keys each make four misses, but only one line per key is
        // expected.
        Assert.Equal(2, lines.Count);
    }

    [Fact]
    public void People_with_other_faces_and_heights_share_one_body_mesh()
    {
        using var world = new World(Everything);
        var usual = PersonBuilder.Build(world.Create("usual"), new Look());
        var other = PersonBuilder.Build(world.Create("other"), new Look().With("tall long straight"));
        usual.Finish();
        other.Finish();
        Assert.Same(usual.Body.Mesh, other.Body.Mesh);
        Assert.Equal(1.07f, other.Transform.WorldScale.Y / usual.Transform.WorldScale.Y, 0.001f);

        var (chin, nose, eyes) = (new Vector3(0f, 1.02f, 0.1f), new Vector3(0f, 1.12f, 0.17f), new Vector3(0f, 1.17f, 0.155f));
        Assert.InRange(Shown(usual, "face", chin).Y - Shown(other, "face", chin).Y, 0.01f, 0.03f);
        Assert.InRange(Shown(other, "nose", nose).Z - Shown(usual, "nose", nose).Z, 0.005f, 0.03f);
        // A longer face lowers the chin but must leave the eyes at their height.
        Assert.Equal(Shown(usual, "face", eyes).Y, Shown(other, "face", eyes).Y, 0.001f);

        static Vector3 Shown(Person person, string bone, Vector3 modelled)
        {
            var bones = person.Object.Get<Skeleton>()!;
            // Takes the point into the bone's space and adds the bone's local position. The mesh
            // is shared, so a difference between two people can come only from their skeletons.
            return Vector3.Transform(modelled, bones.InverseBind[bones.IndexOf(bone)]) + bones[bone]!.LocalPosition;
        }
    }

    [Fact]
    public void Pictures_of_players_never_undress_anyone()
    {
        using var world = new World(Everything);
        var person = PersonBuilder.Build(world.Create("person"), new Look());
        person.Finish();
        var costume = person.Body.Materials[0];
        var own = costume.Texture!.FinerPicture!();
        var painted = new Picture(64, 64);
        for (int i = 0; i < 64 * 64; i++)
        {
            // The left half is clear, the upper right quarter skin-coloured and the lower right
            // one green. With x = i % 64 and y = i / 64, i = 650 is the clear pixel (10, 10).
            painted[i % 64, i / 64] = i % 64 < 32 ? Color.Clear : i / 64 < 32 ? new Look().Skin : Color.FromHex("#20C040");
        }

        var raw = costume.Texture = new Texture(painted, "from a player");
        (costume.Transparent, costume.Cutoff, costume.Tint) = (true, 0.5f, Color.Clear);
        Assert.True(world.RunUntil(() => costume.Texture != raw && costume.Texture.Width == 64));
        var shown = costume.Texture.Picture!;
        Assert.Equal(own[120, 80], shown[10, 10]);
        // Skin colour painted on clothes must turn almost white or grey, while the green stays
        // exact.
        Assert.True(shown[50, 10].ToHsv().Saturation < 0.1f);
        Assert.Equal(Color.FromHex("#20C040"), shown[50, 50]);
        Assert.True(costume is { Transparent: false, Cutoff: 0f, Tint.A: 255 });
    }

    [Fact]
    public void An_awaited_person_shows_at_once_and_their_own_look_is_made_first()
    {
        using var world = new World(Everything);
        // With a single worker the looks are made one after another, which makes their order
        // visible.
        world.Add(new PeopleWorkshop(workers: 1));
        var there = PersonBuilder.Build(world.Create("there"), new Look());
        there.Finish();
        string[] outfits = ["SAILOR_SUMMER_DEFAULT", "CASUAL_WEAR", "GYM_OUTFIT", "JUDO_OUTFIT"];
        var (first, last) = (outfits.Select(o => PersonBuilder.Build(world.Create(o), new Look { Outfit = o })).ToArray(), new Look { Outfit = "CASUAL_COOKING" });
        var newcomer = PersonBuilder.Build(world.Create("newcomer"), last);
        newcomer.IsAwaited = true;
        // The newcomer first borrows the finished body of the other person, although four looks
        // were asked for earlier.
        Assert.True(world.RunUntil(() => newcomer.Body.Mesh is not null));
        Assert.Same(there.Body.Mesh, newcomer.Body.Mesh);
        Assert.False(newcomer.IsLookVisible);
        Assert.Null(first[^1].Body.Mesh);
        Assert.True(world.RunUntil(() => newcomer.IsLookVisible));
        Assert.NotSame(there.Body.Mesh, newcomer.Body.Mesh);
        // The last of the four earlier looks is still missing, so the newcomer's has overtaken it.
        Assert.False(first[^1].IsLookVisible);
    }

    [Fact]
    public void Faces_change_with_orders_and_blink_by_themselves()
    {
        using var world = new World(Everything);
        world.Get<Graphics>().Eye = Vector3.UnitZ;
        var person = PersonBuilder.Build(world.Create("person"), new Look());
        person.Finish();
        var face = person.Object.Get<Face>()!;
        Texture Eyes()
        {
            world.Step(0.01f);
            // Finish completes the pictures under way between two steps. The second step lasts
            // zero seconds, so the result can show without time moving on.
            world.Get<PeopleWorkshop>().Finish();
            world.Step(0f);
            return person.Body.Materials[3].Texture!;
        }

        var open = Eyes();
        face.Express("surprised", 1f);
        Assert.NotSame(open, Eyes());
        world.Run(1.1f);
        var seen = new HashSet<Texture>();
        // 700 steps of 0.01 make 7 seconds without a new order, so a texture other than the open
        // eyes has to come from blinking.
        for (int i = 0; i < 700; i++)
        {
            seen.Add(Eyes());
        }

        Assert.Contains(open, seen);
        Assert.True(seen.Count > 1);
    }
}
