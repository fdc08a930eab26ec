/*
 * Drives the action menu by clicks and reads the avatar's animation state after each wait. The one
 * test takes three situations in turn on the same world: a pose played once, a repeated pose ended
 * by walking, and a pose chosen after PoseEditor.Freeze. Each part relies on the menu page and the
 * Repeat setting that the part before left behind.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Poses;

public sealed class PosingTests
{
    [Fact]
    public void A_pose_repeats_on_request_until_the_player_walks_on()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        var world = game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        world.Run(1f);
        var animator = Avatar.Own(GameState.World)!.Object.Get<Animator>()!;
        ActionMenu.Instance.Enter("POSE");
        Click("V3");
        Click("Greetings");
        Click("Bow");
        // Eight seconds outlast a single bow. With Repeat on, the same wait must still find the
        // avatar bowing.
        world.Run(8f);
        Assert.Equal(PersonController.MovingState, animator.StateName());

        Click("back-list");
        Click("Repeat");
        Click("Greetings");
        Click("Bow");
        world.Run(8f);
        Assert.Equal("bow", animator.StateName());

        world.Input.Press(Key.W);
        world.Run(1f);
        world.Input.Release(Key.W);
        world.Run(3f);
        Assert.Equal(PersonController.MovingState, animator.StateName());

        animator.Object.GetOrAdd<PoseEditor>().Freeze();
        Click("Bow");
        world.Run(0.5f);
        Assert.Equal("bow", animator.StateName());

        void Click(string button)
        {
            // Time passes before each click so that the page opened by the previous one can
            // appear.
            world.Run(0.3f);
            Assert.True(world.Interface.Click(button), button);
        }
    }
}
