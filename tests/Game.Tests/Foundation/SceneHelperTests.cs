using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;
using Kobura.Game.Mysteries;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using Xunit;
using static Kobura.Game.Foundation.AllStaticMemberVariable;

namespace Kobura.GameTests.Foundation;

/// <summary>What many parts of the game ask and do with the people and things of a scene.</summary>
public sealed class SceneHelperTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    private readonly SceneObject _player;

    public SceneHelperTests()
    {
        _player = _game.World.Create(gimmePlayersName());
        _player.Tag = Tag.PLAYER;
        _player.Add<Avatar>(static a => a.IsOwn = true);
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void People_who_are_told_to_talk_stand_apart_and_face_each_other()
    {
        var girl = Place("Mio", new Vector3(0f, 0f, 5f));
        _player.Transform.Position = new Vector3(0.2f, 0f, 5.1f);
        AllStaticQVR.playOneTimeExtraActions(Records.FromJson<QVRJSONAnimationExtraActions>(
            """{"actions":[{"npc1":"[...]","npc2":"Mio","action":"lookAt"},{"npc1":"Mio","npc2":"who is not here","action":"lookAt"}]}"""));
        var between = Vector3.Normalize(_player.Transform.Position - girl.Transform.Position);
        Assert.Equal(0.6f, Vector3.Distance(_player.Transform.Position, girl.Transform.Position), 0.01f);
        Assert.True(Vector3.Dot(girl.Transform.Forward, between) > 0.99f && Vector3.Dot(_player.Transform.Forward, between) < -0.99f);

        var late = Place("Late", new Vector3(0f, 0f, -5f));
        AllStaticQVR.playOneTimeExtraActions(Records.FromJson<QVRJSONAnimationExtraActions>("""{"actions":[{"npc1":"Mio","npc2":"Late","action":"lookAtObject","delay":1}]}"""));
        World.Run(0.5f);
        Assert.True(Vector3.Dot(girl.Transform.Forward, between) > 0.99f);
        World.Run(1f);
        Assert.True(Vector3.Dot(girl.Transform.Forward, Vector3.Normalize(late.Transform.Position - girl.Transform.Position)) > 0.99f);
    }

    [Fact]
    public void Rails_hold_people_but_hide_nobody_and_walls_do_both()
    {
        foreach (var (z, isOpen) in new[] { (0f, true), (10f, false) })
        {
            var model = new Model();
            model.SolidPost(new Vector3(0f, 0f, z), 4f, 2.5f, 0.1f, isOpen);
            ModelObjects.AddSolids(World.Create("Fence"), model);
            var (eyes, head) = (new Vector3(0f, 1f, z - 2f), new Vector3(0f, 1f, z + 2f));
            Assert.Equal((false, isOpen), (World.Get<PhysicsWorld>().CanSee(eyes, head), World.IsInSight(eyes, head)));
        }
    }

    [Fact]
    public void The_storys_camera_goes_through_its_places_in_time()
    {
        var camera = Place(CANVAS.SequenceCamera, Vector3.Zero);
        AllStaticQVR.playOneTimeCameraControl(Records.FromJson<QVRJSONCameraControls>(
            """{"camera":[{"pos":{"x":1},"delay":2},{"delay":1},{"pos":{"x":4},"rot":{"y":90},"delay":0.5}]}"""));
        Assert.Equal(2, camera.Components.Count);
        World.Run(1f);
        Assert.Equal((4f, 90f), (camera.Transform.LocalPosition.X, MathF.Round(camera.Transform.LocalAngles.Y)));
        World.Run(2f);
        Assert.Equal(1f, camera.Transform.LocalPosition.X);
        Assert.Empty(camera.Components);
    }

    [Fact]
    public void The_nearest_thing_is_found()
    {
        SceneObject[] things = [Place("far", new Vector3(2.3f, 0f, 0f)), Place("near", new Vector3(0f, 0f, 2f))];
        Assert.Equal("near", getClosest(things, Vector3.Zero)?.Name);
        Assert.Null(FindRandomSpot());
    }

    [Fact]
    public void Guards_refuse_with_a_text()
    {
        var told = new List<string>();
        Game.Interface.MotionTextManager.Instance.Shown += told.Add;
        Assert.False(Torchlight.IsThere());
        Kobura.Game.Story.DialogueManager.Instance.Lua["MiyaneHas/Flashlight"] = true;
        Assert.True(Torchlight.IsThere());
        Assert.Equal(["You have no torch yet. One lies in the entrance hall of the school."], told);
    }

    [Fact]
    public void Puppets_go_through_the_same_throws_again_and_again()
    {
        bool[] throws = Enumerable.Range(0, 128).Select(static _ => Kobura.Game.Combat.PuppetDice.Instance.Throw()).ToArray();
        Assert.Equal([true, true, false, true], throws[..4]);
        Assert.Equal(throws[..64], throws[64..]);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 1], Enumerable.Range(0, 11).Select(static _ => Kobura.Game.Combat.PuppetDice.Instance.NextTurn()));
    }

    private SceneObject Place(string name, Vector3 at)
    {
        var made = World.Create(name);
        made.Transform.Position = at;
        return made;
    }
}
