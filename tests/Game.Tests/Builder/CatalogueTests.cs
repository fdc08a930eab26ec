/*
 * Checks the builder from its data to its screen: the kinds, houses and ruin plans in the text
 * tables, and placing, moving, varying and undoing things through BuilderScreen. The data tests
 * read the tables and look at each entry. The screen tests share one set-up order: spawn an
 * avatar, create a ground, run the world briefly, and only then open the screen, whose effects are
 * read from the ground's things.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests.Builder;

public sealed class CatalogueTests
{
    [Fact]
    public void Everything_in_the_catalogue_can_be_placed_and_has_few_colliders()
    {
        using var world = new World(GameComposition.Catalogue());
        Assert.All(ThingKind.All, kind =>
        {
            Assert.True(world.Catalogue.HasTemplate(kind.Template), kind.Template);
            var it = world.Spawn(kind.Template);
            // The length is the diagonal of the bounds, so this catches things that came out empty
            // or hugely scaled.
            Assert.InRange(Bounds.Of(it).Size.Length(), 0.1f, 60f);

            // Things with many colliders take long to remove.
            Assert.InRange(it.AllBelow<Collider>().Count(), 0, kind.Weight * 2);
        });
        Assert.All(TextTable.Read("houses").Blocks, static house => Assert.NotEmpty(HousePiece.Read(house)));
        Assert.True(ThingKind.All.Count >= 120);
        Assert.True(ThingKind.All.Count(static k => k.Weight <= 9) >= 40);
    }

    /// <summary>
    /// The two rows run the same steps with a keyboard and with a gamepad.
    /// </summary>
    [Theory]
    [InlineData(Key.F2, Key.Escape, Key.Down, Key.Enter)]
    [InlineData(Key.PadMenu, Key.PadEast, Key.PadDown, Key.PadSouth)]
    public void Without_a_mouse_things_are_placed_by_keys_and_each_key_is_explained(Key on, Key back, Key down, Key choose)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (world, screens) = (game.World, game.World.Interface);
        Controls.Apply(world.Input, new());
        world.Spawn(AvatarTemplate.Name);
        var ground = world.Create("Ground").Add<BuildingGround>();
        world.Run(0.1f);
        screens.Open<BuilderScreen>();
        Press(on);
        Press(down);
        // It takes several choices to get from the panel to a kind, so the key is pressed until a
        // thing lies on the ground, four times at most.
        for (int i = 0; i < 4 && !ground.Things.Any(); i++)
        {
            Press(choose);
        }

        var first = Assert.Single(ground.Things).Form.Place;
        // With a thing in hand no button has the focus, and the arrow key therefore moves the
        // thing and not the selection.
        Assert.Null(screens.FocusedHud);
        Press(down);
        Assert.NotEqual(first, ground.Things.Single().Form.Place);
        // The same key leads round in a circle: from the thing to the tools, to the panel, to
        // walking and back to the thing. The back key leads from the tools straight to the thing.
        Press(on, "On to the tools");
        Assert.True(screens.Focused!.IsInside(screens.Find("edit-bar")!));
        Press(back, "Back to it");
        Press(on, "On to the tools");
        Press(on, "To the panel");
        Press(on, "Walk on");
        Assert.False(screens.HasKeyboard);
        Press(on, "Back to it");
        Press(back, "Leave it like this");
        Assert.Null(screens.Find("edit-bar"));

        for (int i = 0; i < 4; i++)
        {
            Press(back);
        }

        Assert.Null(screens.Screen<BuilderScreen>());

        // The hint is checked before the key goes down, because it tells what the key is about to
        // do. Without a text the check is skipped.
        void Press(Key key, string? told = null)
        {
            Assert.True(told is null || screens.Find("panel-key")!.Tree().OfType<Label>().Any(l => l.Text == told), told);
            world.Input.Press(key);
            world.Run(0.1f);
            world.Input.Release(key);
            world.Run(0.1f);
        }
    }

    [Fact]
    public void Nothing_is_placed_behind_a_wall_even_if_somebody_stands_before_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.Spawn(AvatarTemplate.Name);
        var ground = world.Create("Ground").Add<BuildingGround>();
        var wall = world.Create("Wall");
        // The wall stands on the floor, as 1.5 is half its height, and its near side is at 2.85.
        wall.Transform.Position = new Vector3(0f, 1.5f, 3f);
        wall.Add<BoxCollider>(static b => b.Size = new Vector3(20f, 3f, 0.3f));
        world.Run(0.1f);
        var builder = world.Interface.Open<BuilderScreen>();
        builder.Add(ThingKind.All.Single(static k => k.Template == "props/balloon"), null);
        Assert.True(Assert.Single(ground.Things).Form.Place.Z < 3f);

        // The classmate stands between the player and the wall. A search for a free place that
        // looks past people must still stop at the wall behind them.
        world.Create("Classmate").Add<CharacterBody>().Transform.Position = new Vector3(0f, 0f, 1.5f);
        world.Run(0.1f);
        builder.Add(ThingKind.Find("flower-pot")!, null);
        Assert.All(ground.Things, static t => Assert.True(t.Form.Place.Z < 3f, $"{t.Form.Place}"));
    }

    [Fact]
    public void Another_pattern_changes_the_thing_in_hand_and_the_same_one_adds_a_second_thing()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.Spawn(AvatarTemplate.Name);
        var ground = world.Create("Ground").Add<BuildingGround>();
        world.Run(0.1f);
        var builder = world.Interface.Open<BuilderScreen>();
        var chair = ThingKind.Find("armchair")!;
        builder.Add(chair, null);
        // The chair just added is still in hand, so a different pattern changes it and the count
        // stays at one. Asking for the pattern it already has adds another chair.
        builder.Add(chair, chair.Variants[0]);
        Assert.Equal(chair.Variants[0], Assert.Single(ground.Things).Pattern);
        builder.Add(chair, chair.Variants[0]);
        Assert.Equal(2, ground.Things.Count);
    }

    [Fact]
    public void The_undo_keys_belong_to_the_builder_even_with_nothing_in_hand()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.Spawn(AvatarTemplate.Name);
        var ground = world.Create("Ground").Add<BuildingGround>();
        world.Run(0.1f);
        world.Interface.Open<BuilderScreen>().Add(ThingKind.Find("armchair")!, null);
        world.Run(0.1f);
        // Escape lets go of the chair but leaves it on the ground, which makes this the case with
        // nothing in hand.
        world.Input.Press(Key.Escape);
        world.Run(0.1f);
        world.Input.Press(Key.LeftControl);
        world.Input.Press(Key.Z);
        // No frame runs between the key press and this check, so the undo has to happen while the
        // press is handled. The key then counts as not pressed, and nothing else in the game
        // reacts to it.
        Assert.Empty(ground.Things);
        Assert.False(world.Input.WasPressed(Key.Z));
    }

    [Fact]
    public void A_new_ruin_replaces_the_last_one_and_can_be_undone_while_houses_add_up()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.Spawn(AvatarTemplate.Name);
        var ground = world.Create("Ground").Add<BuildingGround>(static g => g.Radius = 60f);
        world.Run(0.1f);
        var builder = world.Interface.Open<BuilderScreen>();
        var wall = new HousePiece(ThingKind.Find("wall")!, new Form(default, Quaternion.Identity, Vector3.One));
        // Pieces without a number are parts of houses and stay, so these two calls leave two
        // walls.
        builder.Build([wall]);
        builder.Build([wall]);
        builder.Build([wall with { Number = 0 }, wall with { Number = 1 }]);
        string[] first = Ruin();
        builder.Build([wall with { Number = 0 }]);
        // Three things are the two house walls and the one piece of the new ruin. Its id is not
        // among the first ones, so it is a new thing and not a leftover.
        Assert.Equal((3, 1), (ground.Things.Count, Ruin().Except(first).Count()));
        world.Run(0.1f);
        world.Interface.Click("undo");
        // Undo brings back both old pieces with their ids and in their old order.
        Assert.Equal(first, Ruin());

        string[] Ruin() => [.. ground.Things.Where(static t => t.Number is not null).Select(static t => t.Id)];
    }

    [Fact]
    public void In_ruins_every_way_goes_on_and_one_leads_out()
    {
        Assert.All(TextTable.Read("ruins").Blocks, plan =>
        {
            // Two pieces at the same place would make ToDictionary throw, and the count below
            // makes sure that each line of the plan has given a piece.
            var pieces = RuinPiece.Read(plan).ToDictionary(static p => p.Place);
            Assert.Equal(plan.Lines.Count, pieces.Count);
            var ways = pieces.Values.SelectMany(static p => Enumerable.Range(0, 4).Select(side => (Piece: p, Side: side))).ToArray();
            // Sides are numbered round the piece, so the opposite one is two further: side 3 of a
            // piece meets side 1 of its neighbour. Both must be open or both closed, and a side
            // without a neighbour passes.
            Assert.All(ways, w => Assert.True(
                !pieces.TryGetValue(w.Piece.Place + RuinPiece.NeighbourOffset(w.Side), out var next) || IsOpen(w.Piece, w.Side) == IsOpen(next, (w.Side + 2) % 4),
                $"{plan.Name} {w.Piece.Place}"));
            // An open side with no piece behind it is the way out, and a plan needs at least one.
            Assert.Contains(ways, w => IsOpen(w.Piece, w.Side) && !pieces.ContainsKey(w.Piece.Place + RuinPiece.NeighbourOffset(w.Side)));
        });

        // The last four parts of the kind's name tell the sides in order: a name ending in
        // _1_0_1_0 is open at sides 0 and 2.
        static bool IsOpen(RuinPiece piece, int side) => piece.Kind.Name.Split('_')[^4..][side] == "1";
    }
}
