/*
 * Makes finished meshes by letting a callback draw into a new Draft, which Of then turns into a
 * mesh. The cylinder stands along Y.
 */
using System.Numerics;

namespace Kobura.Engine;

public static partial class Shapes
{
    public static Mesh Cylinder(float radius, float height, int sides = 16) =>
        Of(d => d.Rod(Vector3.UnitY * (-height / 2f), Vector3.UnitY * (height / 2f), radius, sides), "cylinder");

    public static Mesh Ball(float radius, int detail = 2) => Of(d => d.Ball(Vector3.Zero, radius, detail), "ball");

    public static Mesh Of(Action<Draft> draw, string name = "")
    {
        var draft = new Draft();
        draw(draft);
        return draft.ToMesh(name);
    }
}
