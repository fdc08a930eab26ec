/*
 * Plays one long ride: a student gets into the cart the player pushes, the cart passes a second
 * student who stands in its path, and the first gets out when the player lets go. Each stage
 * starts from the state the one before has left, so the order of the steps matters.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Rides;

public sealed class StudentsRideTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    private SceneObject Own => Avatar.Own(World)!.Object;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_student_rides_in_the_players_cart_and_gets_out_when_the_player_lets_go()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 2;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        Assert.True(World.RunUntil(() => World.All<Mind>().Count(static m => m.Nature == Nature.Student) >= 2, 60f));
        // The array fixes who is who: the first student rides, the second stands in the way.
        var students = World.All<Mind>().Where(static m => m.Nature == Nature.Student).Select(static m => m.Object).ToArray();
        Own.Transform.SetPositionAndRotation(new Vector3(0f, 0f, 12f), Quaternion.Identity);
        World.Run(0.5f);
        var cart = World.Spawn("loose/cart", Own.Transform.Position + new Vector3(0f, 0f, 1f));
        World.Run(0.2f);
        Assert.True(Own.Get<ThirdPersonCharacter>()!.pushShoppingCart(cart));
        students[0].Get<NavAgent>()!.Warp(Own.Transform.Position + new Vector3(2.5f, 0f, 1f));
        Doors.All<StudentCommand>().First(static c => c.Text == "Ride along").Act(students[0]);
        Assert.True(World.RunUntil(() => students[0].Get<Rider>()?.Saddle is not null, 15f));

        students[1].Get<Sitter>()?.StandUp();
        // A student without a Sitter passes too, because null is not true.
        Assert.True(World.RunUntil(() => students[1].Get<Sitter>()?.IsSeated != true, 5f));
        students[1].Get<Mind>()!.StayHere();
        // The player stands at Z 12, so this student waits at 19, six ahead of the cart. A player
        // beyond 21 has therefore gone past.
        students[1].Get<NavAgent>()!.Warp(Own.Transform.Position + new Vector3(0f, 0f, 7f));
        World.Input.SetAxis("Pad.Y", 1f);
        // Sampled every 0.1 seconds, because the closest moment lies somewhere within the drive.
        // At least 0.5 means the cart didn't go through the student, at most 1.5 that it really
        // came by.
        float nearest = float.MaxValue;
        for (float t = 0f; t < 8f; t += 0.1f)
        {
            World.Run(0.1f);
            nearest = MathF.Min(nearest, Vector3.Distance(students[1].Transform.Position, cart.Transform.Position));
        }

        World.Input.SetAxis("Pad.Y", 0f);
        Assert.True(Own.Transform.Position.Z > 21f);
        Assert.InRange(nearest, 0.5f, 1.5f);
        Assert.InRange(Vector3.Distance(students[0].Transform.Position, cart.Transform.Position), 0f, 0.8f);

        Own.Get<Hands>()!.PutDown();
        Assert.True(World.RunUntil(() => students[0].Get<Rider>()!.Saddle is null, 12f));
        World.Run(1f);
        Assert.InRange(students[0].Transform.Position.Y, -0.2f, 0.2f);
        // A new urge shows that the student's own mind is at work again after the ride.
        Assert.True(World.RunUntil(() => students[0].Get<Mind>()!.CurrentUrge is not null, 60f));
    }
}
