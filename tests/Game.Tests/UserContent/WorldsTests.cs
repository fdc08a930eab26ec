/*
 * Checks that built worlds survive saving, loading, joining and sharing. A test puts a
 * BuildingGround, and often a WorldLook, into a fresh world, records it with BuiltWorld.Of and
 * brings it back with BuiltWorld.Show. The keeps argument tells an own world from somebody else's,
 * and much depends on it: what may be lost, what is saved and whether the sky is remembered. New
 * components get a short Run before they are used, and destroying them followed by another Run
 * stands for leaving the place. The last two tests check records as text, without a ground.
 */
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Places;
using Kobura.Game.Poses;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Building;
using Kobura.Server.Creations;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.UserContent;

public sealed class WorldsTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_world_comes_back_as_it_stood_with_its_sky_and_can_be_added_to_another()
    {
        var (world, look) = (_game.World, _game.World.Create("Look").Add<WorldLook>());
        var ground = world.Create("Ground").Add<BuildingGround>();
        world.Run(0.1f);
        ground.Place(ThingKind.Find("bench")!, new Vector3(2f, 0f, 3f), Angles.ToRotation(0f, 90f, 0f), Pattern.All[3]);
        var pot = ground.Place(ThingKind.Find("flower-pot")!, Vector3.Zero, Quaternion.Identity)!;
        new EditedThing(ground, pot.Id) { Form = pot.Form with { Color = Color.FromHex("#E2604F"), Size = new Vector3(2f, 1f, 1f) } }.Settle();
        look.Show(4, Color.FromHex("#80FF80"));
        look.ShowWeather(1);
        WorldLook.ShowNight(true);
        // Renames the bench to a kind that the catalogue doesn't have, as in a world saved by a
        // newer game.
        string text = BuiltWorld.Of(world)!.ToJson().Replace("\"key\":\"bench\"", "\"key\":\"bench-of-tomorrow\"", StringComparison.Ordinal);
        string before = Shown();

        // The ids are copied first, because TakeAway changes the collection they are read from.
        ground.TakeAway(ground.Things.Select(static t => t.Id).ToArray());
        look.Show(0, Color.White);
        WorldLook.ShowNight(false);
        Assert.True(BuiltWorld.Show(world, WorldRecord.Read(text)!, keeps: true));
        Assert.Equal((4, true, WeatherKind.Rain), (look.Sky, SchoolClock.Instance.IsNight, Weather.Instance.Kind));
        // The unknown bench is left out and the rest of the world still loads.
        var only = Assert.Single(ground.Things);
        Assert.Equal((pot.Kind, new Vector3(2f, 1f, 1f), Color.FromHex("#E2604F")), (only.Kind, only.Form.Size, only.Form.Color));

        Assert.True(BuiltWorld.Show(world, WorldRecord.Read(text.Replace("bench-of-tomorrow", "bench", StringComparison.Ordinal))!, keeps: true));
        Assert.Equal(before, Shown());
        world.Run(0.1f);
        BuiltWorld.Show(world, WorldRecord.Read(text)!, keeps: true, addAt: new Vector3(5f, 0f, 0f));
        // The added text still has the unknown bench, so one pot joins the two things already
        // there. It stood at the origin and is moved by 5, past the bench at x 2.
        Assert.Equal((3, 5f), (ground.Things.Count, ground.Things.Max(static t => t.Form.Place.X)));
        Assert.Equal(world.Time.RealNow, look.WorldLoadedAt);

        // Leaves out the first 13 characters of each text and sorts the rest, so neither they nor
        // the order of the things affects the comparison.
        string Shown() => string.Join('\n', ground.Things.Select(static t => t.ToText()[13..]).Order());
    }

    [Fact]
    public void White_paint_and_own_photo_frames_come_back_with_a_world_that_is_loaded_twice()
    {
        var (world, ground) = (_game.World, _game.World.Create("Ground").Add<BuildingGround>());
        world.Run(0.1f);
        // White is given explicitly here, which is not the same as a form without a colour. Saving
        // must keep the two apart.
        ground.Place(new PlacedThing(PlacedThing.NewId(), ThingKind.Find("sofa")!, new Form(default, Quaternion.Identity, Vector3.One, Color.White), 0));
        var frame = ground.Place(ThingKind.Find(ThingKind.OwnFrame)!, Vector3.UnitX, Quaternion.Identity)!;
        var kept = BuiltWorld.Of(world)!;
        Assert.True(BuiltWorld.Show(world, kept, keeps: true));
        BuiltWorld.Show(world, kept, keeps: true, addAt: Vector3.UnitZ);
        Assert.All(ground.Things.Where(static t => t.Kind.Name == "sofa"), static t => Assert.Equal(Color.White, t.Form.Color));
        // The copy hung by the second load must not take over the id of the first frame, or this
        // lookup would find it at another place.
        Assert.Equal(frame.Form.Place, ground.Things[frame.Id]?.Form.Place);
        // Two things were loaded and the same two added one unit further on.
        Assert.Equal(4, ground.Things.Count);
    }

    [Fact]
    public void A_foreign_world_that_repeats_the_players_frame_hangs_up_no_photo()
    {
        string frames = ServerFiles.Own("things/own-photos.txt");
        var (world, frame) = (_game.World, PlacedThing.NewId());
        world.Create("Ground").Add<BuildingGround>();
        world.Run(0.1f);
        SaveGame.Instance.newJSON.jsonPossession.miyanesTakenPictures.Add("Mine.png");
        world.Get<OwnFrames>().Hang(frame, "Mine.png");
        string before = _game.Storage.ReadText(frames)!;
        // Three things claim the id of the player's own frame, so a loader that trusted ids would
        // touch the note of which photo hangs there.
        WorldRecord.Thing[] same = [.. Enumerable.Range(0, 3).Select(_ => new WorldRecord.Thing { key = ThingKind.OwnFrame, frame = frame })];
        Assert.True(BuiltWorld.Show(world, new WorldRecord { jsonJSONSaveObjects = [.. same] }, keeps: false, number: 5));
        Assert.Equal(before, _game.Storage.ReadText(frames));
    }

    [Fact]
    public void Own_photos_are_not_in_pictures_that_others_see()
    {
        var world = _game.World;
        world.Create("Eye").Add<Camera>();
        world.Create("Ground").Add<BuildingGround>().Place(ThingKind.Find("bench")!, default, Quaternion.Identity);
        var frame = world.Spawn("props/photo-frame", default).Get<FramedPhoto>()!;
        frame.OwnPhoto = "diary.jpg";
        world.Interface.Open<WorldsMenu>();
        world.Interface.Find<TextField>("slot-name")!.Text = "Castle";
        world.Interface.Click("save");
        world.Run(0.1f);
        // The photo's sheet is hidden from the camera that takes the world's picture, while the
        // frame around it may be seen.
        Assert.Contains(frame.Sheet.Object, world.Find("view")!.Get<Camera>()!.HiddenObjects);
        PersonBuilder.Build(world.Create("avatar"), new Look()).Object.Add<Game.Player.Avatar>(static a => a.IsOwn = true);
        world.Routines.Start(Portrait.Take(world, Portrait.Whole, static _ => { }));
        // The portrait's camera is looked up while the routine is still at work, so the wait ends
        // as soon as it exists.
        Assert.True(world.RunUntil(() => world.Find("Portrait") is not null));
        Assert.Contains(frame.Sheet.Object, world.Find("Portrait")!.Get<Camera>()!.HiddenObjects);
    }

    [Fact]
    public void Loading_a_world_asks_before_unsaved_buildings_are_lost_and_an_own_world_is_kept_again()
    {
        var (world, ground) = (_game.World, _game.World.Create("Ground").Add<BuildingGround>());
        world.Run(0.1f);
        Place("bench");
        var mine = BuiltWorld.Of(world)!;
        // The same bench counts as lost if an own world is loaded over it, but not if somebody
        // else's is, since that is merely visited.
        Assert.True(ground.WouldLose(keeps: true));
        Assert.False(ground.WouldLose(keeps: false));

        BuiltWorld.Show(world, new WorldRecord(), keeps: false);
        // During the visit the player's own bench is still unsaved, so loading an own world has to
        // ask even now.
        Assert.True(ground.IsForeign && ground.WouldLose(keeps: true));
        BuiltWorld.Show(world, mine, keeps: true);
        Assert.False(ground.IsForeign || ground.WouldLose(keeps: true));
        Place("sofa");
        ground.Object.Destroy();
        world.Run(0.1f);
        // The new ground gets no record from the test, so both things must come from what was kept
        // by itself. The sofa shows that building after a load is kept too.
        ground = world.Create("Ground").Add<BuildingGround>();
        world.Run(0.1f);
        Assert.Equal(["bench", "sofa"], ground.Things.Select(static t => t.Kind.Name));

        void Place(string kind) => ground.Place(ThingKind.Find(kind)!, default, Quaternion.Identity);
    }

    [Fact]
    public void Buildings_in_somebody_elses_world_are_kept_as_the_last_visit()
    {
        var (world, ground) = (_game.World, _game.World.Create("Ground").Add<BuildingGround>());
        world.Run(0.1f);
        var castle = new WorldRecord();
        castle.jsonJSONSaveObjects.AddRange(Enumerable.Range(0, 20).Select(static i => new WorldRecord.Thing { key = "bench", pos = new(i, 0f, 0f) }));
        BuiltWorld.Show(world, castle, keeps: false);
        world.Run(3f);
        // Just looking at somebody else's world writes no save.
        Assert.Empty(GameState.Storage.Files("world-safes"));
        ground.Place(ThingKind.Find("sofa")!, new Vector3(0f, 0f, 3f), Quaternion.Identity);
        world.Run(2f);
        ground.Object.Destroy();
        world.Run(0.1f);
        // The save holds the 20 benches of the visited world and the one sofa added to it.
        Assert.Equal(21, new SaveSlots<WorldRecord>("world-safes").Load("Last visit")!.jsonJSONSaveObjects.Count);
    }

    [Fact]
    public void The_rain_of_a_world_stays_there()
    {
        var look = _game.World.Create("Look").Add<WorldLook>();
        look.ShowWeather(2);
        // Two changes in a row: leaving must return to clear, automatic weather and not to the one
        // shown before the rain.
        look.ShowWeather(1);
        look.Object.Destroy();
        _game.World.Run(0.1f);
        Assert.Equal((WeatherKind.Clear, true), (Weather.Instance.Kind, Weather.Instance.IsAutomatic));
    }

    [Fact]
    public void The_green_keeps_its_sky_but_not_that_of_somebody_elses_world()
    {
        var (look, ground) = Visit();
        look.Show(3, Color.White);
        look.ShowWeather(1);
        _game.World.Run(0.1f);
        // This sky, 5, is on show when the player leaves, so a plain copy of the last sky would
        // bring back the wrong one.
        BuiltWorld.Show(_game.World, new WorldRecord { SKYBOX = 5 }, keeps: false);
        _game.World.Run(0.1f);
        look.Object.Destroy();
        ground.Object.Destroy();
        _game.World.Run(0.1f);

        (look, _) = Visit();
        Assert.Equal((3, WeatherKind.Rain), (look.Sky, Weather.Instance.Kind));

        (WorldLook, BuildingGround) Visit()
        {
            // Builds the place anew on each call, so what the second visit shows must come from
            // what KeptSky stored.
            var place = _game.World.Create("Green");
            var visit = (place.Add<WorldLook>(), _game.World.Create("Ground").Add<BuildingGround>());
            place.Add<KeptSky>();
            _game.World.Run(0.1f);
            return visit;
        }
    }

    [Theory]
    [InlineData("""{"SKYBOX":99}""", false)]
    [InlineData("""{"jsonJSONSaveObjects":[null]}""", false)]
    [InlineData("""{"jsonJSONSaveObjects":[{"key":"bench"}]}""", true)]
    [InlineData("[1", false)]
    public void Invalid_worlds_are_refused(string text, bool isWorld) => Assert.Equal(isWorld, WorldRecord.Read(text) is not null);

    [Fact]
    public void Others_get_no_private_pictures_and_the_weight_comes_from_the_catalogue()
    {
        var kind = CreationKind.Find("world")!;
        // The sender adds a price, a resource value and a file path of their own, none of which
        // may be taken over.
        string sent = Convert.ToBase64String(
            Encoding.UTF8.GetBytes("""{"NIGHT":true,"jsonJSONSaveObjects":[{"key":"bench","price":1,"resource":1,"tKey":"/home/me/secret.png"}]}"""));
        string kept = kind.Check(sent);
        Assert.DoesNotContain("secret", Encoding.UTF8.GetString(Convert.FromBase64String(kept)), StringComparison.Ordinal);
        // Reads the checked text and not the sent one, so the facts describe what is really kept.
        var facts = kind.Read(kept);
        Assert.Equal(CatalogueThing.Find("bench")!.Weight, facts.Weight);
        Assert.Contains(("time", "night"), facts.Facets);
    }
}
