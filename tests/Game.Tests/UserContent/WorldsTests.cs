using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Foundation;
using Kobura.Game.Places;
using Kobura.Game.Places.Building;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Building;
using Kobura.Server.Creations;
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
        string text = BuiltWorld.Of(world)!.ToJson().Replace("\"key\":\"bench\"", "\"key\":\"bench-of-tomorrow\"", StringComparison.Ordinal);
        string before = Shown();

        ground.TakeAway(ground.Things.Select(static t => t.Id).ToArray());
        look.Show(0, Color.White);
        WorldLook.ShowNight(false);
        Assert.True(BuiltWorld.Show(world, WorldRecord.Read(text)!, keeps: true));
        Assert.Equal((4, true, WeatherKind.Rain), (look.Sky, SchoolClock.Instance.IsNight, Weather.Instance.Kind));
        var only = Assert.Single(ground.Things);
        Assert.Equal((pot.Kind, new Vector3(2f, 1f, 1f), Color.FromHex("#E2604F")), (only.Kind, only.Form.Size, only.Form.Color));

        Assert.True(BuiltWorld.Show(world, WorldRecord.Read(text.Replace("bench-of-tomorrow", "bench", StringComparison.Ordinal))!, keeps: true));
        Assert.Equal(before, Shown());
        BuiltWorld.Show(world, WorldRecord.Read(text)!, keeps: true, addAt: new Vector3(5f, 0f, 0f));
        Assert.Equal((3, 5f), (ground.Things.Count, ground.Things.Max(static t => t.Form.Place.X)));

        string Shown() => string.Join('\n', ground.Things.Select(static t => t.ToText()[13..]).Order());
    }

    [Fact]
    public void The_rain_of_a_world_stays_there()
    {
        var look = _game.World.Create("Look").Add<WorldLook>();
        look.ShowWeather(2);
        look.ShowWeather(1);
        look.Object.Destroy();
        _game.World.Run(0.1f);
        Assert.Equal((WeatherKind.Clear, true), (Weather.Instance.Kind, Weather.Instance.Changes));
    }

    [Fact]
    public void The_green_keeps_its_sky_but_not_that_of_somebody_elses_world()
    {
        var (look, ground) = Visit();
        look.Show(3, Color.White);
        look.ShowWeather(1);
        _game.World.Run(0.1f);
        BuiltWorld.Show(_game.World, new WorldRecord { SKYBOX = 5 }, keeps: false);
        _game.World.Run(0.1f);
        look.Object.Destroy();
        ground.Object.Destroy();
        _game.World.Run(0.1f);

        (look, _) = Visit();
        Assert.Equal((3, WeatherKind.Rain), (look.Sky, Weather.Instance.Kind));

        (WorldLook, BuildingGround) Visit()
        {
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
    public void What_can_not_be_a_world_is_refused(string text, bool isWorld) => Assert.Equal(isWorld, WorldRecord.Read(text) is not null);

    [Fact]
    public void Others_get_no_private_pictures_and_the_weight_comes_from_the_catalogue()
    {
        var kind = CreationKind.Find("world")!;
        string sent = Convert.ToBase64String(
            Encoding.UTF8.GetBytes("""{"NIGHT":true,"jsonJSONSaveObjects":[{"key":"bench","price":1,"resource":1,"tKey":"/home/me/secret.png"}]}"""));
        string kept = kind.Check(sent);
        Assert.DoesNotContain("secret", Encoding.UTF8.GetString(Convert.FromBase64String(kept)), StringComparison.Ordinal);
        var facts = kind.Read(kept);
        Assert.Equal(CatalogueThing.Find("bench")!.Weight, facts.Weight);
        Assert.Contains(("time", "night"), facts.Facets);
    }
}
