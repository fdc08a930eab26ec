/*
 * Builds a wall of 45 separate bricks that LooseBrick can knock out one by one. Build places each
 * as a child, gives it a shared model, and then adds its collider, body and LooseBrick.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class LooseWall
{
    private const int Rows = 9;

    private const int BricksPerRow = 5;

    private static readonly Vector3 BrickSize = new(0.44f, 0.22f, 0.24f);

    /// <summary>
    /// Two models serve the whole wall. With an odd number of bricks per row, the alternating
    /// colours also alternate from row to row.
    /// </summary>
    private static readonly Prop[] Bricks = [.. new[] { Palette.Coral, Palette.Clay }.Select(static color => new Prop(m => m.Paint(color).Block(-BrickSize / 2f, BrickSize / 2f, 0.012f)))];

    [Template("loose/brick-wall")]
    public static void Build(SceneObject it)
    {
        for (int i = 0; i < Rows * BricksPerRow; i++)
        {
            int row = i / BricksPerRow;
            // Odd rows shift by half a brick, as in real masonry: x runs from -1.125 to 0.675 in
            // even rows and from -0.9 to 0.9 in odd ones.
            var at = new Vector3((i % BricksPerRow - (BricksPerRow / 2f) + (row % 2 * 0.5f)) * (BrickSize.X + 0.01f), (row + 0.5f) * (BrickSize.Y + 0.005f), 0f);
            var brick = it.AddChild("Brick", at);
            Bricks[i % Bricks.Length].Build(brick);

            // Each brick stays visible from as far away as a whole row.
            foreach (var shown in brick.AllBelow<MeshRenderer>())
            {
                shown.Prominence = BricksPerRow;
            }

            brick.Add<BoxCollider>(static c => c.Size = BrickSize);
            // Kinematic bodies hold the wall up until a brick is knocked out.
            brick.Add<RigidBody>(static b => (b.Mass, b.IsKinematic) = (1.5f, true));
            brick.Add<LooseBrick>();
        }
    }
}
