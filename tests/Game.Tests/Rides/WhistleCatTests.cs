/*
 * Checks the view from the cat that follows the player in edition KX: the action menu switches the
 * camera to the cat and back again. The look axis is held while the camera is with the cat, so
 * that the limit of its tilt is measured and not just its starting angle.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Rides;

public sealed class WhistleCatTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_cat_comes_along_and_its_camera_sees_nothing_that_is_higher_than_itself()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        var world = _game.World;
        world.Catalogue.AddScene("hall", static scene =>
        {
            scene.Add("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(40f, 1f, 40f)));
            MapEntry.AddTo(scene);
            return [];
        });
        world.EnterScene("hall");
        world.Run(2.5f);
        // Single proves that one follower has come along without being chosen in the test.
        var cat = Assert.Single(world.All<PetFollower>()).Object;
        var eye = UIOptions.Instance.mainCamera1!;

        ActionMenu.Instance.Enter("CAT");
        ActionMenu.Instance.Press("V3");
        world.Input.SetAxis("Look.Y", 1f);
        world.Run(2f);
        Assert.InRange(Vector3.Distance(eye.Transform.Position, cat.Transform.Position), 1.5f, 2f);
        // The ray through the middle of the picture's upper edge is the highest one seen. Its
        // direction must not rise above level, even after two seconds of looking up.
        var (_, highest) = eye.Ray(new Vector2(0.5f, 0f), 1.6f);
        Assert.InRange(highest.Y, -1f, 0f);

        // The axis must be released first, or it would go on tilting the player's own camera,
        // which has to be almost level and 2 to 7 m from the avatar.
        world.Input.SetAxis("Look.Y", 0f);
        ActionMenu.Instance.Press("CANCEL");
        world.Run(0.5f);
        Assert.InRange(eye.Transform.Forward.Y, -0.4f, 0.1f);
        Assert.InRange(Vector3.Distance(eye.Transform.Position, Avatar.Own(world)!.Transform.Position), 2f, 7f);
    }
}
