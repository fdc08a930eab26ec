using System.Numerics;

namespace Kobura.Engine;

/// <summary>Replaces a missing or faulty template by a bright box that can't be overlooked.</summary>
internal static class StandIn
{
    private static readonly Mesh Box = Shapes.Box(new Vector3(0.5f));

    public static void Build(SceneObject o) => o.Add<MeshRenderer>(r =>
    {
        r.Mesh = Box;
        r.Material = new Material("stand-in") { Tint = Color.FromHex("#E85AAB") };
    });
}
