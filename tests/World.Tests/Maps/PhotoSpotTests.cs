/*
 * Checks that the things of the last photo area can be photographed from ground where a person
 * could stand. The theory enters a scene, lets it run briefly, casts rays down from rings of
 * points around a thing and asks SightLine whether an eye above the hit sees it. A separate test
 * covers a target enclosed by a collider.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Story.Photos;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class PhotoSpotTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public static TheoryData<string> Scenes => [.. PhotoArea.All[^1].Scenes];

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task A_thing_inside_a_thin_board_can_be_seen()
    {
        var world = _game.World;
        world.Create("Board").Add<BoxCollider>(static c => c.Size = new Vector3(0.5f, 0.5f, 0.004f));
        world.Run(0.1f);
        // The target lies in the middle of the board, with 0.002 of it on either side. The time
        // limit turns a search that doesn't end into a failure.
        Assert.True(await Task.Run(() => SightLine.IsFree(world, new Vector3(0f, 0f, -3f), Vector3.Zero)).WaitAsync(TimeSpan.FromSeconds(10)));
    }

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Each_spot_can_be_photographed_from_where_people_stand(string scene)
    {
        var world = _game.World;
        world.EnterScene(scene);
        world.Run(0.3f);
        var solid = world.Get<PhysicsWorld>();
        var down = scene == "Little_Planet" ? (Func<Vector3, Vector3>)(static at => Vector3.Normalize(new Vector3(0f, -12f, 0f) - at)) : static _ => -Vector3.UnitY;
        Assert.Empty(PhotoSpot.All.Where(s => s.Scene == scene && !Standpoints(world.Find(s.ObjectName)!.Transform.Position).Any()).Select(static s => s.Caption));

        IEnumerable<Vector3> Standpoints(Vector3 thing)
        {
            // Integer division makes three rings of 16 points, with radius 4, 9 and 14; i = 20 is
            // a quarter turn on the ring of 9.
            for (int i = 0; i < 48; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16f);
                var over = thing + (Vector3.Transform(new Vector3(sin, 0f, cos), Angles.Between(-Vector3.UnitY, down(thing))) * (4f + (i / 16 * 5f))) - (down(thing) * 0.5f);
                if (solid.Raycast(over, down(over), out var ground, 30f))
                {
                    // The eye is 1.6 above the ground, against the local direction of down.
                    var eye = ground.Point - (down(over) * 1.6f);
                    if (SightLine.IsFree(world, eye, thing))
                    {
                        yield return eye;
                    }
                }
            }
        }
    }
}
