using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Handmade;
using Kobura.Protocol.Looks;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization.Handmade;

public sealed class WorkbenchTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue(), hasBodies: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_was_never_kept_still_lies_there_after_the_game_has_ended()
    {
        var screens = _game.World.Interface;
        screens.Open<WorkbenchScreen>();
        foreach (string choice in new[] { "Small parts", "Solids", "ball", "own-look" })
        {
            screens.Click(choice);
        }

        _game.World.Run(0.1f);
        screens.Click("close");
        using var next = new World();
        Assert.Single(next.Get<Workbench>().Thing.item.All);
    }

    [Fact]
    public void What_is_built_is_kept_with_its_places_and_worn_by_its_name()
    {
        var screens = _game.World.Interface;
        screens.Open<WorkbenchScreen>();
        foreach (string choice in new[] { "Small parts", "Solids", "ball", "own-look", "own-look" })
        {
            screens.Click(choice);
        }

        _game.World.Run(0.1f);
        screens.Click("double");
        _game.World.Run(0.1f);
        screens.Click("undo");
        Assert.Equal(2, _game.World.Get<Workbench>().Thing.item.All.Count());

        screens.Click("Wear");
        screens.Click(screens.Find<ScrollList>("bones")!.Reveal(0)!);
        _game.World.Run(0.1f);
        Name("save", "Head");
        Assert.NotNull(screens.Find("name-fault"));
        Type("Garden");
        var kept = OwnThings.Load("Garden")!;
        Assert.Equal((2, Workbench.FirstWay, "Head"), (kept.item.All.Count(), Assert.Single(kept.Ways).Name, Assert.Single(kept.Ways[0].mappings).node));

        // Numbers aren't used again.
        screens.Click("double");
        screens.Click("remove");
        screens.Click(screens.Find<ScrollList>("bones")!.Reveal(1)!);
        Assert.Equal(["1", "3"], _game.World.Get<Workbench>().Thing.Ways[0].mappings.Select(static m => m.mappingName));
        screens.Click("remove");

        Name("new-way", "Blue");
        screens.Click("save");
        Assert.Equal([1, 1], OwnThings.Ways("Garden").Select(static w => w.mappings.Count));
        screens.Click("remove-way");
        screens.Click("yes");
        screens.Click("save");
        Assert.Equal(Workbench.FirstWay, Assert.Single(OwnThings.Ways("Garden")).Name);

        var somebody = _game.World.Create("somebody");
        somebody.Dress(new EquippedKoburaTransfer { ASSET_2_0_EQUIPS = [new Asset20 { asset_id = HandmadeThings.NameOfOwn("Garden") }] }).Finish();
        Assert.True(Assert.Single(somebody.AllBelow<WornPiece>()).Object.Get<MeshRenderer>()!.Mesh!.Indices.Length > 0);

        // What is kept nowhere is cleared away only when the player says so.
        var bench = _game.World.Get<Workbench>();
        screens.Click(screens.Find<ScrollList>("bones")!.Reveal(1)!);
        Workbench.Go(screens.Screen<WorkbenchScreen>()!, new HandmadeThing(), "Another");
        Assert.Equal("Garden", bench.Name);
        screens.Click("no");
        screens.Click("save");
        Workbench.Go(screens.Screen<WorkbenchScreen>()!, new HandmadeThing(), "Another");
        Assert.Equal("Another", bench.Name);

        void Name(string button, string name)
        {
            screens.Click(button);
            Type(name);
        }

        void Type(string name)
        {
            screens.Find<TextField>("name-field")!.Text = name;
            screens.Click("yes");
            _game.World.Run(0.1f);
        }
    }

    /// <summary>A bench is of wood and of metal.</summary>
    [Fact]
    public void Each_surface_of_a_part_has_a_colour_of_its_own_and_the_others_keep_theirs()
    {
        var part = new HandmadeThing.Part { resourcePath = "props/bench" };
        var it = PartObjects.Make(part, _game.World.Create("thing").Transform)!;
        var before = Colors();
        part.materials.Add(new HandmadeThing.Paint { materialIndex = 2, colorUntouched = false, color = new(0f, 0.9f, 0.2f) });
        PartObjects.Show(part, it);
        Assert.Contains(Colors(), static c => c.G > 2 * c.R);
        Assert.Equal(before.MaxBy(static c => c.Count), Colors().MaxBy(static c => c.Count));

        part.materials.Clear();
        PartObjects.Show(part, it);
        Assert.Equal(before, Colors());

        List<(byte R, byte G, int Count)> Colors() =>
            [.. it.AllBelow<MeshRenderer>().SelectMany(static r => r.Mesh!.Colors!).GroupBy(static c => (c.R, c.G)).Select(static g => (g.Key.R, g.Key.G, g.Count())).Order()];
    }

    [Theory]
    [InlineData("Hat", true)]
    [InlineData("Hat†Blue", false)]
    [InlineData("a/b", false)]
    [InlineData("..", false)]
    [InlineData("head", false)]
    [InlineData("Hat#1", false)]
    public void Names_become_files_and_tell_what_belongs_together(string name, bool isPossible) => Assert.Equal(isPossible, HandmadeThing.IsName(name));
}
