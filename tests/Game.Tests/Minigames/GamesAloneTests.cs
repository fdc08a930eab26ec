/*
 * Plays the party games by script, with one avatar and no other players. The constructor builds a
 * floor, a game field and the avatar; Start begins a game and waits until its round is running,
 * while tests that need certain dice send StartGame themselves. A test then places or steers the
 * avatar, presses the pointer and steps the world, and reads the outcome from the round. Loops
 * stop when the round's Player is null or HasWon has a value, and have a time limit in case
 * neither happens.
 */
using System.Numerics;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Cards;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Minigames;

public sealed class GamesAloneTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    private readonly Transform _avatar;

    /// <summary>
    /// xUnit makes a new instance for each case, so no case sees another's world. The floor is 1 m
    /// thick with its centre at -0.5, which puts its top at height 0.
    /// </summary>
    public GamesAloneTests()
    {
        World.Create("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(100f, 1f, 100f)));
        World.Create("Field").Add<GameField>();
        var avatar = World.Create("Avatar");
        avatar.Add<CharacterBody>();
        avatar.Add<Avatar>(static a => a.IsOwn = true);
        avatar.Add<Hands>();
        avatar.Add<PlayerHands>();
        _avatar = avatar.Transform;
        // The tests strike by pressing the left pointer button, so the action has to be bound to
        // it.
        World.Input.Bind("Strike", Key.MouseLeft);
        World.Run(0.1f);
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Chipping_all_sugar_off_the_shape_wins_and_breaking_the_shape_loses(bool wins)
    {
        var round = Start(2);
        for (int i = 0; i < 120 && round.Player is not null; i++)
        {
            // To win, this picks a cell whose material doesn't start with "burnt"; to lose, one
            // that does. First throws when no such cell is left, so the round must end with the
            // last pale cell.
            var cell = World.FindAll("Cell").First(c => c.Get<MeshRenderer>()!.Material.Name.StartsWith("burnt", StringComparison.Ordinal) != wins);
            // The avatar stands 0.85 m in front of the cell and faces it along +Z. A strike takes
            // 0.7 s with its pause, so 120 of them give the round up to 84 s.
            _avatar.SetPositionAndRotation(cell.Transform.Position - (Vector3.UnitZ * 0.85f), Quaternion.Identity);
            World.Input.Press(PointerButton.Left);
            World.Run(0.05f);
            World.Input.Release(PointerButton.Left);
            World.Run(0.65f);
        }

        Assert.Equal(wins, round.HasWon);
    }

    [Fact]
    public void A_held_key_chips_pale_cells_but_only_a_new_press_breaks_the_shape()
    {
        var round = Start(2);
        StandAt("sugar");
        int cells = World.FindAll("Cell").Count();
        World.Input.Press(PointerButton.Left);
        World.Run(0.5f);
        // Half a second of holding the button removes exactly one cell.
        Assert.Equal(cells - 1, World.FindAll("Cell").Count());
        // The button is still down here. Three seconds in front of a burnt cell must not end the
        // round; the release and the new press below do.
        StandAt("burnt sugar");
        World.Run(3f);
        Assert.NotNull(round.Player);
        World.Input.Release(PointerButton.Left);
        World.Run(0.1f);
        World.Input.Press(PointerButton.Left);
        World.Run(0.5f);
        Assert.False(round.HasWon);

        // The name is compared as a whole, because "sugar" is also part of "burnt sugar".
        void StandAt(string sugar)
        {
            var cell = World.FindAll("Cell").First(c => c.Get<MeshRenderer>()!.Material.Name == sugar);
            _avatar.SetPositionAndRotation(cell.Transform.Position - (Vector3.UnitZ * 0.85f), Quaternion.Identity);
            World.Run(0.05f);
        }
    }

    [Fact]
    public void The_dice_sends_the_figure_over_the_board_to_the_end_or_into_the_trap()
    {
        var round = Start(3);
        _avatar.Position = new Vector3(1.6f, 0f, -8.6f);
        var seen = new HashSet<int>();
        World.RunUntil(
            () =>
            {
                // Field 0 stands in while there is no figure yet.
                seen.Add(World.First<GameFigure>()?.Field ?? 0);
                return round.Player is null;
            },
            370f);
        Assert.NotNull(round.HasWon);
        // The winning figure must have been seen on field 46 and the losing one on 42. More than
        // six different fields show that it travelled there and didn't jump straight to the end.
        Assert.Contains(round.HasWon.Value ? 46 : 42, seen);
        Assert.True(seen.Count > 6);
    }

    [Fact]
    public void A_figure_says_once_for_each_move_where_it_has_come_to_rest_however_uneven_the_frames()
    {
        // The fixed seed makes the uneven frames, 0.012 to 0.022 s long, the same in each run.
        var (random, arrived) = (new Random(5), new List<int>());
        var figure = World.Create("Figure").Add<GameFigure>();
        figure.Arrived = arrived.Add;
        for (int move = 0; move < 100; move++)
        {
            int from = move % 40;
            // A move of no steps puts the figure on its starting field and must not report an
            // arrival. For move 45 the start is 5 and the steps are 1 + 3, so the one report
            // expected is 9.
            figure.Go(from, 0);
            figure.Go(from, 1 + (move % 6));
            for (int i = 0; i < 400 && figure.IsMoving; i++)
            {
                World.Step(0.012f + (random.NextSingle() * 0.01f));
            }

            // One more step after the figure has stopped, so that a late or repeated report would
            // end up in the list.
            World.Step(0.016f);
        }

        Assert.Equal(Enumerable.Range(0, 100).Select(static m => (m % 40) + 1 + (m % 6)), arrived);
    }

    [Theory]
    [InlineData(-0.15f)]
    [InlineData(0.05f)]
    [InlineData(0.2f)]
    public void A_player_slips_past_a_post_at_the_start(float beside)
    {
        // Only the drawn ground and its solids are needed here; no game is started.
        var ground = new Model();
        PartyGrounds.DrawGround(ground, 0f);
        ModelObjects.AddSolids(World.Create("Ground"), ground);
        // The avatar starts at the ground's near edge in X, shifted a little to either side. At 2
        // m/s it would get 8 m in the 4 s, so more than 4 m means that nothing stopped it.
        _avatar.Position = new Vector3(-GameField.HalfGroundMetres + beside, 0f, 0f);
        _avatar.Object.Get<CharacterBody>()!.WalkVelocity = Vector3.UnitZ * 2f;
        World.Run(4f);
        Assert.True(_avatar.Position.Z > 4f, $"{_avatar.Position}");
    }

    [Theory]
    [InlineData(0.9f, true)]
    [InlineData(-1.8f, false)]
    public void Blowing_the_marble_off_wins_and_stepping_off_the_drum_loses(float step, bool wins)
    {
        var round = Start(4);
        var marble = World.Find("Marble")!.Transform;
        for (int i = 0; i < 12 && round.Player is not null; i++)
        {
            // To win, the way points level from the avatar to the marble, and the avatar stands
            // 0.9 m short of it, facing it. To lose, the way is +Z and the step negative, so each
            // pass moves the avatar 1.8 m backwards until it is off the drum.
            var way = wins ? Vector3.Normalize((marble.Position - _avatar.Position) with { Y = 0f }) : Vector3.UnitZ;
            _avatar.SetPositionAndRotation(wins ? marble.Position - (way * step) - new Vector3(0f, 0.4f, 0f) : _avatar.Position + (way * step), Angles.Look(way));
            World.Input.Press(PointerButton.Left);
            World.Run(0.05f);
            World.Input.Release(PointerButton.Left);
            World.Run(0.65f);
        }

        Assert.Equal(wins, round.HasWon);
    }

    [Fact]
    public void At_the_starting_place_there_are_some_seconds_between_two_arms()
    {
        Start(7);
        var start = _avatar.Position;
        // The first moment an arm is active is the start for measuring the first gap.
        World.RunUntil(() => World.FindAll("Arm").Any(static a => a.Active), 15f);
        double last = World.Time.Now;
        var sides = new Dictionary<SceneObject, float>();
        int passed = 0;
        for (int i = 0; i < 1000; i++)
        {
            // An arm doesn't move a player who is in the air.
            _avatar.Position = start + Vector3.UnitY;
            World.Step(0.03f);
            foreach (var arm in World.FindAll("Arm").ToArray())
            {
                // In the arm's own space, Z above 0 means the starting place lies on the side the
                // arm points to. X then changes its sign when the arm sweeps over it.
                var at = arm.Transform.InversePoint(start);
                if (at.Z > 0f && sides.GetValueOrDefault(arm) * at.X < 0f)
                {
                    Assert.InRange(World.Time.Now - last, 2d, 6d);
                    (last, passed) = (World.Time.Now, passed + 1);
                }

                // Behind the arm a 0 is stored. Its product with any X is 0, so neither the arm's
                // back end nor an arm seen for the first time counts as a pass.
                sides[arm] = at.Z > 0f ? at.X : 0f;
            }
        }

        // The loop covers 1000 steps of 0.03 s, which is 30 s, and the gaps checked above are 2 to
        // 6 s long.
        Assert.InRange(passed, 5, 8);
    }

    [Theory]
    [InlineData(5, 10)]
    [InlineData(6, 9)]
    [InlineData(11, 8)]
    public void One_pane_of_each_row_holds_and_the_others_break(int game, int rows)
    {
        var round = Start(game);
        // Sorting by Z puts the rows in walking order, so the last element belongs to the far end.
        var panes = World.FindAll("Pane").OrderBy(static p => p.Transform.Position.Z).ToArray();
        int broken = 0;
        foreach (var pane in panes)
        {
            var top = pane.Transform.Position + new Vector3(0f, 0.1f, 0f);
            _avatar.Position = top;
            World.Run(0.55f);
            // After 0.55 s on a pane, a drop of more than 0.3 m means that it broke. The fall is
            // still too short to end the round, so one round serves for all panes.
            broken += _avatar.Position.Y < top.Y - 0.3f ? 1 : 0;
            Assert.NotNull(round.Player);
        }

        // Each row keeps one pane. Game 11 has 8 rows of 4, so 32 - 8 = 24 must break.
        Assert.Equal(panes.Length - rows, broken);
        // Being at the far end isn't enough: at a height of 0.2 m the player has fallen and loses.
        _avatar.Position = panes[^1].Transform.Position with { Y = 0.2f };
        World.Run(0.2f);
        Assert.False(round.HasWon);
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(5, true)]
    [InlineData(6, true)]
    [InlineData(12, true)]
    public void A_player_who_only_runs_ahead_falls_with_the_first_pane_that_breaks(int game, bool jumps)
    {
        var body = _avatar.Object.Get<CharacterBody>()!;
        foreach (string bits in SharedDice.All.Distinct())
        {
            // StartGame is sent directly because Start leaves the choice of dice to the field. The
            // loop needs particular bits, so that each distinct throw is tried.
            World.Do(new StartGame(game, bits, 100, World.First<GameField>()!.Now, 0));
            var round = World.First<GameField>()!.OwnRound!;
            Assert.True(World.RunUntil(() => round.Time > 0.1f));
            // The smallest X is the column on one side. The player stays in it, and so meets a
            // pane that breaks sooner or later.
            float side = World.FindAll("Pane").Min(static p => p.Transform.Position.X);
            _avatar.Position = _avatar.Position with { X = side };
            World.RunUntil(
                () =>
                {
                    // Walking and jumping are tried only while the avatar's engagements allow
                    // them, as for a real player. The operands of the jump line below are ordered
                    // so that Jump comes last and isn't called when barred.
                    bool isFree = Engagements.Of(_avatar.Object).Can(Bars.Walking);
                    body.WalkVelocity = isFree ? new Vector3(0f, 0f, jumps ? 2.4f : 7f) : Vector3.Zero;
                    _ = jumps && Engagements.Of(_avatar.Object).Can(Bars.Posture) && body.Jump(3.6f);
                    return round.HasWon is not null;
                },
                30f);
            Assert.False(round.HasWon);
            // The old round needs its rest before the field can take the next start.
            World.Run(GameField.RestSeconds + 5f);
        }
    }

    [Fact]
    public void Nobody_builds_a_way_over_a_bridge()
    {
        var ground = World.Create("BuildingGround").Add<BuildingGround>(static g => g.Radius = 60f);
        // A place asked for in the middle of the field is moved out beyond its edge, but not
        // further than 20 m. A place 30 m away comes back unchanged.
        Assert.InRange(ground.AllowedPlaceNear(new Vector3(1f, 2f, -5f)).Length(), GameField.HalfGroundMetres, 20f);
        Assert.Equal(new Vector3(30f, 0f, 0f), ground.AllowedPlaceNear(new Vector3(30f, 0f, 0f)));

        World.Run(0.1f);
        var roof = ground.Place(ThingKind.Find("roof-flat")!, new Vector3(0f, 2.4f, -19f), Quaternion.Identity)!;
        // Enlarging is a second way onto the field: the roof's middle at Z = -19 is allowed, but
        // at size 10 it would reach too far. Its box has to end between -17 and the field's edge.
        // The same size at X = 40 is kept in full.
        ground.Put(roof with { Form = roof.Form with { Size = new Vector3(10f) } });
        World.Run(0.1f);
        var box = Bounds.Of(ground.ObjectOf(roof.Id)!);
        Assert.InRange(box.Max.Z, -17f, -GameField.HalfGroundMetres);
        ground.Put(roof with { Form = new Form(new Vector3(40f, 0f, 0f), Quaternion.Identity, new Vector3(10f)) });
        World.Run(0.1f);
        Assert.Equal(10f, ground.ObjectOf(roof.Id)!.Transform.LocalScale.X);

        Start(5);
        // While a round is on, the build button opens no screen.
        Doors.All<ClockButton>().First(static b => b.Name == "build").Press(World);
        Assert.Null(World.Interface.Screen<BuilderScreen>());
    }

    [Fact]
    public void A_runner_needs_at_least_four_songs_to_get_past_the_owl()
    {
        var body = _avatar.Object.Get<CharacterBody>()!;
        foreach (string bits in SharedDice.All.Distinct())
        {
            World.Do(new StartGame(1, bits, 100, World.First<GameField>()!.Now, 0));
            var round = World.First<GameField>()!.OwnRound!;
            Assert.True(World.RunUntil(() => round.Time > 0.1f));
            // The last target lies 1 m past the far edge. It is never taken from the queue, so
            // Peek below has something to return.
            var way = new Queue<Vector3>([.. GreenLight.Gates, new Vector3(0f, 0f, GameField.HalfGroundMetres + 1f)]);
            int looks = 0;
            // Looks are counted when the hint appears, not for each frame it stays. Starting with
            // true keeps a hint that is there from the first frame out of the count.
            bool looked = true;
            World.RunUntil(
                () =>
                {
                    bool looksNow = round.Hint == "Stand still!";
                    looks += looksNow && !looked ? 1 : 0;
                    looked = looksNow;
                    var left = (way.Peek() - _avatar.Position) with { Y = 0f };
                    if (left.Length() < 0.4f && way.Count > 1)
                    {
                        way.Dequeue();
                    }

                    // The runner stops in the same step in which the hint appears and otherwise
                    // runs at 4.9 m/s.
                    body.WalkVelocity = looksNow || round.Player is null ? Vector3.Zero : Vector3.Normalize(left) * 4.9f;
                    return round.HasWon is not null;
                },
                240f);
            Assert.True(round.HasWon);
            // Three looks separate four songs, so fewer would mean that the way can be run in
            // three.
            Assert.True(looks >= 3, $"{looks} looks with {bits}");
            World.Run(GameField.RestSeconds + 5f);
        }
    }

    /// <summary>
    /// Each case spoils one thing: the dice are empty or too long, the game is unknown or isn't one
    /// for this field, the ground doesn't exist, or the time is too old or no number.
    /// </summary>
    [Theory]
    [InlineData(5, "", 0, 0d)]
    [InlineData(5, "0120", 0, 0d)]
    [InlineData(99, "01", 0, 0d)]
    [InlineData(20, "01", 0, 0d)]
    [InlineData(5, "01", 7, 0d)]
    [InlineData(5, "01", 0, -30d)]
    [InlineData(5, "01", 0, double.NaN)]
    public void A_start_that_makes_no_sense_starts_nothing(int game, string bits, int ground, double late)
    {
        var field = World.First<GameField>()!;
        World.Do(new StartGame(game, bits, 100, field.Now + late, ground));
        // PlayGame gets 30 times the delay, 900 s instead of 30, so the case needs a time that is
        // too old for this message as well.
        World.Do(new PlayGame(game, bits, 100, field.Now + (late * 30d), ground, 0, IsIn: true));
        Assert.Empty(field.Rounds);
    }

    [Fact]
    public void Dice_and_seed_tell_the_syllables_of_a_bridge_and_which_ones_hold()
    {
        // Fixed numbers pin the draw down: the same dice and seed have to give the same bridge to
        // each player. A change to the order of the draws shows up here.
        var draw = new SyllableDraw(new SharedDice(SharedDice.All[0]), 100, 4);
        Assert.Equal([54, 58, 55, 57], draw.Syllables[..4]);
        Assert.Equal([1, 3, 3, 0], draw.HoldingColumns);

        // No row has the same syllable twice.
        Assert.Equal([70, 28, 27, 29], new SyllableDraw(new SharedDice(SharedDice.All[0]), 102, 8).Syllables[20..24]);
        // Four syllables make a row, so a holding column is 0 to 3 whatever the dice.
        Assert.All(SharedDice.All, static bits => Assert.All(new SyllableDraw(new SharedDice(bits), 777, 8).HoldingColumns, static column => Assert.InRange(column, 0, 3)));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(6)]
    public void A_player_who_knows_the_panes_that_hold_can_jump_over_the_bridge(int game)
    {
        // Metres from a pane's middle to where a jump starts, along both axes, and two speeds in metres a second.
        const float edge = 0.5f, walking = 1.1f, running = 2.2f;
        var body = _avatar.Object.Get<CharacterBody>()!;
        var round = Start(game);
        // A second dice with the round's bits repeats its throws from the beginning, which is how
        // the test knows the panes.
        var dice = new SharedDice(round.Bits);
        var panes = World.FindAll("Pane").Select(static p => p.Transform.Position).ToArray();

        var way = new Queue<(Vector3 To, bool Jumps)>();
        // This stands in for a pane before the first row: in the middle, just ahead of the avatar.
        var from = panes[0] with { X = 0f, Z = _avatar.Position.Z + 0.1f };
        for (int row = 0; row < panes.Length / 2; row++)
        {
            // A row uses two throws, and only the second tells the pane. Leaving this one out
            // would shift the answers for all later rows.
            dice.Next();
            var pane = panes[(row * 2) + (dice.Next() ? 1 : 0)];
            // The jump starts from the corner nearest the next pane, 0.5 m from the middle along
            // both axes, and aims 0.4 m short of the next middle. If the next pane is in the same
            // column, Sign gives 0 and the jump goes straight ahead.
            var aside = new Vector3(edge * MathF.Sign(pane.X - from.X), 0f, edge);
            way.Enqueue((from + aside, false));
            way.Enqueue((pane - (aside * 0.8f), true));
            from = pane;
        }

        way.Enqueue((from + new Vector3(0f, 0f, edge), false));
        way.Enqueue((from + new Vector3(0f, 0f, 4f), true));
        bool hasJumped = false;
        World.RunUntil(
            () =>
            {
                var left = (way.Peek().To - _avatar.Position) with { Y = 0f };
                // A target counts as reached on the ground only; otherwise the avatar would turn
                // to the next one while still in the air.
                if (left.Length() < 0.15f && way.Count > 1 && body.OnGround)
                {
                    way.Dequeue();
                    left = (way.Peek().To - _avatar.Position) with { Y = 0f };
                    hasJumped = false;
                }

                // Jump is tried in each step until it succeeds, and then not again before the next
                // target.
                hasJumped |= way.Peek().Jumps && !hasJumped && body.Jump(Jumping.TakeOffMetresPerSecond);
                // On the ground the avatar slows down over the last 0.125 m, at 0.05 m to 0.4 of
                // its speed, so as not to run over the edge. In the air it keeps full speed.
                body.WalkVelocity = Vector3.Normalize(left) * (way.Peek().Jumps ? running : walking) * (body.OnGround ? MathF.Min(1f, left.Length() * 8f) : 1f);
                return round.HasWon is not null;
            },
            200f);
        Assert.True(round.HasWon);
    }

    [Fact]
    public void A_player_who_reads_the_syllables_can_walk_over_their_bridge()
    {
        var body = _avatar.Object.Get<CharacterBody>()!;
        foreach (string bits in SharedDice.All.Distinct())
        {
            World.Do(new StartGame(11, bits, 100, World.First<GameField>()!.Now, 0));
            var round = World.First<GameField>()!.OwnRound!;
            Assert.True(World.RunUntil(() => round.Time > 0.1f));
            var panes = World.FindAll("Pane").Select(static p => p.Transform.Position).ToArray();
            // Dice, seed and number of rows must match the started game, or other columns would
            // hold.
            int[] holding = new SyllableDraw(new SharedDice(bits), 100, 8).HoldingColumns;
            var way = new Queue<Vector3>();
            for (int row = 0; row < 8; row++)
            {
                // The panes must come row by row with four to a row: row 2 with column 3 is index
                // 11.
                var pane = panes[(row * 4) + holding[row]];
                // Three points in a line cross each row straight. The change of column happens
                // between the rows, not over a neighbouring pane.
                way.Enqueue(pane - (Vector3.UnitZ * 1.05f));
                way.Enqueue(pane);
                way.Enqueue(pane + (Vector3.UnitZ * 1.05f));
            }

            way.Enqueue(panes[^1] + (Vector3.UnitZ * 3f));
            World.RunUntil(
                () =>
                {
                    var left = (way.Peek() - _avatar.Position) with { Y = 0f };
                    if (left.Length() < 0.1f && way.Count > 1)
                    {
                        way.Dequeue();
                    }

                    body.WalkVelocity = Vector3.Normalize(left) * 1.8f;
                    return round.HasWon is not null;
                },
                200f);
            // The last velocity would otherwise carry the avatar on through the rest and into the
            // next round.
            body.WalkVelocity = Vector3.Zero;
            Assert.True(round.HasWon);
            World.Run(GameField.RestSeconds + 5f);
        }
    }

    [Theory]
    [InlineData(4f, true, true)]
    [InlineData(4f, false, false)]
    [InlineData(0.85f, false, false)]
    public void Jumping_each_arm_in_time_wins_and_the_hub_is_no_refuge(float away, bool jumps, bool wins)
    {
        var round = Start(7);
        var body = _avatar.Object.Get<CharacterBody>()!;
        // The cases stand 4 m from the middle, or at 0.85 m close to the hub, where a player who
        // doesn't jump must lose as well.
        _avatar.Position = new Vector3(0f, _avatar.Position.Y, -away);
        World.RunUntil(
            () =>
            {
                // An arm is near when the player is on the side it points to and less than 0.45 m
                // from its line.
                bool comes = World.FindAll("Arm").Any(a =>
                {
                    var seen = a.Transform.InversePoint(_avatar.Position);
                    return seen.Z > 0f && MathF.Abs(seen.X) < 0.45f;
                });
                _ = jumps && comes && body.Jump(Jumping.TakeOffMetresPerSecond);
                return round.Player is null;
            },
            80f);
        Assert.Equal(wins, round.HasWon);
    }

    [Theory]
    [InlineData(8)]
    [InlineData(21)]
    public void Catching_all_ten_animals_with_the_net_wins(int game)
    {
        // The constructor's field has no room purpose, and these games need the one they name. The
        // field is therefore replaced on the same object before the round starts.
        var place = World.First<GameField>()!.Object;
        place.Get<GameField>()!.Destroy();
        place.Add(new GameField { RoomPurpose = PartyGame.Find(game)!.RoomPurpose });
        World.Get<Navigation>();
        World.Run(0.1f);
        var round = Start(game);
        // The clock starts when the hint counts ten animals, so the preparation before that isn't
        // part of the measured time.
        Assert.True(World.RunUntil(() => round.Hint == "10 left"));
        float began = round.Time;
        var body = _avatar.Object.Get<CharacterBody>()!;
        World.RunUntil(
            () =>
            {
                // The hunter goes for the nearest animal still in the round and stops when none is
                // left.
                if (round.Object.AllBelow<NavAgent>().MinBy(a => Vector3.Distance(a.Transform.Position, _avatar.Position)) is not { } animal)
                {
                    return true;
                }

                var way = (animal.Transform.Position - _avatar.Position) with { Y = 0f };
                _avatar.Rotation = Angles.Look(way);
                body.WalkVelocity = Vector3.Normalize(way) * 5.4f;
                // Releasing first turns each press within 1.6 m into a new one; a button held down
                // would strike once at most by way of a press.
                World.Input.Release(PointerButton.Left);
                if (way.Length() < 1.6f)
                {
                    World.Input.Press(PointerButton.Left);
                }

                return round.Player is null;
            },
            120f);
        // The limits guard the difficulty: under 16 s the hunt is too easy, over 90 s too long.
        Assert.InRange(round.Time - began, 16f, 90f);
        Assert.True(round.HasWon);
    }

    [Theory]
    [InlineData(9)]
    [InlineData(10)]
    public void All_coins_of_the_maze_can_be_reached_on_foot_and_the_last_one_wins(int game)
    {
        var round = Start(game);
        var start = _avatar.Position;
        World.Run(2f);
        var coins = World.FindAll("Coin").Select(static c => c.Transform.Position with { Y = 0f }).ToArray();
        Assert.True(coins.Length > 5);
        foreach (var coin in coins)
        {
            // Each path is searched from the starting place, so the coins are reachable on foot
            // although the avatar is then put straight onto them.
            Assert.Equal(NavPathState.Complete, World.Get<Navigation>().FindPath(start, coin, []));
            _avatar.Position = coin;
            World.Run(0.1f);
        }

        Assert.True(round.HasWon);
    }

    [Fact]
    public void An_accepted_card_battle_does_not_interrupt_the_players_game()
    {
        // The battle waits for an opponent before the round starts and is answered as playing
        // during it. For 30 s the round must go on with no card screen.
        _game.Web.Replies["loadPVP"] = JsonSerializer.Serialize(new TCG_JSONPvP { battle_status = TCG_JSONPvP.Waiting, isMine = true });
        _game.Web.Replies["initPVPFull"] = JsonSerializer.Serialize(new TCG_JSONFull { status = "OK" });
        TCG_ManagerBattlePvPLoading.Instance.init("ABC");
        var round = Start(2);
        _game.Web.Replies["loadPVP"] = JsonSerializer.Serialize(new TCG_JSONPvP { battle_status = TCG_JSONPvP.Playing, isMine = true });
        World.Run(30f);
        Assert.NotNull(round.Player);
        Assert.Null(World.Interface.Screen<TCG_Canvas>());

        // The card battle opens even during a long game, so that the opponent doesn't wait in vain.
        Assert.True(World.RunUntil(() => World.Interface.Screen<TCG_Canvas>() is not null, 45f));
    }

    /// <summary>
    /// Starts a known game and returns the avatar's own round once its time is past 0.1 s. The wait
    /// matters to callers, who look for the round's objects or move the avatar right afterwards.
    /// </summary>
    private GameRound Start(int game)
    {
        World.First<GameField>()!.Start(PartyGame.Find(game)!);
        var round = World.First<GameField>()!.OwnRound!;
        Assert.True(World.RunUntil(() => round.Time > 0.1f));
        return round;
    }
}
