/*
 * Builds the scene for the workbench: a room, a table, the eye and the screen. Build adds the eye
 * before the screen, which looks for the first BenchEye in the world and finds the table by the
 * name in Table. The screen also shares the positions here, putting the thing at AboveTable and
 * the avatar at ModelPosition.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage.Models;

namespace Kobura.Game.Customization.Handmade;

public static class WorkbenchRoom
{
    internal const string Scene = "workbench";

    internal const string Table = "Table";

    internal static readonly Vector3 AboveTable = new(0f, 1.25f, 0f);

    internal static readonly Vector3 ModelPosition = new(0.2f, 0f, -0.95f);

    [Scene(Scene)]
    public static IEnumerable<float> Build(Scene scene)
    {
        TimeOfDay.Set(scene.World, 11f);
        var room = new Model();
        room.Paint(Palette.Cream, Finish.Airy).Floor(-9f, -9f, 9f, 9f, 0f, 6f);
        var table = new Model();
        // The top begins at 0.72, which is also the height of the legs, so the two have to change
        // together.
        table.Post(Palette.WoodLight, 0f, 0.72f, 0f, 1.1f, 0.06f, 0.7f, 0.02f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.48f, -0.28f), (0.48f, -0.28f), (-0.48f, 0.28f), (0.48f, 0.28f)])
        {
            table.Post(Palette.Wood, x, 0f, z, 0.07f, 0.72f, 0.07f);
        }

        ModelObjects.Show(scene.Add("Room"), MeshCutter.Cut(room, float.PositiveInfinity));
        ModelObjects.Show(scene.Add(Table), MeshCutter.Cut(table, float.PositiveInfinity));
        yield return 0.5f;
        scene.Add("Eye").Add<BenchEye>();
        scene.Add("Workbench").Add<WorkbenchScreen>();
        yield return 1f;
    }
}
