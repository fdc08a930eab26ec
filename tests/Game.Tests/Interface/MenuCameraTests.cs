/*
 * Checks the camera of the start scene, which CameraManagerStoryMode moves between the children of
 * "CameraMarkers" by their names. Each test builds the markers, the camera and the manager by hand
 * and runs the world briefly before it asks for a view.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Intro;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class MenuCameraTests
{
    [Fact]
    public void The_camera_glides_to_each_view_unless_it_is_locked()
    {
        using var game = new GameFixture();
        var world = game.World;
        var markers = world.Create("CameraMarkers");
        markers.AddChild("DEFAULT", new Vector3(0f, 1f, 0f));
        markers.AddChild("FACE", new Vector3(2f, 1f, 0f), new Vector3(0f, 90f, 0f));
        var camera = world.Create("StartSceneCamera").Add<Camera>().Transform;
        world.Create("CameraManagerStoryMode").Add<CameraManagerStoryMode>();
        world.Run(0.1f);

        CameraManagerStoryMode.Show(world, "FACE");
        world.Run(0.4f);
        // After 0.4 seconds the camera is still between x = 0 and x = 2, so it glides. A second
        // later it stands exactly on the marker.
        Assert.InRange(camera.Position.X, 0.1f, 1.9f);
        world.Run(1f);
        Assert.Equal(2f, camera.Position.X);
        // The marker is turned by 90 degrees about Y, so the view goes along +X.
        Assert.Equal(1f, camera.Forward.X, 3);

        // To show the face further left, the camera looks further right.
        CameraManagerStoryMode.Show(world, "FACE", middle: 0.3f);
        world.Run(1f);
        Assert.True(camera.Forward.Z < -0.1f);

        // The same name locks and unlocks. While locked, DEFAULT is ignored and x stays 2. After
        // the second call the camera ends at DEFAULT's x = 0, although no marker is called
        // NOWHERE.
        CameraManagerStoryMode.Show(world, "LOCK_CAM");
        CameraManagerStoryMode.Show(world, "DEFAULT");
        world.Run(1f);
        Assert.Equal(2f, camera.Position.X);
        CameraManagerStoryMode.Show(world, "LOCK_CAM");
        CameraManagerStoryMode.Show(world, "NOWHERE");
        world.Run(1f);
        Assert.Equal(0f, camera.Position.X);
    }

    [Fact]
    public void Zoom_ends_with_the_view_and_no_lens_stands_below_the_hips_of_the_avatar()
    {
        using var game = new GameFixture();
        var world = game.World;
        world.Create("CameraMarkers").AddChild("DEFAULT", new Vector3(0f, 1f, 0f));
        var camera = world.Create("StartSceneCamera").Add<Camera>();
        var views = world.Create("CameraManagerStoryMode").Add<CameraManagerStoryMode>();
        world.Run(0.1f);
        var (wide, place) = (camera.FieldOfView, camera.Transform.Position);
        views.Zoom(100f);
        // Even a zoom of 100 leaves a third of the wide field of view, and the camera itself
        // doesn't move.
        Assert.Equal((wide / 3f, place), (camera.FieldOfView, camera.Transform.Position));
        CameraManagerStoryMode.Show(world, "DEFAULT");
        Assert.Equal(wide, camera.FieldOfView);

        float hips = IntroPlan.Avatar.Y + 0.66f;
        // Views 5 units or more from the avatar may stand lower.
        Assert.DoesNotContain(IntroPlan.Views, v => Vector3.Distance(v.At, IntroPlan.Avatar) < 5f && v.At.Y < hips);
    }
}
