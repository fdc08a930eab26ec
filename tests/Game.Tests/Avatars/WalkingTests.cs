/*
 * Walks an avatar through the school from place to place and fails as soon as it hangs somewhere.
 * A Walker picks the way and steers, while the test steps the world frame by frame and measures
 * the progress. Each leg begins where the last one ended, so the order of the places decides which
 * ways are tried.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places.Town;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Tests.Shared;
using Xunit;

namespace Kobura.GameTests.Avatars;

public sealed class WalkingTests : IDisposable
{
    private const float FrameSeconds = 1f / 40f;

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    private static Transform Body => Avatar.Own(GameState.World)!.Transform;

    private static Transform View => UIOptions.Instance.mainCamera1!.Transform;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Nobody_gets_stuck_on_the_way_through_the_school()
    {
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(1f);
        var walker = new Walker(World, Body, View);
        foreach (string place in (string[])["Place_EntranceHall", "Place_Infirmary", "Place_Classroom_3A", "Place_Library", "Place_Roof", "Place_Gym"])
        {
            var from = Body.Position;
            var to = TownPlaces.All.First(p => p.Name == place).At;
            Assert.True(walker.SetOut(to), place);
            float still = 0f;
            // Steer is asked once before each step, and true ends the leg.
            while (!walker.Steer())
            {
                var last = Body.Position;
                World.Step(FrameSeconds);
                // Less than 0.2 m/s, or 0.005 m in a frame of 0.025 s, counts as standing. One
                // faster frame sets the time back to 0, so only about 20 slow frames in a row
                // fail.
                still = Vector3.Distance(last, Body.Position) < 0.2f * FrameSeconds ? still + FrameSeconds : 0f;
                Assert.True(still < 0.5f, $"stuck at {Body.Position} on the way from {from} to {place}");
            }
        }
    }
}
