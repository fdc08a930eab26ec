/*
 * Defines five blossom trees that differ in colour alone. Of combines the shared crown and trunk
 * measurements with three shades, and each template method builds its tree onto the scene object
 * that it receives. The trees are created once, as static fields, and reused for each object.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class TempleTrees
{
    /// <summary>
    /// Has to stay above the trees: static fields initialise in the order of the text, and Of reads
    /// Crown while they are being created, so further down it would still be null.
    /// </summary>
    private static readonly Shapes.Puff[] Crown =
    [
        new(0f, 3.9f, 0f, 1.25f, 0.85f), new(1.5f, 3.25f, 0.25f, 1.05f, 0.8f), new(-1.45f, 3.35f, 0.45f, 1.1f, 0.8f), new(0.35f, 3.25f, -1.45f, 1.05f, 0.8f),
        new(-0.25f, 3.15f, 1.5f, 1f, 0.8f), new(0.8f, 4.35f, 0.55f, 0.85f, 0.85f),
    ];

    private static readonly Tree Red = Of("#B8404A", "#E8636B", "#F7A3A0");
    private static readonly Tree Green = Of("#6FA85A", "#A9D47A", "#DDF0A8");
    private static readonly Tree Yellow = Of("#D2A13C", "#F5D16A", "#FBEFB4");
    private static readonly Tree Purple = Of("#7B62B0", "#AE93DB", "#DCCBF4");
    private static readonly Tree White = Of("#D8D2E4", "#F3EEF6", "#FFFFFF");

    [Template("props/tree-blossom-red")]
    public static void BuildRed(SceneObject it) => Red.Build(it);

    [Template("props/tree-blossom-green")]
    public static void BuildGreen(SceneObject it) => Green.Build(it);

    [Template("props/tree-blossom-yellow")]
    public static void BuildYellow(SceneObject it) => Yellow.Build(it);

    [Template("props/tree-blossom-purple")]
    public static void BuildPurple(SceneObject it) => Purple.Build(it);

    [Template("props/tree-blossom-white")]
    public static void BuildWhite(SceneObject it) => White.Build(it);

    private static Tree Of(string deep, string middle, string light) =>
        new(new Vector3(0f, 3.4f, 0f), Crown, 2.25f, 0.2f, (Color.FromHex(deep), Color.FromHex(middle), Color.FromHex(light)), isBlossom: true);
}
