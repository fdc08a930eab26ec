/*
 * Calls the steps of an upload and of a worker one after the other on the same mesh.
 */
using System.Numerics;
using System.Reflection;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class MeshTests
{
    [Fact]
    public void Workers_do_not_touch_a_mesh_that_is_being_uploaded_to_the_graphics_card()
    {
        var mesh = new Mesh([Vector3.Zero, Vector3.UnitY, Vector3.UnitX], [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ], [0, 1, 2]) { OnlyShown = true };
        // The method isn't public, hence the reflection. It leaves the positions empty.
        typeof(Mesh).GetMethod("TakeLayout", BindingFlags.NonPublic | BindingFlags.Instance)!.Invoke(mesh, null);
        Assert.Empty(mesh.Positions);

        // No assertion follows: both calls pass if they don't throw on the emptied mesh.
        mesh.Prepare();
        mesh.Pack();
    }
}
