/*
 * Takes the player down a slide and then onto a swing, and checks that the body is upright at the
 * end. The test moves the player by hand, seats her through Sitter and runs the world until she is
 * off again. The swing is spawned where the slide has left her, so the order of the two halves
 * matters.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class SlideTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_player_stands_upright_after_a_slide_and_after_a_swing()
    {
        var world = _game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        world.Run(0.5f);
        var player = Avatar.Own(world)!.Object;
        var slide = world.All<SlideRide>().First();
        player.Transform.SetPositionAndRotation(slide.Transform.Point(new Vector3(0f, 0f, -1.9f)), slide.Transform.Rotation);
        world.Run(0.5f);
        // From the foot of the steps, the slide has to be what the player would use.
        Assert.Equal(slide, world.First<DialogueReader>()!.Target?.GetAbove<SlideRide>());

        player.Transform.Position = slide.Transform.Point(new Vector3(0.9f, 0f, -0.6f));
        var sitter = player.Get<Sitter>()!;
        Assert.True(sitter.StayOn(slide.Object.GetBelow<Seat>()!));
        float highest = 0f;
        Assert.True(world.RunUntil(() =>
        {
            highest = MathF.Max(highest, player.Transform.Position.Y);
            return !sitter.IsSeated;
        }, 8f));
        // The highest point shows that she really was at the top, and the local Z that she came
        // off at the far end: she began at -1.9 and ends between 2 and 3.2.
        Assert.InRange(highest, 0.8f, 1.6f);
        Assert.InRange(slide.Transform.InversePoint(player.Transform.Position).Z, 2f, 3.2f);

        var swing = world.Spawn("props/swing", player.Transform.Position + new Vector3(0f, 0f, 0.6f)).AllBelow<Seat>().First();
        Assert.True(sitter.StayOn(swing));
        // An upward Y below 0.97 is a tilt of more than about 14 degrees. She gets up only then,
        // so standing straight isn't just the pose she had before.
        Assert.True(world.RunUntil(() => player.Transform.Up.Y < 0.97f, 12f));
        sitter.StandUp();
        Assert.True(world.RunUntil(() => !sitter.IsSeated, 8f));
        Assert.Equal(1f, player.Transform.Up.Y, 0.001f);
    }
}
