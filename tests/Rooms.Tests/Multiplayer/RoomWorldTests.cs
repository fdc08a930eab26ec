/*
 * Connects two worlds to one room, each through a RoomWorld on its own client, and checks that
 * objects made from a shared template appear, move and vanish in the other. The test runs through
 * the life of one ball as Ann makes, moves and removes it, with Ben's attempts to interfere in
 * between. Until steps both worlds before each check.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class RoomWorldTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>, IDisposable
{
    private readonly World _anns = NewWorld();
    private readonly World _bens = NewWorld();

    public void Dispose()
    {
        _anns.Dispose();
        _bens.Dispose();
    }

    [Fact]
    public async Task Each_game_sees_what_the_other_one_makes_moves_and_removes()
    {
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        var anns = Enter(_anns, ann);
        var bens = Enter(_bens, ben);
        var ball = anns.Make("ball", new Vector3(1f, 2f, 3f), Quaternion.Identity)!;
        bens.Make("ball", new Vector3(-4f, 0f, 0f), Quaternion.Identity);
        anns.Make("only Ann has it", Vector3.Zero, Quaternion.Identity);
        await Until(() => bens.Find(ball.Id) is not null && _anns.FindAll("ball(Clone)").Count() == 2);

        var seen = bens.Find(ball.Id)!;
        Assert.Equal(("Ann", false), (seen.Owner!.Name, seen.IsMovedHere));
        // Ben has his own ball and the view of Ann's. The third object has a template name missing
        // from his catalogue and must not appear.
        Assert.Equal(2, bens.Views.Count);
        Assert.Contains(_anns.FindAll("ball(Clone)"), static o => o.Transform.Position.X == -4f);

        ball.Extra = new byte[] { 7 };
        ball.Transform.SetPositionAndRotation(new Vector3(9f, 0f, 1f), Quaternion.CreateFromYawPitchRoll(1f, 0f, 0f));
        // A quaternion and its negative are the same rotation, hence the absolute value.
        await Until(() => Vector3.Distance(seen.Transform.Position, ball.Transform.Position) < 0.01f
            && MathF.Abs(Quaternion.Dot(seen.Transform.Rotation, ball.Transform.Rotation)) > 0.999f);
        Assert.Equal([7], seen.Extra.ToArray());

        // Ben doesn't own this ball. Moving or removing it on his side must neither last there nor
        // reach Ann.
        seen.Transform.Position = Vector3.Zero;
        bens.Remove(seen);
        await Until(() => seen.Transform.Position.X > 8f);
        Assert.Equal(9f, ball.Transform.Position.X);

        anns.Remove(ball);
        await Until(() => seen.IsDestroyed);
        ben.Leave();
        await Until(() => bens.Views.Count == 0 && !_anns.FindAll("ball(Clone)").Any());
        Assert.Empty(_bens.FindAll("ball(Clone)"));
    }

    private static World NewWorld()
    {
        var catalogue = new Catalogue();
        catalogue.AddTemplate("ball", static _ => { }, isShared: true);
        return new World(catalogue);
    }

    private static RoomWorld Enter(World world, RoomsClient client) => world.Create("Room").Add<RoomWorld>(r => r.Client = client);

    private Task Until(Func<bool> holds) => rooms.Until(() =>
    {
        _anns.Step(0.02f);
        _bens.Step(0.02f);
        return holds();
    });
}
