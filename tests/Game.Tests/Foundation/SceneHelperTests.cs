/*
 * Tests several small helpers of a scene: sight through fences and walls, the check for a torch,
 * and the fixed sequences that puppets use in a fight. The constructor places the player's own
 * avatar in the world before each test. The tests share nothing else but the fixture.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Xunit;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.GameTests.Foundation;

public sealed class SceneHelperTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    private readonly SceneObject _player;

    public SceneHelperTests()
    {
        // The object needs the player's name, the tag and an own Avatar, so that it stands for the
        // player at this machine.
        _player = _game.World.Create(gimmePlayersName());
        _player.Tag = Tag.PLAYER;
        _player.Add<Avatar>(static a => a.IsOwn = true);
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Rails_hold_people_but_hide_nobody_and_walls_do_both()
    {
        // The second post stands at z = 10, so the first is not between eyes and head there. At z
        // = 0 the eyes are at -2 and the head at 2, both 1 high, and the line between them crosses
        // the post.
        foreach (var (z, isOpen) in new[] { (0f, true), (10f, false) })
        {
            var model = new Model();
            model.SolidPost(new Vector3(0f, 0f, z), 4f, 2.5f, 0.1f, isOpen);
            ModelObjects.AddSolids(World.Create("Fence"), model);
            var (eyes, head) = (new Vector3(0f, 1f, z - 2f), new Vector3(0f, 1f, z + 2f));
            // CanSee is blocked by both posts because both are solid. IsInSight looks through the
            // open one only.
            Assert.Equal((false, isOpen), (World.Get<PhysicsWorld>().CanSee(eyes, head), World.IsInSight(eyes, head)));
        }
    }

    [Fact]
    public void A_player_without_a_torch_reads_where_to_find_one()
    {
        var told = new List<string>();
        MotionTextManager.Instance.Shown += told.Add;
        Assert.False(Torchlight.CheckTorch());
        // This story variable is what counts as having a torch. The second check succeeds
        // silently, so only the first has left a message.
        Kobura.Game.Story.DialogueManager.Instance.Lua["MiyaneHas/Flashlight"] = true;
        Assert.True(Torchlight.CheckTorch());
        Assert.Equal(["You have no torch yet. One lies in the school town, in the entrance hall of the school."], told);
    }

    [Fact]
    public void Puppets_go_through_the_same_throws_again_and_again()
    {
        bool[] throws = Enumerable.Range(0, 128).Select(static _ => Kobura.Game.Combat.PuppetDice.Instance.Throw()).ToArray();
        Assert.Equal([true, true, false, true], throws[..4]);
        // The throws are no real chance: the second 64 repeat the first 64 exactly.
        Assert.Equal(throws[..64], throws[64..]);
        // The sets run from 1 to 10 and start over, so the eleventh call gives 1 again.
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 1], Enumerable.Range(0, 11).Select(static _ => Kobura.Game.Combat.PuppetDice.Instance.NextProtectionSet()));
    }
}
