using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Minigames;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Xunit;

namespace Kobura.GameTests.Minigames;

/// <summary>Each party game as somebody plays it alone.</summary>
public sealed class GamesAloneTests : IDisposable
{
    private readonly GameFixture _game = new(new Catalogue(typeof(Model).Assembly));
    private readonly Transform _avatar;

    public GamesAloneTests()
    {
        World.Create("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(100f, 1f, 100f)));
        World.Create("Field").Add<GameField>();
        var avatar = World.Create("Avatar");
        avatar.Add<CharacterBody>();
        avatar.Add<Avatar>(static a => a.IsOwn = true);
        _avatar = avatar.Transform;
        World.Input.Bind("Strike", Key.MouseLeft);
        World.Run(0.1f);
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_chips_all_sugar_off_the_shape_wins_and_who_breaks_the_shape_loses(bool wins)
    {
        var round = Start(2);
        for (int i = 0; i < 120 && round.Player is not null; i++)
        {
            var cell = World.FindAll("Cell").First(c => c.Get<MeshRenderer>()!.Material.Name.StartsWith("burnt", StringComparison.Ordinal) != wins);
            _avatar.SetPositionAndRotation(cell.Transform.Position - (Vector3.UnitZ * 0.85f), Quaternion.Identity);
            World.Input.Press(PointerButton.Left);
            World.Run(0.05f);
            World.Input.Release(PointerButton.Left);
            World.Run(0.65f);
        }

        Assert.Equal(wins, round.HasWon);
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
                seen.Add(World.First<GameFigure>()?.Field ?? 0);
                return round.Player is null;
            },
            370f);
        Assert.NotNull(round.HasWon);
        Assert.Contains(round.HasWon.Value ? 46 : 42, seen);
        Assert.True(seen.Count > 6);
    }

    private GameRound Start(int game)
    {
        World.First<GameField>()!.Start(PartyGame.Find(game)!);
        var round = World.First<GameField>()!.Round!;
        Assert.True(World.RunUntil(() => round.Time > 0.1f));
        return round;
    }
}
