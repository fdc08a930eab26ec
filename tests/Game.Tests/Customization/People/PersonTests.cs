using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Xunit;

namespace Kobura.GameTests.Customization.People;

public sealed class PersonTests
{
    private static readonly Catalogue Everything = new(typeof(PersonBuilder).Assembly);

    [Fact]
    public void A_person_appears_while_frames_go_on_and_survives_a_damaged_model_file()
    {
        using var game = new GameFixture(Everything);
        game.Storage.WriteText("people/BLAZER_WINTER_DEFAULT.body", "no model at all, but long enough to look like one: " + new string('x', 100));
        var person = game.World.Spawn("people/girl").Get<Person>()!;
        Assert.True(game.World.RunUntil(() => person.IsReady));
        Assert.Equal(["COSTUME", "SKIN", "HAIR", "FACE", "MOUTH"], person.Body.Materials.Select(m => m.Name));
        Assert.True(game.Storage.ReadBytes("people/BLAZER_WINTER_DEFAULT.body")!.Length > 10_000);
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

        Assert.Equal(2, lines.Count);
    }

    [Fact]
    public void Faces_change_with_orders_and_blink_by_themselves()
    {
        using var world = new World(Everything);
        var person = PersonBuilder.Build(world.Create("person"), new Look());
        person.Finish();
        var face = person.Object.Get<Face>()!;
        Texture Eyes()
        {
            world.Step(0.01f);
            world.Get<PeopleWorkshop>().Finish();
            world.Step(0f);
            return person.Body.Materials[3].Texture!;
        }

        var open = Eyes();
        face.Express("surprised", 1f);
        Assert.NotSame(open, Eyes());
        world.Run(1.1f);
        var seen = new HashSet<Texture>();
        for (int i = 0; i < 700; i++)
        {
            seen.Add(Eyes());
        }

        Assert.Contains(open, seen);
        Assert.True(seen.Count > 1);
    }
}
